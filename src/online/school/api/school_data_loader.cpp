/*
 * Sends one call to the school's service and sees its outcome through. `SendToSchool` is a
 * coroutine that notes the current visit, waits for the reply, and drops it if the pupil has moved
 * on. Otherwise `Deliver` hands a good body to the success callback or gives a message, which goes
 * to the log, the failure callback and, unless disabled, the service's `DownloadError`. There is
 * no second attempt.
 */
#include "online/school/api/school_data_loader.h"

#include <fmt/format.h>

#include "framework/core/log.h"
#include "online/school/api/response_utils.h"
#include "online/school/school_network_service.h"

namespace Tovrik::Wrenfold::School {
namespace {

constexpr std::string_view LoaderCategory = "SchoolDataLoader";

// Used for the log alone. The codes that `IsKnownStatus` accepts are absent, since they never get
// as far as this search.
constexpr std::pair<int, std::string_view> StatusNames[] = {{202, "Accepted"},
                                                            {203, "NonAuthoritativeInformation"},
                                                            {205, "ResetContent"},
                                                            {206, "PartialContent"},
                                                            {300, "MultipleChoices"},
                                                            {301, "MovedPermanently"},
                                                            {302, "Found"},
                                                            {303, "SeeOther"},
                                                            {304, "NotModified"},
                                                            {305, "UseProxy"},
                                                            {307, "TemporaryRedirect"},
                                                            {308, "PermanentRedirect"},
                                                            {402, "PaymentRequired"},
                                                            {403, "Forbidden"},
                                                            {405, "MethodNotAllowed"},
                                                            {406, "NotAcceptable"},
                                                            {407, "ProxyAuthenticationRequired"},
                                                            {408, "RequestTimeout"},
                                                            {409, "Conflict"},
                                                            {410, "Gone"},
                                                            {411, "LengthRequired"},
                                                            {412, "PreconditionFailed"},
                                                            {413, "RequestEntityTooLarge"},
                                                            {414, "RequestUriTooLong"},
                                                            {415, "UnsupportedMediaType"},
                                                            {416, "RequestedRangeNotSatisfiable"},
                                                            {417, "ExpectationFailed"},
                                                            {422, "UnprocessableEntity"},
                                                            {426, "UpgradeRequired"},
                                                            {429, "TooManyRequests"},
                                                            {500, "InternalServerError"},
                                                            {501, "NotImplemented"},
                                                            {502, "BadGateway"},
                                                            {503, "ServiceUnavailable"},
                                                            {504, "GatewayTimeout"},
                                                            {505, "HttpVersionNotSupported"}};

// 204 means no content, so a success callback must expect an empty text.
bool IsValidStatus(int status) { return status == 200 || status == 201 || status == 204; }
/// The service explains these in its reply.
bool IsKnownStatus(int status) { return IsValidStatus(status) || status == 400 || status == 401 || status == 404; }

// Writes a warning and then errors: 503 gives the line with "ServiceUnavailable" twice, while 418,
// which has no name here, gives one line with the bare number.
void ReportUnexpectedStatus(int status) {
    Vantor::Log::Warn(LoaderCategory, fmt::format("Non-defined value of {}, testing for defined Enum", status));
    const std::string line = fmt::format("Unexpected response code found with value : {}", status);
    const auto named = std::ranges::find(StatusNames, status, &std::pair<int, std::string_view>::first);
    // Must return here, as there is no entry for `named->second` to read.
    if (named == std::end(StatusNames)) return Vantor::Log::Error(LoaderCategory, line);
    // Once as not valid, once as not known.
    for (int i = 0; i < 2; ++i)
        Vantor::Log::Error(LoaderCategory, fmt::format("{} corresponding with enum {}", line, named->second));
}

/// Hands a good reply on; of any other it gives the message.
std::optional<std::string> Deliver(const Engine::WebReply& reply, const SchoolDataLoader::Success& onSuccess) try {
    // Comes first, because without a whole reply there is no status to judge.
    if (reply.IsConnectionError) return reply.Error;
    if (IsValidStatus(reply.Status)) {
        // Runs inside the function's try block, so a callback that throws `UnreadableReply` while
        // parsing turns a good status into a failure. Other exceptions pass through.
        onSuccess(reply.Body);
        return std::nullopt;
    }
    if (IsKnownStatus(reply.Status)) return reply.Body;
    ReportUnexpectedStatus(reply.Status);
    // The body of an unexpected reply is passed over in favour of the request's own error text.
    return reply.Error;
} catch (const UnreadableReply& problem) {
    return problem.what();
}

/// What was sent and did not arrive is told wherever the same pupil has gone since.
bool IsStillWanted(const Engine::WebCall& call, const Engine::WebReply& reply, SchoolNetworkService::Visit sent) {
    // A reply to a Get counts only while the visit is unchanged. A Post that failed is still told
    // after the pupil has moved on under the same login; one that succeeded is dropped then, and
    // after another login both are.
    const SchoolNetworkService::Visit now = SchoolNetworkService::Instance()->CurrentVisit();
    const bool isLostMessage =
        call.Method == Engine::WebMethod::Post && (reply.IsConnectionError || !IsValidStatus(reply.Status));
    return sent == now || (sent.Login == now.Login && isLostMessage);
}

// The parameters must stay by value: the coroutine's frame keeps them across each `co_await`, when
// the caller's own objects may be gone.
Engine::Task SendToSchool(Engine::WebCall call, SchoolDataLoader::Success onSuccess,
                          SchoolDataLoader::Failure onFailure, bool disableDefaultErrorHandler) {
    // Must be read before the first `co_await`. Taken later, it could already be the new visit,
    // and the comparison would notice no change.
    const SchoolNetworkService::Visit visit = SchoolNetworkService::Instance()->CurrentVisit();
    // Stands as the result if the address is refused below, so that case takes the same way as a
    // lost connection and ends with status 0.
    Engine::WebReply reply{.Error = "The settings name no HTTPS address for the school", .IsConnectionError = true};
    // The call carries a licence or credentials, which plain HTTP would send unencrypted. The
    // comparison is case-sensitive. A refused address waits one frame instead, so its failure also
    // arrives later and not during the call.
    if (call.Url.starts_with("https://") || Engine::IsLoopback(call.Url)) {
        // `call` is not moved, because its method and address are needed below.
        const auto request = Engine::WebRequest::Send(call);
        co_await request;
        reply = request->Reply();
    } else co_await Engine::NextFrame();

    // Stands before `Deliver`, so neither callback hears of a dropped reply.
    if (!IsStillWanted(call, reply, visit))
        co_return Vantor::Log::Info(Vantor::Log::LogVerbosity::INFO, LoaderCategory,
                                    "Nobody waits for this reply any more: " + call.Url);
    const std::optional<std::string> message = Deliver(reply, onSuccess);
    if (!message) co_return;
    // A reply that arrived but could not be read keeps its status, so a failure can carry 200.
    const int status = reply.IsConnectionError ? 0 : reply.Status;
    Vantor::Log::Error(LoaderCategory, fmt::format("Request response code : {} with error @ {}", status, call.Url));
    // The message may be the service's own words. It passes through `ForLog` for the log, while
    // the callbacks get it as it is.
    Vantor::Log::Error(LoaderCategory, "Error message : " + SchoolNetworkService::Instance()->ForLog(*message));
    // The request's own callback hears of the failure before the general handler does.
    onFailure(status, *message);
    if (!disableDefaultErrorHandler) SchoolNetworkService::Instance()->DownloadError(call.Url, status, *message);
}

}  // namespace

void SchoolDataLoader::Download(Success onSuccess, Failure onFailure, bool disableDefaultErrorHandler) const {
    SchoolNetworkService::Instance()->StartTask(DownloadAndWait(onSuccess, onFailure, disableDefaultErrorHandler));
}

Engine::Task SchoolDataLoader::DownloadAndWait(Success onSuccess, Failure onFailure,
                                               bool disableDefaultErrorHandler) const {
    // Not a coroutine itself: `_request` is copied into the task before this returns, which is why
    // the loader may be a temporary. A `co_await` in here would make the task depend on `this`.
    return SendToSchool(_request, onSuccess, onFailure, disableDefaultErrorHandler);
}

}  // namespace Tovrik::Wrenfold::School
