#pragma once

#include "framework/core/service.h"
#include "online/school/api/abstract_network_handler.h"
#include "online/school/api/api_responses.h"
#include "online/school/cached_school_network_handler_data.h"
#include "online/school/school_error_handler.h"

namespace Tovrik::Wrenfold::School {

/// The school edition's one way to its web service. It keeps the login and the chosen class between runs.
///
///     service->OnCommentsDownloaded.Add({this, &Board::Show});
///     service->RequestComments();
///
/// A request returns at once; its reply or its failure comes as an event. Without a handler, and but for the login
/// itself without a login, it throws and sends nothing.
class SchoolNetworkService : public Vantor::Service<SchoolNetworkService> {
  public:
    enum class RequestEndpoint { Login, SuperGroups, Groups, Comments, Message, Chat, Statistics };
    using CachedSchoolNetworkHandlerData = School::CachedSchoolNetworkHandlerData;
    using StringEvent = Engine::CallbackList<void(const std::string&)>;
    using SuperGroupEvent = Engine::CallbackList<void(const std::vector<ApiSuperGroupResponse>&)>;
    using GroupEvent = Engine::CallbackList<void(const std::vector<ApiGroupResponse>&)>;
    using CommentsEvent = Engine::CallbackList<void(const std::vector<ApiCommentResponse>&)>;
    using PostedCommentEvent = Engine::CallbackList<void(const ApiCommentSubmitResponce&)>;
    using ChatEvent = Engine::CallbackList<void(const ApiChatResponse&)>;
    using PostedChatEvent = Engine::CallbackList<void(const ChatMessage&)>;
    using SchoolDownloadErrorEvent =
        Engine::CallbackList<void(const std::string& url, std::int64_t status, const std::string& message)>;

    static constexpr std::string_view STORED_DATA_KEY = "KTB_StoredSchoolData";
    /// In characters.
    static constexpr int SCHOOL_USERNAME_LENGHT_LIMIT = 100, SCHOOL_MESSAGE_LENGHT_LIMIT = 255;

    /// Who asks, and where. Each number grows when what was asked for before concerns nobody any more.
    struct Visit {
        int Login = 0;
        /// Of a class, and of one of its pages.
        int Page = 0;
        bool operator==(const Visit&) const = default;
    };

    /// With the credentials; with the failure's message.
    StringEvent OnAuthenticationSuccess, OnAuthenticationFailure;
    SuperGroupEvent OnSuperGroupSuccess;
    GroupEvent OnGroupSuccess;
    CommentsEvent OnCommentsDownloaded;
    PostedCommentEvent OnCommentSubmitted;
    ChatEvent OnChatDownloaded;
    PostedChatEvent OnChatMessageSubmitted;
    SchoolDownloadErrorEvent OnDownloadDownloadError;

    Engine::Ref<SchoolErrorHandler> errorHandler;
    /// While it is set, the end of a chapter sends no statistics.
    bool IsRunningIOSWithoutCredentials = false;

    void OnSetup() override;
    /// What cannot be read counts as no login.
    void LoadStoredDataIfAny();
    void SaveStoredData();
    /// An id of -1 and an empty text leave what is there.
    void StoreUserOptions(int superGroupID, const std::string& superGroupName, int groupID,
                          const std::string& groupName, const std::string& userName);
    void ClearStoredData();
    /// The logout.
    void ClearStoredDataAndResetCachedValues();
    /// The service accepts the login no longer. Who enters the same licence again keeps class and name.
    void EndLogin();
    void PrintOutStoredData() {}
    void LoadPresetStoredData() {}
    void SelectSuperGroup(int /*superGroupID*/) {}

    bool HasCachedCredentials() const { return !_cachedNetworkData.Credentials.empty(); }
    bool HasCachedLicense() const { return !_cachedNetworkData.UserLicense.empty(); }
    bool HasCachedUserDetails() const;
    const std::string& GetCachedCredentials() const { return _cachedNetworkData.Credentials; }
    const std::string& GetCachedUsername() const { return _cachedNetworkData.UserName; }
    int GetCachedSupergroup() const { return _cachedNetworkData.ChosenSuperGroupID; }
    int GetCachedGroup() const { return _cachedNetworkData.ChosenGroupID; }
    std::string GetBaseURL() const { return Handler().GetBaseURL(); }
    std::string GetUUID() const { return Handler().GetUUID(); }
    std::string GetRequestURL(RequestEndpoint endpoint) const;

    /// Not empty, and of at most so many characters.
    static bool StringMeetsRestrictedLength(std::string_view text, int limit);
    static bool HasValidMessage(std::string_view message) {
        return StringMeetsRestrictedLength(message, SCHOOL_MESSAGE_LENGHT_LIMIT);
    }
    static bool HasValidUserName(std::string_view userName) {
        return StringMeetsRestrictedLength(userName, SCHOOL_USERNAME_LENGHT_LIMIT);
    }

    /// Replies count as long as this is what it was when their request was sent.
    const Visit& CurrentVisit() const { return _visit; }
    /// A page is opened anew.
    void BeginPage() { ++_visit.Page; }
    /// The beginning of what came from the service, without licence and login.
    std::string ForLog(std::string_view text) const;

    /// In place of a login that is under way.
    void RequestAuthentication(const std::string& userLicense);
    void RequestSupergroups(bool withGroups) { Handler().RequestSuperGroupIDs(withGroups, false); }
    void ForceRequestSupergroups(bool withGroups) { RequestSupergroups(withGroups); }
    void RequestGroups() { RequestGroups(GetCachedSupergroup()); }
    void RequestGroups(int superGroupID) { Handler().RequestGroupIDs(superGroupID, false); }
    void RequestComments() { Handler().RequestComments(GetCachedGroup()); }
    void SubmitCommentsMessage(int commentID, const std::string& message) {
        Handler().SubmitCommentMessage(message, GetCachedUsername(), commentID, GetCachedGroup());
    }
    void RequestChat(ChatOrder order, int pageAfter = 0, int pageBefore = 0) {
        Handler().RequestChat(order, pageAfter, pageBefore);
    }
    void SubmitChat(const std::string& message) { Handler().SubmitChat(message, GetCachedUsername()); }
    void SubmitStatistics(int chapter, const Statistics& statistics) {
        Handler().SubmitStatistics(chapter, GetCachedGroup(), statistics);
    }
    void DownloadError(const std::string& url, std::int64_t status, const std::string& message) {
        OnDownloadDownloadError(url, status, message);
    }

    /// For authors: saves the running game as every chapter, so that all comments show.
    void CreateDummyChapterSaves() { StartTask(SaveAllChapters()); }

    template <class Type>
    static void Describe(Type& type) {
        using Self = SchoolNetworkService;
        Service::Describe(type);
        type.Field("_networkHandler", &Self::_networkHandler)
            .Field("errorHandler", &Self::errorHandler)
            .Field("IsRunningIOSWithoutCredentials", &Self::IsRunningIOSWithoutCredentials)
            .Field("OnAuthenticationSuccess", &Self::OnAuthenticationSuccess)
            .Field("OnAuthenticationFailure", &Self::OnAuthenticationFailure)
            .Field("OnSuperGroupSuccess", &Self::OnSuperGroupSuccess)
            .Field("OnGroupSuccess", &Self::OnGroupSuccess)
            .Field("OnCommentsDownloaded", &Self::OnCommentsDownloaded)
            .Field("OnCommentSubmitted", &Self::OnCommentSubmitted)
            .Field("OnChatDownloaded", &Self::OnChatDownloaded)
            .Field("OnChatMessageSubmitted", &Self::OnChatMessageSubmitted)
            .Field("OnDownloadDownloadError", &Self::OnDownloadDownloadError)
            .Operation("ClearStoredData", &Self::ClearStoredData)
            .Operation("CreateDummyChapterSaves", &Self::CreateDummyChapterSaves);
    }

  private:
    AbstractNetworkHandler& Handler() const;
    void AuthenticationSuccess(const std::string& credentials);
    static Engine::Task SaveAllChapters();

    Engine::Ref<AbstractNetworkHandler> _networkHandler;
    CachedSchoolNetworkHandlerData _cachedNetworkData;
    /// Of the latest login, also when it was refused.
    std::string _pendingLicense;
    /// The last one that the service accepts no longer: the other errors of the same reply may repeat it.
    std::string _endedLogin;
    Visit _visit;
};

}  // namespace Tovrik::Wrenfold::School
