/*
 * Builds the query of a chat request and checks the lengths of outgoing messages.
 */
#include "online/school/api/api_requests.h"

#include "online/school/school_network_service.h"

namespace Tovrik::Wrenfold::School {

// Size 20, after 5, before 0 and ascending give "?page[size]=20&page[after]=5&order=ASC"; a bound
// of 0 is left out.
std::string ApiGetChatMessageRequest::ToParamURLString() const {
    std::string query = "?page[size]=" + std::to_string(pageSize);
    if (pageAfter != 0) query += "&page[after]=" + std::to_string(pageAfter);
    if (pageBefore != 0) query += "&page[before]=" + std::to_string(pageBefore);
    return query + (order == ChatOrder::DESC ? "&order=DESC" : "&order=ASC");
}

// Empty fields pass; only filled ones are checked.
bool ApiMessageRequest::ValidMessageLength() const {
    return (message.empty() || SchoolNetworkService::HasValidMessage(message)) &&
           (createdBy.empty() || SchoolNetworkService::HasValidUserName(createdBy));
}

}  // namespace Tovrik::Wrenfold::School
