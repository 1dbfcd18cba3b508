#pragma once

#include <map>

#include "online/school/api/api_responses.h"
#include "online/school/screens/scroll_lists.h"

namespace Engine {
class Label;
class PullToRefresh;
}  // namespace Engine

namespace Tovrik::Wrenfold::School {

/// A row of the chat.
class UIChatMessage : public Vantor::ManagedBehaviour {
  public:
    void AssignAndDisplayChatMessage(const ChatMessage& message);

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_userNameText", &UIChatMessage::_userNameText)
            .Field("_messageText", &UIChatMessage::_messageText)
            .Field("_timeText", &UIChatMessage::_timeText);
    }

  private:
    ChatMessage _assignedChat;
    Engine::Ref<Engine::Label> _userNameText, _messageText, _timeText;
};

/// The class's chat, newest at the bottom. A pull at the top loads an older page; a push at the bottom the newest, and
/// all between it and what is held.
class DisplaySchoolChat : public Vantor::ManagedBehaviour {
  public:
    enum class RefreshReason { NONE, FULL_REFRESH, GET_NEWER_ENTRIES, GET_OLDER_ENTRIES };
    /// Seconds for which a pull shows its indicator at least.
    static constexpr float MINIMUM_WAIT_TIME = 1;
    /// Each refresh makes all rows anew.
    static constexpr std::size_t MostMessages = 300;

    /// Only while no message is held.
    void InitializeChat();
    void RefreshItems();
    void StartGettingOlderEntries();
    void ClearChat();
    void OnChatMessageSubmitted(const ChatMessage& message);
    void OnChatDownloaded(const ApiChatResponse& chat);

    void EngineDisabled() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_scrollView", &DisplaySchoolChat::_scrollView)
            .Field("_scrollViewPopulater", &DisplaySchoolChat::_scrollViewPopulater)
            .Field("_rowTemplate", &DisplaySchoolChat::_rowTemplate)
            .Field("_uiRefreshControl", &DisplaySchoolChat::_uiRefreshControl)
            .Operation("InitializeChat", &DisplaySchoolChat::InitializeChat)
            .Operation("RefreshItems", &DisplaySchoolChat::RefreshItems)
            .Operation("StartGettingOlderEntries", &DisplaySchoolChat::StartGettingOlderEntries)
            .Operation("ClearChat", &DisplaySchoolChat::ClearChat);
    }

  protected:
    void OnStart() override;

  private:
    /// Tells whether it sent a request.
    using Loader = bool (DisplaySchoolChat::*)();
    static constexpr int NoPage = -1;

    bool LoadLatestEntriesOnly() { return Request(RefreshReason::FULL_REFRESH, 0); }
    bool LoadNewerEntries() { return Request(RefreshReason::GET_NEWER_ENTRIES, 0); }
    bool LoadOlderEntries() { return _pageAfter != NoPage && Request(RefreshReason::GET_OLDER_ENTRIES, _pageAfter); }
    bool Request(RefreshReason reason, int pageAfter);
    Engine::Task RunRefresh(bool withMinimumWait, MyScrollView::ScrollPosition position, Loader loader);
    void OnDownloadError(const std::string& url, std::int64_t status, const std::string& message);
    void EndWait();
    void RebuildRows();

    std::map<int, ChatMessage> _messagesDict;
    /// The cursor of the next older page; that of the last request, or 0.
    int _pageAfter = NoPage, _askedAfter = 0;
    RefreshReason _refreshReason = RefreshReason::NONE;
    bool _waitingForChatDownload = false;
    Engine::Ref<MyScrollView> _scrollView;
    Engine::Ref<ScrollViewPopulater> _scrollViewPopulater;
    Engine::Ref<Engine::SceneObject> _rowTemplate;
    Engine::Ref<Engine::PullToRefresh> _uiRefreshControl;
};

}  // namespace Tovrik::Wrenfold::School
