#include "online/school/school_error_handler.h"

#include <fmt/format.h>

#include "engine/core/log.h"
#include "framework/core/log.h"
#include "online/bundles/modal_service.h"
#include "online/school/api/response_utils.h"
#include "online/school/school_network_service.h"

namespace Tovrik::Wrenfold::School {
namespace {

void LogServiceError(const std::string& line) { Vantor::Log::Error("SchoolErrorHandler", line); }

}  // namespace

void SchoolErrorHandler::OnStart() {
    ManagedBehaviour::OnStart();
    SchoolNetworkService::Instance()->OnDownloadDownloadError.Renew({this, &SchoolErrorHandler::OnSchoolDownloadError});
}

void SchoolErrorHandler::OnSchoolDownloadError(const std::string&, std::int64_t status, const std::string& message) {
    if (status == 0) {
        ModalService::Instance()->ShowNoGenericInternetScreen(message);
        return OnNoInternetAccess(message);
    }
    const auto payload = ResponseUtils::Read<ServiceErrorData>(message);
    if (!payload) {
        LogServiceError(fmt::format("Unhandled error occurred, responseCode = {}, error is : {}", status, message));
        // A whole error page would take long to set, and not fit.
        return ModalService::Instance()->ShowGenericErrorScreen(
            fmt::format("Unhandled error occurred ({}, {})", status, message.substr(0, 300)));
    }
    LogServiceError(fmt::format("Received the following errors following status code {}", payload->status));
    for (const ServiceErrorObject& error : payload->errors) HandleServiceErrorData(error);
}

void SchoolErrorHandler::HandleServiceErrorData(const ServiceErrorObject& error) {
    LogServiceError(fmt::format("Code: {}, message : {}", error.code, error.message));
    Engine::Callback<void()> onClick;
    switch (error.code) {
        case 11100:
        case 11200:
        case 11300:
            return OnAuthorizationFailure(error.message);
        case 10000:
            onClick = [] { Engine::LogInformation("Should log player out"); };
            break;
        case 21000:
            onClick = [] { Engine::LogInformation("Should send player back to group select menu"); };
            break;
    }
    ModalService::Instance()->ShowGenericErrorScreen(error.message, onClick);
}

}  // namespace Tovrik::Wrenfold::School
