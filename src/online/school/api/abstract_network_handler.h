/*
 * The interface between the school network service and whatever carries out its requests. It holds
 * no state and implements nothing, so a concrete handler has to supply every method. Most requests
 * and submissions return nothing, which means that a caller cannot learn the outcome from the call
 * itself.
 */
#pragma once

#include "engine/web/web_request.h"
#include "framework/core/managed_behaviour.h"
#include "online/school/api/api_requests.h"

namespace Tovrik::Wrenfold::School {

/// Turns the calls of the network service into requests, and the replies into its events.
class AbstractNetworkHandler : public Vantor::ManagedBehaviour {
  public:
    virtual std::string GetLogCategory() const = 0;
    virtual void InitializeHandler() = 0;
    virtual std::string GetBaseURL() const = 0;
    virtual std::string GetUUID() const = 0;
    virtual void RequestSuperGroupIDs(bool withGroups, bool force) = 0;
    virtual void RequestGroupIDs(int superGroupID, bool force) = 0;
    virtual std::string GetChosenGroupID() const = 0;
    // Only returns the call; sending it is up to the caller.
    virtual Engine::WebCall GenerateLoginRequest() const = 0;
    virtual void RequestAuthentication(const std::string& userLicense) = 0;
    // Returns a task, so that a coroutine can wait for the login to end, which
    // RequestAuthentication does not allow.
    virtual Engine::Task RequestAndWaitForAuthentication(const std::string& userLicense) = 0;
    virtual void RequestComments(int groupID) = 0;
    virtual void RequestChat(ChatOrder order, int pageAfter, int pageBefore) = 0;
    virtual void SubmitChat(const std::string& message, const std::string& createdBy) = 0;
    virtual void SubmitCommentMessage(const std::string& message, const std::string& createdBy, int commentID,
                                      int groupID) = 0;
    virtual void SubmitStatistics(int chapter, int groupID, const Statistics& statistics) = 0;
};

}  // namespace Tovrik::Wrenfold::School
