#include "online/school/api/api_responses.h"

#include <algorithm>

#include "framework/core/log.h"
#include "online/school/api/response_utils.h"
#include "online/school/school_network_service.h"

namespace Tovrik::Wrenfold::School {
namespace {

constexpr std::size_t MostRows = 300, LongestToken = 16'000;
constexpr int LongestName = 255, LongestQuestion = 2000;

void ReportMore(std::string_view what) {
    using Vantor::Log;
    Log::WarnOnce(Log::LogVerbosity::INFO, "SchoolNetworkHandler", what,
                  fmt::format("The service has sent more {} than can be shown", what));
}

void Shorten(std::string& text, int characters) {
    const std::size_t size = ResponseUtils::Beginning(text, characters).size();
    if (size == text.size()) return;
    text.resize(size);
    ReportMore("letters");
}

template <class Row>
void KeepFirst(std::vector<Row>& rows) {
    if (rows.size() <= MostRows) return;
    rows.resize(MostRows);
    ReportMore("rows");
}

void Limit(std::vector<ApiGroupResponse>& groups) {
    KeepFirst(groups);
    for (ApiGroupResponse& group : groups) Shorten(group.name, LongestName);
}

void Limit(std::vector<ApiSuperGroupResponse>& superGroups) {
    KeepFirst(superGroups);
    for (ApiSuperGroupResponse& superGroup : superGroups) {
        Shorten(superGroup.name, LongestName);
        Limit(superGroup.groups);
    }
}

void Limit(std::vector<ApiCommentResponse>& comments) {
    KeepFirst(comments);
    for (ApiCommentResponse& comment : comments) {
        Shorten(comment.title, LongestName);
        Shorten(comment.question, LongestQuestion);
    }
}

void Limit(ApiChatResponse& chat) {
    std::vector<ChatMessage>& messages = chat.messages;
    if (messages.size() > MostRows) {
        // The newest, in whatever order they came.
        std::ranges::nth_element(messages, messages.begin() + MostRows, std::greater(), &ChatMessage::id);
        KeepFirst(messages);
    }
    for (ChatMessage& message : messages) {
        Shorten(message.message, SchoolNetworkService::SCHOOL_MESSAGE_LENGHT_LIMIT);
        Shorten(message.createdBy, SchoolNetworkService::SCHOOL_USERNAME_LENGHT_LIMIT);
    }
}

template <class Payload>
Payload ReadLimited(const std::string& text) {
    auto payload = ResponseUtils::ReadPayload<Payload>(text);
    Limit(payload);
    return payload;
}

}  // namespace

ApiLoginResponse ApiLoginResponse::ParseData(const std::string& text) {
    auto login = ResponseUtils::ReadPayload<ApiLoginResponse>(text);
    // Both become a line of every later request.
    const bool breaksLine = std::ranges::any_of(login.type + login.token, [](unsigned char c) { return c < ' '; });
    if (login.token.empty() || login.token.size() > LongestToken || breaksLine) throw UnreadableReply();
    return login;
}

std::vector<ApiGroupResponse> ApiGroupResponse::ParseData(const std::string& text) {
    return ReadLimited<std::vector<ApiGroupResponse>>(text);
}

std::vector<ApiSuperGroupResponse> ApiSuperGroupResponse::ParseData(const std::string& text) {
    return ReadLimited<std::vector<ApiSuperGroupResponse>>(text);
}

std::vector<ApiCommentResponse> ApiCommentResponse::ParseData(const std::string& text) {
    return ReadLimited<std::vector<ApiCommentResponse>>(text);
}

ApiCommentSubmitResponce ApiCommentSubmitResponce::ParseData(const std::string& text) {
    return ResponseUtils::ReadPayload<ApiCommentSubmitResponce>(text);
}

ChatMessage ChatMessage::ParseData(const std::string& text) { return ResponseUtils::ReadPayload<ChatMessage>(text); }

ApiChatResponse ApiChatResponse::ParseData(const std::string& text) { return ReadLimited<ApiChatResponse>(text); }

}  // namespace Tovrik::Wrenfold::School
