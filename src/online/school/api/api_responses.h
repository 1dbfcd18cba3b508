#pragma once

#include <optional>
#include <string>
#include <vector>

#include "online/school/api/api_time.h"
#include "online/school/api/rows.h"

/// What the school's service answers. Each `ParseData` takes a whole reply, and throws `UnreadableReply`. Whatever a
/// service sends, it gives no more rows and no longer texts than a screen can show at once, and says so in the log.
namespace Tovrik::Wrenfold::School {

struct ApiLoginResponse {
    std::string type, token;

    static ApiLoginResponse ParseData(const std::string& text);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("type", &ApiLoginResponse::type).Field("token", &ApiLoginResponse::token);
    }
};

/// A class.
struct ApiGroupResponse {
    int id = 0;
    std::string name;
    int supergroupId = 0;

    static std::vector<ApiGroupResponse> ParseData(const std::string& text);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("id", &ApiGroupResponse::id)
            .Field("name", &ApiGroupResponse::name)
            .Field("supergroupId", &ApiGroupResponse::supergroupId);
    }
};

/// A school.
struct ApiSuperGroupResponse {
    int id = 0;
    std::string name;
    Rows<ApiGroupResponse> groups;

    static std::vector<ApiSuperGroupResponse> ParseData(const std::string& text);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("id", &ApiSuperGroupResponse::id)
            .Field("name", &ApiSuperGroupResponse::name)
            .Field("groups", &ApiSuperGroupResponse::groups);
    }
};

/// A question to the class.
struct ApiCommentResponse {
    int id = 0;
    std::string title, question;
    bool answered = false;

    static std::vector<ApiCommentResponse> ParseData(const std::string& text);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("id", &ApiCommentResponse::id)
            .Field("title", &ApiCommentResponse::title)
            .Field("question", &ApiCommentResponse::question)
            .Field("answered", &ApiCommentResponse::answered);
    }
};

struct ApiCommentSubmitResponce {
    int id = 0;
    std::string message, createdBy;
    int commentID = 0;
    ApiTime createdAt;

    static ApiCommentSubmitResponce ParseData(const std::string& text);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("id", &ApiCommentSubmitResponce::id)
            .Field("message", &ApiCommentSubmitResponce::message)
            .Field("createdBy", &ApiCommentSubmitResponce::createdBy)
            .Field("commentID", &ApiCommentSubmitResponce::commentID)
            .Field("createdAt", &ApiCommentSubmitResponce::createdAt);
    }
};

struct ChatMessage {
    int id = 0;
    std::string message, createdBy;
    int groupID = 0;
    ApiTime createdAt;

    static ChatMessage ParseData(const std::string& text);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("id", &ChatMessage::id)
            .Field("message", &ChatMessage::message)
            .Field("createdBy", &ChatMessage::createdBy)
            .Field("groupID", &ChatMessage::groupID)
            .Field("createdAt", &ChatMessage::createdAt);
    }
};

struct ChatPage {
    /// The ids of the messages next to this page, where there are any.
    std::optional<int> after, before;
    int size = 0;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("after", &ChatPage::after).Field("before", &ChatPage::before).Field("size", &ChatPage::size);
    }
};

struct ApiChatResponse {
    ChatPage page;
    /// Asked for with the newest first.
    Rows<ChatMessage> messages;

    static ApiChatResponse ParseData(const std::string& text);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("page", &ApiChatResponse::page).Field("messages", &ApiChatResponse::messages);
    }
};

}  // namespace Tovrik::Wrenfold::School
