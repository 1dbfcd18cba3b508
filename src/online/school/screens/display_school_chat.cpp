/*
 * Shows the chat of a class and refreshes it from both ends of the list. RunRefresh starts a
 * loader, then waits frame by frame until OnChatDownloaded, OnDownloadError or EngineDisabled
 * clears _waitingForChatDownload, and rebuilds the rows from _messagesDict. _askedAfter is the
 * cursor of the latest request, and _pageAfter the one from which older messages go on.
 */
#include "online/school/screens/display_school_chat.h"

#include "engine/ui/controls/pull_to_refresh.h"
#include "engine/ui/label.h"
#include "online/school/school_network_service.h"
#include "presentation/localisation/i_localisation_language.h"
#include "presentation/localisation/localisation_service.h"
#include "presentation/localisation/plain_text.h"

namespace Tovrik::Wrenfold::School {

using Position = MyScrollView::ScrollPosition;

void UIChatMessage::AssignAndDisplayChatMessage(const ChatMessage& message) {
    _assignedChat = message;
    Vantor::ShowPlainText(*_userNameText, message.createdBy);
    Vantor::ShowPlainText(*_messageText, message.message);
    const auto language = Vantor::LocalisationService::Instance()->LanguageRule();
    _timeText->Text(message.createdAt.ToShortText(language ? language->CultureInfoShortCode() : ""));
}

void DisplaySchoolChat::OnStart() {
    ManagedBehaviour::OnStart();
    _uiRefreshControl->OnPush.Renew({this, &DisplaySchoolChat::RefreshItems});
    _uiRefreshControl->OnPull.Renew({this, &DisplaySchoolChat::StartGettingOlderEntries});
    const auto service = SchoolNetworkService::Instance();
    service->OnChatDownloaded.Renew({this, &DisplaySchoolChat::OnChatDownloaded});
    service->OnChatMessageSubmitted.Renew({this, &DisplaySchoolChat::OnChatMessageSubmitted});
    service->OnDownloadDownloadError.Renew({this, &DisplaySchoolChat::OnDownloadError});
}

void DisplaySchoolChat::EngineDisabled() {
    ManagedBehaviour::EngineDisabled();
    // Wait and control are reset here, so that neither depends on RunRefresh getting to its end.
    EndWait();
    if (_uiRefreshControl) _uiRefreshControl->EndRefreshing();
}

void DisplaySchoolChat::InitializeChat() {
    if (_messagesDict.empty())
        StartTask(RunRefresh(false, Position::ScrollToBottom, &DisplaySchoolChat::LoadLatestEntriesOnly));
}

void DisplaySchoolChat::RefreshItems() {
    // An empty list has no message to go on from, so pushing and pulling both begin with the
    // latest page.
    if (_messagesDict.empty()) InitializeChat();
    else StartTask(RunRefresh(true, Position::ScrollToBottom, &DisplaySchoolChat::LoadNewerEntries));
}

void DisplaySchoolChat::StartGettingOlderEntries() {
    if (_messagesDict.empty()) InitializeChat();
    else StartTask(RunRefresh(true, Position::ScrollToStored, &DisplaySchoolChat::LoadOlderEntries));
}

void DisplaySchoolChat::ClearChat() {
    // Outdates the requests under way, whose replies would otherwise fill the emptied list again.
    SchoolNetworkService::Instance()->BeginPage();
    _messagesDict.clear();
    // With the old cursor the next pull would pass over all pages that were just dropped.
    _pageAfter = NoPage;
    _scrollViewPopulater->ClearScrollList();
}

void DisplaySchoolChat::OnChatMessageSubmitted(const ChatMessage&) {
    // The new message is not taken from the event but fetched with whatever others wrote
    // meanwhile. A hidden chat starts nothing.
    if (GameObject()->ActiveInHierarchy())
        StartTask(RunRefresh(false, Position::ScrollToBottom, &DisplaySchoolChat::LoadNewerEntries));
}

void DisplaySchoolChat::OnChatDownloaded(const ApiChatResponse& chat) {
    // Stored by id, so a message that arrives twice replaces itself.
    for (const ChatMessage& message : chat.messages) _messagesDict[message.id] = message;
    while (_messagesDict.size() > MostMessages) _messagesDict.erase(_messagesDict.begin());
    int after = chat.page.after.value_or(NoPage);
    // What is older would not stay in a full list.
    if (_messagesDict.size() == MostMessages && after < _messagesDict.begin()->first) after = NoPage;
    // If the message at the cursor is already held, the page has reached the known part and no gap
    // is left.
    const bool leadsToMore = after != NoPage && !_messagesDict.contains(after);
    // Cursors that do not go back in time would never end.
    const bool goesBack = after > 0 && (_askedAfter == 0 || after < _askedAfter);
    // Closes the gap between the newest page and the known messages. Say the list is not full,
    // ends at 100, and a first request with cursor 0 brings 121 to 140 and the cursor 120: 120 is
    // not held, so the next page is requested. When that one returns the cursor 100, which is
    // held, the loading ends. The early return leaves the wait set, so RunRefresh waits for all
    // these pages.
    if (_refreshReason == RefreshReason::GET_NEWER_ENTRIES && leadsToMore && goesBack && after != _pageAfter) {
        Request(_refreshReason, after);
        return;
    }
    if (_refreshReason == RefreshReason::GET_OLDER_ENTRIES) {
        // Taken before the rows are rebuilt, for the later scroll to ScrollToStored.
        _scrollView->StoreHeight();
        _pageAfter = after;
    }
    // The first page sets where older messages begin. A later refresh leaves a cursor that is
    // already set, or the next pull would load known pages again.
    if (leadsToMore && _pageAfter == NoPage) _pageAfter = after;
    EndWait();
}

bool DisplaySchoolChat::Request(RefreshReason reason, int pageAfter) {
    SchoolNetworkService::Instance()->RequestChat(ChatOrder::DESC, pageAfter);
    // Noted only after the call, which throws without a login; no reason is then left behind for a
    // request that was never sent.
    _refreshReason = reason;
    _askedAfter = pageAfter;
    return true;
}

Engine::Task DisplaySchoolChat::RunRefresh(bool withMinimumWait, Position position, Loader loader) {
    // The result is kept apart from the flag, which is cleared by the time the rows are built. If
    // nothing was sent, only the control is ended.
    const bool wasSent = _waitingForChatDownload = (this->*loader)();
    if (withMinimumWait) co_await Engine::Seconds(MINIMUM_WAIT_TIME);
    while (_waitingForChatDownload) co_await Engine::NextFrame();
    if (wasSent) {
        RebuildRows();
        _scrollView->ScrollToPosition(position);
        // In their first frame the rows take the font of the language, and with it another height.
        co_await Engine::NextFrame();
        _scrollView->ScrollToPosition(position);
    }
    _uiRefreshControl->EndRefreshing();
}

void DisplaySchoolChat::OnDownloadError(const std::string& url, std::int64_t, const std::string&) {
    // The question mark picks out requests with parameters in their address. A failure at the bare
    // chat address must not end the wait for a download.
    if (!url.starts_with(SchoolNetworkService::Instance()->GetRequestURL(SchoolNetworkService::RequestEndpoint::Chat) +
                         "?"))
        return;
    // RunRefresh scrolls after a failure too, and ScrollToStored then needs the present height.
    _scrollView->StoreHeight();
    EndWait();
}

void DisplaySchoolChat::EndWait() {
    _refreshReason = RefreshReason::NONE;
    _waitingForChatDownload = false;
}

void DisplaySchoolChat::RebuildRows() {
    // As many rows are requested as there are messages, because the loop does not check the row
    // iterator. The template must carry a UIChatMessage, which is used without a null check.
    auto row = _scrollViewPopulater->SpawnItems(_rowTemplate, _messagesDict.size()).begin();
    for (const auto& [id, message] : _messagesDict)
        (*row++)->GetComponent<UIChatMessage>()->AssignAndDisplayChatMessage(message);
}

}  // namespace Tovrik::Wrenfold::School
