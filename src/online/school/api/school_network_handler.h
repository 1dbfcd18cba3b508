/*
 * Implements the network handler by real web requests. A request returns before its answer is
 * there; the answer arrives later through `SchoolNetworkService`. The class has no fields: the
 * device ID lives in the preferences and the login in the service.
 */
#pragma once

#include "online/school/api/abstract_network_handler.h"

/// Speaks to the school's web service. Every call sends a request, forced or not.
class SchoolNetworkHandler : public Tovrik::Wrenfold::School::AbstractNetworkHandler {
  public:
    std::string GetLogCategory() const override { return "SchoolNetworkHandler"; }
    // Nothing to prepare, since address and device ID are looked up at each use.
    void InitializeHandler() override {}
    std::string GetBaseURL() const override;
    /// Random, and kept in the preferences: it tells nothing of the machine.
    std::string GetUUID() const override;
    void RequestSuperGroupIDs(bool withGroups, bool force) override;
    void RequestGroupIDs(int superGroupID, bool force) override;
    std::string GetChosenGroupID() const override { return {}; }
    Engine::WebCall GenerateLoginRequest() const override { return {}; }
    void RequestAuthentication(const std::string& userLicense) override;
    // For callers that await the login; `RequestAuthentication` starts the same task on the
    // network service.
    Engine::Task RequestAndWaitForAuthentication(const std::string& userLicense) override;
    void RequestComments(int groupID) override;
    void RequestChat(Tovrik::Wrenfold::School::ChatOrder order, int pageAfter, int pageBefore) override;
    void SubmitChat(const std::string& message, const std::string& createdBy) override;
    void SubmitCommentMessage(const std::string& message, const std::string& createdBy, int commentID,
                              int groupID) override;
    void SubmitStatistics(int chapter, int groupID, const Tovrik::Wrenfold::School::Statistics& statistics) override;
};
