/*
 * Holds the values of a request until it is sent. Queries turn themselves into text through
 * `ToParamURLString`, which the request creator appends to the endpoint's address. Bodies have no
 * such method: their `Describe` template names each field to whatever visitor it is given, and
 * pairs the name with a member pointer.
 */
#pragma once

#include <string>

#include "engine/core/ordered_map.h"

/// What is sent to the school's service. Members have the names that they have on the wire.
namespace Tovrik::Wrenfold::School {

using Statistics = Engine::OrderedMap<std::string, bool>;

/// A request that travels as the query of its address.
class IGetParamsConvertible {
  public:
    virtual ~IGetParamsConvertible() = default;
    /// Begins with "?".
    virtual std::string ToParamURLString() const = 0;
};

struct ApiSupergroupRequest : IGetParamsConvertible {
    bool withGroups;

    explicit ApiSupergroupRequest(bool withGroups) : withGroups(withGroups) {}
    // The words are written out because `std::to_string` would make "1" or "0" of a bool.
    std::string ToParamURLString() const override { return withGroups ? "?withGroups=true" : "?withGroups=false"; }
};

struct ApiGroupRequest : IGetParamsConvertible {
    int supergroupID;

    explicit ApiGroupRequest(int supergroupID) : supergroupID(supergroupID) {}
    // A number needs no escaping in an address: 7 gives "?supergroupID=7".
    std::string ToParamURLString() const override { return "?supergroupID=" + std::to_string(supergroupID); }
};

struct ApiCommentsRequest : IGetParamsConvertible {
    int groupID;

    explicit ApiCommentsRequest(int groupID) : groupID(groupID) {}
    std::string ToParamURLString() const override { return "?groupID=" + std::to_string(groupID); }
};

struct ApiGetChatMessageRequest : IGetParamsConvertible {
    enum class ChatOrder { DESC, ASC };

    // `RequestChat` leaves this alone, so its queries carry 20.
    int pageSize = 20;
    /// 0 is none.
    int pageAfter = 0, pageBefore = 0;
    ChatOrder order = ChatOrder::DESC;

    std::string ToParamURLString() const override;
};
using ChatOrder = ApiGetChatMessageRequest::ChatOrder;

struct ApiLoginRequest {
    std::string userLicense, deviceID;

    template <class Type>
    static void Describe(Type& type) {
        // The quoted text is the field's name for the visitor; changing it changes what is sent,
        // even if the member stays.
        type.Field("userLicense", &ApiLoginRequest::userLicense).Field("deviceID", &ApiLoginRequest::deviceID);
    }
};

/// The answer to a comment.
struct ApiMessageRequest {
    // `SubmitCommentMessage` fills this struct by position. Swapping two neighbours of the same
    // type would still compile and would send each value under the other's name.
    std::string message, createdBy;
    int commentID = 0, groupID = 0;

    bool ValidMessageLength() const;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("message", &ApiMessageRequest::message)
            .Field("createdBy", &ApiMessageRequest::createdBy)
            .Field("commentID", &ApiMessageRequest::commentID)
            .Field("groupID", &ApiMessageRequest::groupID);
    }
};

struct ApiAddChatMessageRequest {
    // Filled by position in `SubmitChat`, text before author.
    std::string message, createdBy;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("message", &ApiAddChatMessageRequest::message)
            .Field("createdBy", &ApiAddChatMessageRequest::createdBy);
    }
};

struct ApiStatisticsRequest {
    /// The chapter's order.
    int chapter = 0;
    // `SubmitStatistics` also fills by position, so the chapter must stay ahead of the group.
    int groupID = 0;
    Statistics statistics;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("chapter", &ApiStatisticsRequest::chapter)
            .Field("groupID", &ApiStatisticsRequest::groupID)
            .Field("statistics", &ApiStatisticsRequest::statistics);
    }
};

}  // namespace Tovrik::Wrenfold::School
