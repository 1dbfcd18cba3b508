/*
 * Keeps the downloaded comments apart from the rows that show them, so that changing between
 * unanswered and answered needs no new request. List and row refer to each other: the list fills a
 * row and passes itself along, and the row calls the list to begin an answer. The answer form uses
 * the same row type for its head, but fills in only the texts and sets no list.
 */
#pragma once

#include <map>

#include "online/school/api/api_responses.h"
#include "online/school/screens/scroll_lists.h"

// Declared outside the namespace because the class itself lives there; inside, the name would
// stand for another type.
class WriteCommentAnswer;

namespace Engine {
class Button;
class Label;
class PullToRefresh;
}  // namespace Engine

namespace Tovrik::Wrenfold::School {

/// The questions to the class, either those that wait for an answer or the others.
class DisplaySchoolComments : public Vantor::ManagedBehaviour {
  public:
    // Returns at once; the request and the wait for its reply run on in the task.
    void RefreshItems() { StartTask(RunRefresh()); }
    void LoadAndPopulateComments();
    /// Forgets them, as for another class.
    void ClearComments();
    // Replaces all that was held and shows the unanswered ones, whichever part was on view before.
    void OnCommentsReceived(const std::vector<ApiCommentResponse>& comments);
    // The answer form listens for the same event: the list updates its rows while the form closes
    // itself.
    void OnCommentSubmitted(const ApiCommentSubmitResponce& answer);
    void PopulateUnansweredComments() { Populate(false); }
    void PopulateAnsweredComments() { Populate(true); }
    void ReplyToComment(const ApiCommentResponse& comment);
    // Takes back what `ReplyToComment` did: the list shows again and the form goes. It sends
    // nothing.
    void FinishedWithComment();
    /// A comment whose id is the order of a chapter shows once the next chapter has been reached.
    bool IsNotChapterOrHasChapterSave(const ApiCommentResponse& comment);

    void EngineDisabled() override;

    template <class Type>
    static void Describe(Type& type) {
        using Self = DisplaySchoolComments;
        ManagedBehaviour::Describe(type);
        type.Field("_scrollViewPopulater", &Self::_scrollViewPopulater)
            .Field("_rowTemplate", &Self::_rowTemplate)
            .Field("_scrollableCommentsContainer", &Self::_scrollableCommentsContainer)
            .Field("_writeCommentAnswer", &Self::_writeCommentAnswer)
            .Field("m_UIRefreshControl", &Self::m_UIRefreshControl)
            .Operation("RefreshItems", &Self::RefreshItems)
            .Operation("LoadAndPopulateComments", &Self::LoadAndPopulateComments)
            .Operation("ClearComments", &Self::ClearComments)
            .Operation("PopulateUnansweredComments", &Self::PopulateUnansweredComments)
            .Operation("PopulateAnsweredComments", &Self::PopulateAnsweredComments)
            .Operation("FinishedWithComment", &Self::FinishedWithComment);
    }

  protected:
    void OnStart() override;

  private:
    Engine::Task RunRefresh();
    // Ends the waiting loop of `RunRefresh`. A download, an accepted answer and a failed request
    // all come here.
    void EndWait() { _waitingForCommentsDownload = false; }
    void Populate(bool answered);

    // The last reply in full, answered or not, with chapters not yet reached; `Populate` filters a
    // copy for each showing.
    std::vector<ApiCommentResponse> _allComments;
    // Chapter names by their order, from which the name of the next chapter's save is looked up.
    std::map<int, std::string> _chapterIndexNameDictionary;
    bool _waitingForCommentsDownload = false;
    Engine::Ref<ScrollViewPopulater> _scrollViewPopulater;
    Engine::Ref<Engine::SceneObject> _rowTemplate, _scrollableCommentsContainer;
    Engine::Ref<WriteCommentAnswer> _writeCommentAnswer;
    Engine::Ref<Engine::PullToRefresh> m_UIRefreshControl;
};

/// One question: a row of the list, or the head of the answer form.
class UISchoolComment : public Vantor::ManagedBehaviour {
  public:
    void AssignAndDisplayComment(const ApiCommentResponse& comment, Engine::Ref<DisplaySchoolComments> list);
    // Fills in the texts and the state of the button without keeping the comment. The answer form
    // calls it directly for its head.
    void AssignVaules(const ApiCommentResponse& comment);
    void BeginReplyComment();
    static std::string GetLocalizedChapterTitle(int chapter);

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_respondButton", &UISchoolComment::_respondButton)
            .Field("_titleText", &UISchoolComment::_titleText)
            .Field("_questionText", &UISchoolComment::_questionText);
    }

  protected:
    void OnAwake() override;

  private:
    // A copy, since the list fills rows from a vector that ends with `Populate`, while the click
    // comes later.
    ApiCommentResponse _assignedComment;
    // Unset in a row that was filled through `AssignVaules` alone; `BeginReplyComment` then does
    // nothing.
    Engine::Ref<DisplaySchoolComments> _displaySchoolComments;
    Engine::Ref<Engine::Button> _respondButton;
    Engine::Ref<Engine::Label> _titleText, _questionText;
};

}  // namespace Tovrik::Wrenfold::School
