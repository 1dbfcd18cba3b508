/*
 * Turns the text of a reply into typed values and cuts them to what can be shown. `ParseData`
 * reads the payload through `ResponseUtils::ReadPayload`; lists and the chat page then go through
 * the `Limit` overload for their type, which shortens texts in place. A login is checked instead
 * of shortened, because a cut token would be worthless. `UnreadableReply` is left to pass to the
 * loader, which makes a failed request of it.
 */
#include "online/school/api/api_responses.h"

#include <algorithm>

#include "framework/core/log.h"
#include "online/school/api/response_utils.h"
#include "online/school/school_network_service.h"

namespace Tovrik::Wrenfold::School {
namespace {

// Counted in bytes, while the limits below count characters.
constexpr std::size_t LongestToken = 16'000;
constexpr int LongestName = 255, LongestQuestion = 2000;

void Shorten(std::string& text, int characters) {
    // `Beginning` steps by whole letters, so the cut never splits one. Its size is in bytes and
    // may exceed the number of characters.
    const std::size_t size = ResponseUtils::Beginning(text, characters).size();
    if (size == text.size()) return;
    text.resize(size);
    ReportMore("letters");
}

void Limit(std::vector<ApiGroupResponse>& groups) {
    for (ApiGroupResponse& group : groups) Shorten(group.name, LongestName);
}

void Limit(std::vector<ApiSuperGroupResponse>& superGroups) {
    for (ApiSuperGroupResponse& superGroup : superGroups) {
        Shorten(superGroup.name, LongestName);
        // `Rows` derives from `std::vector`, so this picks the overload for groups above.
        Limit(superGroup.groups);
    }
}

void Limit(std::vector<ApiCommentResponse>& comments) {
    // Three hundred long ones would take too long to set.
    std::int64_t room = 100'000;
    for (ApiCommentResponse& comment : comments) {
        Shorten(comment.title, LongestName);
        // With questions of 2000 ASCII letters, the first 50 use up the 100,000 and the 51st is
        // cut to 255. The one that crosses the line is still kept long, so `room` can go below
        // zero and must stay signed.
        Shorten(comment.question, room > 0 ? LongestQuestion : LongestName);
        room -= std::ssize(comment.question);
    }
}

void Limit(ApiChatResponse& chat) {
    for (ChatMessage& message : chat.messages) {
        Shorten(message.message, SchoolNetworkService::SCHOOL_MESSAGE_LENGHT_LIMIT);
        Shorten(message.createdBy, SchoolNetworkService::SCHOOL_USERNAME_LENGHT_LIMIT);
    }
}

template <class Payload>
Payload ReadLimited(const std::string& text) {
    auto payload = ResponseUtils::ReadPayload<Payload>(text);
    // Overloads of `Limit` must be declared above this template to be found.
    Limit(payload);
    return payload;
}

}  // namespace

void ReportMore(std::string_view what) {
    using Vantor::Log;
    Log::WarnOnce(Log::LogVerbosity::INFO, "SchoolNetworkHandler", what,
                  fmt::format("The service has sent more {} than can be shown", what));
}

ApiLoginResponse ApiLoginResponse::ParseData(const std::string& text) {
    auto login = ResponseUtils::ReadPayload<ApiLoginResponse>(text);
    // Both become a line of every later request.
    const bool breaksLine = std::ranges::any_of(login.type + login.token, [](unsigned char c) { return c < ' '; });
    // The test above takes unsigned characters; as signed ones, the bytes of non-ASCII letters
    // would be negative and count as control characters.
    if (login.token.empty() || login.token.size() > LongestToken || breaksLine) throw UnreadableReply();
    return login;
}

std::vector<ApiGroupResponse> ApiGroupResponse::ParseData(const std::string& text) {
    return ReadLimited<Rows<ApiGroupResponse>>(text);
}

std::vector<ApiSuperGroupResponse> ApiSuperGroupResponse::ParseData(const std::string& text) {
    return ReadLimited<Rows<ApiSuperGroupResponse>>(text);
}

std::vector<ApiCommentResponse> ApiCommentResponse::ParseData(const std::string& text) {
    return ReadLimited<Rows<ApiCommentResponse>>(text);
}

ApiCommentSubmitResponce ApiCommentSubmitResponce::ParseData(const std::string& text) {
    return ResponseUtils::ReadPayload<ApiCommentSubmitResponce>(text);
}

ChatMessage ChatMessage::ParseData(const std::string& text) { return ResponseUtils::ReadPayload<ChatMessage>(text); }

ApiChatResponse ApiChatResponse::ParseData(const std::string& text) { return ReadLimited<ApiChatResponse>(text); }

}  // namespace Tovrik::Wrenfold::School
