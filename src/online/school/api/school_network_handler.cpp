/*
 * Turns each wish of the game into a web request and passes the answer on to
 * `SchoolNetworkService`. Mostly a request struct goes to `WebRequestCreator`, and
 * `SendAndPublish` sends the call, parses the reply and raises an event, so callers get their
 * results there and not from the return. Login reports success and failure to the service
 * directly, and statistics report neither.
 */
#include "online/school/api/school_network_handler.h"

#include <fmt/format.h>

#include <random>

#include "framework/core/settings/app_settings.h"
#include "online/online_settings.h"
#include "online/school/api/school_data_loader.h"
#include "online/school/api/web_request_creator.h"

namespace School = Tovrik::Wrenfold::School;
using School::SchoolDataLoader;
using School::SchoolNetworkService;
using School::WebRequestCreator;
using Endpoint = SchoolNetworkService::RequestEndpoint;

namespace {

/// Raises that event of the service with what the reply holds.
template <class Response, class Event>
void SendAndPublish(Engine::WebCall request, Event SchoolNetworkService::*event) {
    // The service is looked up when the reply comes, and the capture holds just the member
    // pointer. Parsing happens within the loader's callback, so an unreadable reply raises no
    // event and goes to `DownloadError` like other failures.
    SchoolDataLoader(std::move(request)).Download([event](const std::string& text) {
        (*SchoolNetworkService::Instance().*event)(Response::ParseData(text));
    });
}

}  // namespace

std::string SchoolNetworkHandler::GetBaseURL() const {
    std::string address = Tovrik::Wrenfold::OnlineSettings::Current().SchoolServer;
    // Drops one final slash, so that a setting with or without it gives the same base.
    if (address.ends_with('/')) address.pop_back();
    return address + "/app/v1/";
}

std::string SchoolNetworkHandler::GetUUID() const {
    // Under another key the stored ID would not be found, and the machine would appear as a new
    // device.
    constexpr std::string_view Key = "KTB_DeviceID";
    std::string id = Vantor::AppSettings::GetPlayerPref(Key, std::string());
    if (!id.empty()) return id;
    std::random_device random;
    // Four numbers of eight hex digits make 32 characters. The padding keeps the length fixed: 255
    // becomes "000000ff".
    for (int i = 0; i < 4; ++i) id += fmt::format("{:08x}", random());
    // Stored before it is returned, so later calls give the same ID.
    Vantor::AppSettings::SetPlayerPref(Key, id);
    return id;
}

void SchoolNetworkHandler::RequestAuthentication(const std::string& userLicense) {
    SchoolNetworkService::Instance()->StartTask(RequestAndWaitForAuthentication(userLicense));
}

// Not a coroutine, so `userLicense` is used up before it returns and need not outlive the call.
Engine::Task SchoolNetworkHandler::RequestAndWaitForAuthentication(const std::string& userLicense) {
    return SchoolDataLoader(WebRequestCreator::CreateApiLoginRequest({userLicense, GetUUID()}))
        .DownloadAndWait(
            [](const std::string& text) {
                // If this throws, the login counts as failed and the second callback runs.
                const auto login = School::ApiLoginResponse::ParseData(text);
                // The scheme, a space and the token, as an Authorization header has them.
                SchoolNetworkService::Instance()->OnAuthenticationSuccess(login.type + " " + login.token);
            },
            [](std::int64_t, const std::string& message) {
                // `DownloadError` hears of the same failure afterwards, as the default handler is
                // not disabled here.
                SchoolNetworkService::Instance()->OnAuthenticationFailure(message);
            });
}

void SchoolNetworkHandler::RequestSuperGroupIDs(bool withGroups, bool) {
    // The creator throws if nobody is logged in. That happens before the loader exists, so the
    // exception reaches the caller and not `DownloadError`.
    SendAndPublish<School::ApiSuperGroupResponse>(
        WebRequestCreator::CreateApiGetParamsRequest(Endpoint::SuperGroups, School::ApiSupergroupRequest(withGroups)),
        &SchoolNetworkService::OnSuperGroupSuccess);
}

void SchoolNetworkHandler::RequestGroupIDs(int superGroupID, bool) {
    SendAndPublish<School::ApiGroupResponse>(
        WebRequestCreator::CreateApiGetParamsRequest(Endpoint::Groups, School::ApiGroupRequest(superGroupID)),
        &SchoolNetworkService::OnGroupSuccess);
}

void SchoolNetworkHandler::RequestComments(int groupID) {
    SendAndPublish<School::ApiCommentResponse>(
        WebRequestCreator::CreateApiGetParamsRequest(Endpoint::Comments, School::ApiCommentsRequest(groupID)),
        &SchoolNetworkService::OnCommentsDownloaded);
}

void SchoolNetworkHandler::RequestChat(School::ChatOrder order, int pageAfter, int pageBefore) {
    // Filled by name, because a struct with virtual functions cannot be initialised from a braced
    // list of its members.
    School::ApiGetChatMessageRequest query;
    query.pageAfter = pageAfter;
    query.pageBefore = pageBefore;
    query.order = order;
    SendAndPublish<School::ApiChatResponse>(WebRequestCreator::CreateApiGetParamsRequest(Endpoint::Chat, query),
                                            &SchoolNetworkService::OnChatDownloaded);
}

void SchoolNetworkHandler::SubmitChat(const std::string& message, const std::string& createdBy) {
    const School::ApiAddChatMessageRequest body{message, createdBy};
    SendAndPublish<School::ChatMessage>(WebRequestCreator::CreateApiPostRequest(Endpoint::Chat, body),
                                        &SchoolNetworkService::OnChatMessageSubmitted);
}

void SchoolNetworkHandler::SubmitCommentMessage(const std::string& message, const std::string& createdBy, int commentID,
                                                int groupID) {
    // The order must match the members of `ApiMessageRequest`.
    const School::ApiMessageRequest body{message, createdBy, commentID, groupID};
    SendAndPublish<School::ApiCommentSubmitResponce>(WebRequestCreator::CreateApiPostRequest(Endpoint::Message, body),
                                                     &SchoolNetworkService::OnCommentSubmitted);
}

void SchoolNetworkHandler::SubmitStatistics(int chapter, int groupID, const School::Statistics& statistics) {
    // Sent below with empty callbacks and without the default handler, so a failure shows in the
    // log alone.
    const School::ApiStatisticsRequest body{chapter, groupID, statistics};
    // They are sent from the middle of the story, which goes on whatever becomes of them.
    SchoolDataLoader(WebRequestCreator::CreateApiPostRequest(Endpoint::Statistics, body)).Download({}, {}, true);
}
