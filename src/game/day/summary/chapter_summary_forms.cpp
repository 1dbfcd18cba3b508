#include <algorithm>
#include <cmath>

#include "engine/scenes/template.h"
#include "engine/services/analytics.h"
#include "framework/core/refuse.h"
#include "game/day/summary/chapter_summary_panel.h"
#include "game/day/time/chapter.h"

namespace {

constexpr int QuestionsOnAPage = 3;

}  // namespace

void ChapterSummaryPanel::PopulateChapterQuestions(const Chapter& chapter) {
    TakeChapter(chapter);
    if (_questions.empty()) _questions = _feedbackPanel->Rows<FeedbackQuestion>();
    const auto count = std::ssize(chapter.UserQuestions());
    if (count != std::ssize(chapter.UserQuestionsMaxAnswerRange()))
        Vantor::Refuse("Chapter", "Number of choices and text were out of synch. Expected: {}", count);
    if (count > MaxQuestions) Vantor::Refuse("Chapter", "Too many questions to display: {}", count);
    _feedbackPanel->Enable();
    _feedbackPanel->DisableChildren();
    for (int i = 0; i < QuestionsOnAPage && i < count && i < std::ssize(_questions); ++i)
        SetupFeedbackPanel(*_questions[i], chapter, i);
    _feedbackPanel->Button()->OnClick.Renew({this, &ChapterSummaryPanel::OnQuestionsAnswered});
}

void ChapterSummaryPanel::SetupFeedbackPanel(FeedbackQuestion& row, const Chapter& chapter, int index) {
    const Chapter::Question question = chapter.QuestionAt(index);
    row.Question()->Text(question.Text);
    row.UpperBound()->Text(question.UpperEnd);
    row.LowerBound()->Text(question.LowerEnd);
    row.GameObject()->Active(true);
}

void ChapterSummaryPanel::SetupFeedbackPanel(FeedbackPanel& panel, const Chapter& chapter, int index) {
    const auto row =
        Engine::Instantiate(Engine::LoadTemplate(std::string(QuestionTemplate)), panel.GridObject()->Transform())
            ->GetComponent<FeedbackQuestion>();
    SetupFeedbackPanel(*row, chapter, index);
    _questions.push_back(row);
}

void ChapterSummaryPanel::OnQuestionsAnswered() {
    DispatchChapterAnalytics(0);
    _feedbackPanel->DisableChildren();
    _feedbackPanel->Disable();
}

void ChapterSummaryPanel::DispatchChapterAnalytics(int startIndex) const {
    Engine::Analytics::Values answers;
    for (int i = std::max(startIndex, 0); i < startIndex + QuestionsOnAPage && i < std::ssize(_questions); ++i)
        if (const auto& row = _questions[i]; row->GameObject()->Active())
            answers.emplace_back(row->Question()->Text(), std::int64_t{std::lrint(row->Slider()->Value() * 10)});
    Engine::Analytics::CustomEvent(_chapterName + "End", answers);
}

Engine::Task ChapterSummaryPanel::EnableUserFeedbackForm(ChapterRule chapter) {
    TakeChapter(*chapter);
    _userInputFeedbackPanel->Enable();
    co_await WaitForPress(_userInputFeedbackPanel->Button());
    DispatchChapterFeedback();
    _userInputFeedbackPanel->Clear();
    _userInputFeedbackPanel->Disable();
}

void ChapterSummaryPanel::DispatchChapterFeedback() const {
    Engine::Analytics::CustomEvent(_chapterName + "FeedbackText",
                                   {{"Text", _userInputFeedbackPanel->InputField()->Text()}});
}
