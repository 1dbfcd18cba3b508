/*
 * Fetches the comments for a class, keeps the whole of the last reply and shows either its
 * unanswered or its answered part as rows. Requests go out through the network service, and
 * replies come back through the callbacks set in `OnStart`, which end the wait of a refresh and
 * fill the rows. Each row keeps its own comment and, on a click, hands it back to the list, which
 * then gives its place to the answer form.
 */
#include "online/school/screens/display_school_comments.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/pull_to_refresh.h"
#include "framework/rules/saves/save_manifest.h"
#include "game/day/time/chapter.h"
#include "game/day/wrenfold_rules.h"
#include "online/school/screens/message_forms.h"
#include "presentation/localisation/localisation_service.h"
#include "presentation/localisation/plain_text.h"

namespace Tovrik::Wrenfold::School {

void DisplaySchoolComments::OnStart() {
    ManagedBehaviour::OnStart();
    m_UIRefreshControl->OnPull.Renew({this, &DisplaySchoolComments::RefreshItems});
    const auto service = SchoolNetworkService::Instance();
    service->OnCommentsDownloaded.Renew({this, &DisplaySchoolComments::OnCommentsReceived});
    service->OnCommentSubmitted.Renew({this, &DisplaySchoolComments::OnCommentSubmitted});
    service->OnDownloadDownloadError.Renew({this, &DisplaySchoolComments::EndWait});
}

// Ends the indicator here as well as in `RunRefresh`, so that leaving the page does not depend on
// a reply still to come.
void DisplaySchoolComments::EngineDisabled() {
    ManagedBehaviour::EngineDisabled();
    if (m_UIRefreshControl) m_UIRefreshControl->EndRefreshing();
}

void DisplaySchoolComments::LoadAndPopulateComments() { SchoolNetworkService::Instance()->RequestComments(); }

void DisplaySchoolComments::ClearComments() {
    // Comes before the clearing, so that what the old page still waited for does not fill the list
    // again.
    SchoolNetworkService::Instance()->BeginPage();
    _allComments.clear();
    _scrollViewPopulater->ClearScrollList();
}

Engine::Task DisplaySchoolComments::RunRefresh() {
    // Set before the request goes out: set after it, it could overwrite the end of a wait that was
    // already over, and the loop below would go on.
    _waitingForCommentsDownload = true;
    LoadAndPopulateComments();
    // The least time the indicator shows. A reply after 0.4 seconds still leaves it up for 1.5;
    // one after 3 seconds ends it on the next frame. An error ends the wait too, through
    // `EndWait`.
    co_await Engine::Seconds(1.5);
    while (_waitingForCommentsDownload) co_await Engine::NextFrame();
    m_UIRefreshControl->EndRefreshing();
}

void DisplaySchoolComments::OnCommentsReceived(const std::vector<ApiCommentResponse>& comments) {
    EndWait();
    _allComments = comments;
    PopulateUnansweredComments();
}

void DisplaySchoolComments::OnCommentSubmitted(const ApiCommentSubmitResponce& answer) {
    EndWait();
    // Marks the comment in the held copy, so no new download is needed for it to leave the
    // unanswered rows. Because of the `|=`, comments answered earlier stay so, and an id that is
    // not held changes nothing.
    for (ApiCommentResponse& comment : _allComments) comment.answered |= comment.id == answer.commentID;
    PopulateUnansweredComments();
}

void DisplaySchoolComments::Populate(bool answered) {
    if (_allComments.empty()) return;
    std::vector<ApiCommentResponse> shown;
    for (const ApiCommentResponse& comment : _allComments)
        if (comment.answered == answered && IsNotChapterOrHasChapterSave(comment)) shown.push_back(comment);
    // One row for each comment that passed the filter, in the same order, which lets the loop
    // below step through rows and comments together.
    auto row = _scrollViewPopulater->SpawnItems(_rowTemplate, shown.size()).begin();
    for (const ApiCommentResponse& comment : shown)
        (*row++)->GetComponent<UISchoolComment>()->AssignAndDisplayComment(comment, this);
}

bool DisplaySchoolComments::IsNotChapterOrHasChapterSave(const ApiCommentResponse& comment) {
    auto& names = _chapterIndexNameDictionary;
    // Filled on the first call that finds it empty, then kept. If two chapters had the same order,
    // `emplace` would keep the first.
    if (names.empty())
        for (const auto& chapter : WrenfoldRules::Get<Model::Chapter>())
            names.emplace(chapter->Order(), chapter->Name());
    // With chapters of orders 1 to 5, comment 2 needs a save of chapter 3, while comment 5 always
    // shows, as there is no chapter 6. The check also keeps `names[...]` below from adding an
    // empty name.
    if (!names.contains(comment.id) || !names.contains(comment.id + 1)) return true;
    return Sodal::SaveManifest::HasSave(names[comment.id + 1], Sodal::SaveEntryType::ChapterSave);
}

void DisplaySchoolComments::ReplyToComment(const ApiCommentResponse& comment) {
    _scrollableCommentsContainer->Active(false);
    // The form is made active before it is filled, as its `ReplyToComment` ends by selecting the
    // input field.
    _writeCommentAnswer->GameObject()->Active(true);
    _writeCommentAnswer->ReplyToComment(comment);
}

void DisplaySchoolComments::FinishedWithComment() {
    _scrollableCommentsContainer->Active(true);
    _writeCommentAnswer->GameObject()->Active(false);
}

void UISchoolComment::OnAwake() {
    ManagedBehaviour::OnAwake();
    if (_respondButton) _respondButton->OnClick.Renew({this, &UISchoolComment::BeginReplyComment});
}

void UISchoolComment::AssignAndDisplayComment(const ApiCommentResponse& comment,
                                              Engine::Ref<DisplaySchoolComments> list) {
    _assignedComment = comment;
    _displaySchoolComments = list;
    AssignVaules(comment);
}

void UISchoolComment::AssignVaules(const ApiCommentResponse& comment) {
    // Ids 1 to 5 take their title from the localisation, so id 3 reads
    // "School_Feedback_Chapter3Title"; any other id shows the title that came with it. This range
    // is fixed here, whereas `IsNotChapterOrHasChapterSave` goes by the chapters of the rules.
    const bool isChapter = comment.id >= 1 && comment.id <= 5;
    Vantor::ShowPlainText(*_titleText, isChapter ? GetLocalizedChapterTitle(comment.id) : comment.title);
    Vantor::ShowPlainText(*_questionText, comment.question);
    if (_respondButton) _respondButton->Interactable(!comment.answered);
}

void UISchoolComment::BeginReplyComment() {
    if (_displaySchoolComments) _displaySchoolComments->ReplyToComment(_assignedComment);
}

std::string UISchoolComment::GetLocalizedChapterTitle(int chapter) {
    return Vantor::LocalisationService::GetText("School_Feedback_Chapter" + std::to_string(chapter) + "Title");
}

}  // namespace Tovrik::Wrenfold::School
