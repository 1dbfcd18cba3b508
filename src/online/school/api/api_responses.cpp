#include "online/school/api/api_responses.h"

#include <algorithm>

#include "online/school/api/response_utils.h"

namespace Tovrik::Wrenfold::School {

ApiLoginResponse ApiLoginResponse::ParseData(const std::string& text) {
    auto login = ResponseUtils::ReadPayload<ApiLoginResponse>(text);
    // Both become a line of every later request.
    const bool breaksLine = std::ranges::any_of(login.type + login.token, [](unsigned char c) { return c < ' '; });
    if (login.token.empty() || breaksLine) throw UnreadableReply();
    return login;
}

std::vector<ApiGroupResponse> ApiGroupResponse::ParseData(const std::string& text) {
    return ResponseUtils::ReadPayload<std::vector<ApiGroupResponse>>(text);
}

std::vector<ApiSuperGroupResponse> ApiSuperGroupResponse::ParseData(const std::string& text) {
    return ResponseUtils::ReadPayload<std::vector<ApiSuperGroupResponse>>(text);
}

std::vector<ApiCommentResponse> ApiCommentResponse::ParseData(const std::string& text) {
    return ResponseUtils::ReadPayload<std::vector<ApiCommentResponse>>(text);
}

ApiCommentSubmitResponce ApiCommentSubmitResponce::ParseData(const std::string& text) {
    return ResponseUtils::ReadPayload<ApiCommentSubmitResponce>(text);
}

ChatMessage ChatMessage::ParseData(const std::string& text) { return ResponseUtils::ReadPayload<ChatMessage>(text); }

ApiChatResponse ApiChatResponse::ParseData(const std::string& text) {
    return ResponseUtils::ReadPayload<ApiChatResponse>(text);
}

}  // namespace Tovrik::Wrenfold::School
