/*
 * Sorts failed downloads by what came back. Status 0 counts as no connection, a body that reads as
 * ServiceErrorData goes error by error to HandleServiceErrorData, and any other body gets one
 * generic screen. In the last two cases the text passes ForLog before it is logged and is cut to
 * LongestMessage before it is handed on.
 */
#include "online/school/school_error_handler.h"

#include <fmt/format.h>

#include "engine/core/log.h"
#include "framework/core/log.h"
#include "online/bundles/modal_service.h"
#include "online/school/api/response_utils.h"
#include "online/school/school_network_service.h"

namespace Tovrik::Wrenfold::School {
namespace {

/// A whole error page would take long to set, and not fit.
constexpr int LongestMessage = 300;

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
        // Masked first and cut afterwards: a cut through the middle of a secret would leave a
        // piece that ForLog no longer recognises.
        const std::string shown = SchoolNetworkService::Instance()->ForLog(message);
        LogServiceError(fmt::format("Unhandled error occurred, responseCode = {}, error is : {}", status, shown));
        return ModalService::Instance()->ShowGenericErrorScreen(
            fmt::format("Unhandled error occurred ({}, {})", status, ResponseUtils::Beginning(shown, LongestMessage)));
    }
    // This is the status that the body states, not the one passed in with the event.
    LogServiceError(fmt::format("Received the following errors following status code {}", payload->status));
    for (const ServiceErrorObject& error : payload->errors) HandleServiceErrorData(error);
}

void SchoolErrorHandler::HandleServiceErrorData(const ServiceErrorObject& error) {
    LogServiceError(
        fmt::format("Code: {}, message : {}", error.code, SchoolNetworkService::Instance()->ForLog(error.message)));
    const std::string message(ResponseUtils::Beginning(error.message, LongestMessage));
    Engine::Callback<void()> onClick;
    switch (error.code) {
        case 11100:
        case 11200:
        case 11300:
            // Returns before the screen below, so what the pupil sees is up to the event's
            // listeners. They get the message already cut to 300 characters.
            return OnAuthorizationFailure(message);
        case 10000:
            onClick = [] { Engine::LogInformation("Should log player out"); };
            break;
        case 21000:
            onClick = [] { Engine::LogInformation("Should send player back to group select menu"); };
            break;
    }
    ModalService::Instance()->ShowGenericErrorScreen(message, onClick);
}

}  // namespace Tovrik::Wrenfold::School
