#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/day/summary/summary_panels.h"
#include "presentation/panels/abstract_named_panel.h"

namespace Tovrik::Wrenfold::Model {
class Chapter;
}

/// Looks back on a chapter: how the player has parented, what they chose, and how many others did the same. Its tasks
/// are run by the caller, since a panel's own stop whenever it comes or goes.
class ChapterSummaryPanel : public Vantor::AbstractNamedPanel {
  public:
    using Chapter = Tovrik::Wrenfold::Model::Chapter;
    using ChapterRule = std::shared_ptr<const Chapter>;

    static constexpr std::string_view QuestionTemplate = "UI/Question";
    static constexpr int MaxQuestions = 6;

    /// Ends when the player has gone on; the panel may still be fading then.
    Engine::Task RunChapterEndSequence(ChapterRule chapter, bool hasFeedback);
    bool IsOpen() { return CanvasGroup()->Alpha() > 0 && GameObject()->ActiveInHierarchy(); }
    /// Hides the rows of the choices.
    void Clear();

    /// With `hasFeedback` the player can move the sliders.
    Engine::Task DisplayPlayerStatistics(ChapterRule chapter, bool hasFeedback);
    static Engine::Task DisplayStoreReview(ChapterRule chapter);
    Engine::Task DisplayFeedbackForm(ChapterRule chapter);
    void CheckArabicLanguage();
    /// Labels shape any script themselves.
    static std::string FixArabicLanguage(std::string text) { return text; }

    // Forms that the end of a chapter does not show (chapter_summary_forms.cpp).
    void PopulateChapterQuestions(const Chapter& chapter);
    static void SetupFeedbackPanel(FeedbackQuestion& row, const Chapter& chapter, int index);
    /// With a new row.
    void SetupFeedbackPanel(FeedbackPanel& panel, const Chapter& chapter, int index);
    void ProgressFeedbackPanel() {}
    Engine::Task EnableUserFeedbackForm(ChapterRule chapter);

    void DispatchChapterParentingStyle(const Chapter& chapter) const;
    static void DispatchUserChoices(const Chapter& chapter);
    void DispatchChapterAnalytics(int startIndex) const;
    void DispatchChapterFeedback() const;

    template <class Type>
    static void Describe(Type& type) {
        AbstractNamedPanel::Describe(type);
        type.Field("_chapterTitle", &ChapterSummaryPanel::_chapterTitle)
            .Field("_feedbackPanel", &ChapterSummaryPanel::_feedbackPanel)
            .Field("_stats", &ChapterSummaryPanel::_stats)
            .Field("_saveNote", &ChapterSummaryPanel::_saveNote)
            .Field("_userInputFeedbackPanel", &ChapterSummaryPanel::_userInputFeedbackPanel)
            .Operation("Clear", &ChapterSummaryPanel::Clear);
    }

  protected:
    void OnRegister() override;
    void OnStart() override;
    void OnGameLoaded() override;

  private:
    bool CollectChoices();
    /// In the player's language, which may change while it is open.
    void ShowPage(const Chapter& chapter);
    void OnLanguageChanged();
    void TakeChapter(const Chapter& chapter);
    Engine::Task WaitForPress(Engine::Ref<Engine::Button> button);
    void OnQuestionsAnswered();

    std::string _chapterName;
    ChapterRule _shownChapter;
    Engine::Ref<Engine::Label> _chapterTitle;
    Engine::Ref<FeedbackPanel> _feedbackPanel;
    Engine::Ref<StatisticsPanel> _stats;
    /// Tells that the page's turn saves the story; it does not where that ends.
    Engine::Ref<Engine::SceneObject> _saveNote;
    std::vector<Engine::Ref<FeedbackQuestion>> _questions;
    Engine::Ref<UserInputFeedbackPanel> _userInputFeedbackPanel;
    std::vector<Engine::Ref<UserChoice>> _choices;
    bool _hasInput = false;
};
