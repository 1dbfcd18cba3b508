#include "game/day/summary/chapter_summary_panel.h"

#include <algorithm>
#include <cmath>

#include "engine/services/analytics.h"
#include "engine/services/store_review.h"
#include "framework/core/game.h"
#include "framework/core/refuse.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/summary/game_stat.h"
#include "game/day/time/chapter.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"
#include "online/school/school_network_service.h"
#include "presentation/localisation/localisation_service.h"

using Tovrik::Wrenfold::WrenfoldRules;
using Tovrik::Wrenfold::Model::GameStat;
using Vantor::GlobalProperties;
using Vantor::LocalisationService;
using Vantor::Refuse;

namespace {

/// Halves go to the even neighbour.
float Rounded(float value, double steps) { return static_cast<float>(std::nearbyint(value * steps) / steps); }

void ReplaceEach(std::string& text, std::string_view old, std::string_view replacement) {
    for (std::size_t at = text.find(old); at != text.npos; at = text.find(old, at + replacement.size()))
        text.replace(at, old.size(), replacement);
}

/// Of the players who did the same. None when nobody has told it: players would see that a figure is made up.
std::optional<float> ShareOf(const ChapterSummaryPanel::Chapter& chapter, int index, bool wasMade) {
    const auto stat = WrenfoldRules::Get<GameStat>(GameStat::GetRuleName(chapter.Name(), index));
    if (!stat || !stat->IsTold()) return std::nullopt;
    return std::clamp(wasMade ? stat->RemotePercentage() : 100 - stat->RemotePercentage(), 0.f, 100.f);
}

/// Without a share the chapter's text for that is shown, or else "x%" in its place.
void ShowChoice(UserChoice& row, const ChapterSummaryPanel::Chapter& chapter, int index) {
    const bool wasMade = GlobalProperties::Get(chapter.UserChoices()[index], false);
    const std::optional<float> share = ShareOf(chapter, index, wasMade);
    std::string text = share ? "" : chapter.ChoiceAlone(index, wasMade);
    if (text.empty()) text = chapter.ChoiceText(index, wasMade);
    // Tools for right-to-left text turn the braces round.
    ReplaceEach(text, "}0{", "{0}");
    if (!share && text.find("{0}") != text.npos)
        Refuse("GameStat", "Unable to use game stat for: {} choice: {}", chapter.Name(), index);
    ReplaceEach(text, "{0}", (share ? fmt::format("{}", Rounded(*share, 10)) : "x") + PercentSign());
    row.Question()->Text(text);
    row.Slider()->Value(share ? Rounded(*share / 100, 100) : 0.5f);
    row.Slider()->GameObject()->Active(share.has_value());
    row.GameObject()->Active(true);
}

}  // namespace

void ChapterSummaryPanel::OnRegister() {
    AbstractNamedPanel::OnRegister();
    Vantor::Game::Register(*this);
    Vantor::Game::RegisterByName(*this);
}

void ChapterSummaryPanel::OnStart() {
    AbstractNamedPanel::OnStart();
    LocalisationService::Instance()->OnLanguageUpdated.Renew({this, &ChapterSummaryPanel::OnLanguageChanged});
}

void ChapterSummaryPanel::OnGameLoaded() {
    if (_userInputFeedbackPanel) _userInputFeedbackPanel->DisableInstant();
    for (const auto& page : {_feedbackPanel, Engine::Ref<FeedbackPanel>(_stats)}) {
        if (!page) continue;
        page->DisableInstant();
        page->DisableChildren();
    }
    AbstractNamedPanel::OnGameLoaded();
}

void ChapterSummaryPanel::Clear() {
    if (_stats) _stats->DisableChildren();
}

void ChapterSummaryPanel::CheckArabicLanguage() {
    for (const auto& row : _choices) row->Question()->RightToLeft(LocalisationService::IsLanguage("Arabic"));
}

void ChapterSummaryPanel::OnLanguageChanged() {
    if (_shownChapter && IsOpen()) ShowPage(*_shownChapter);
    else CheckArabicLanguage();
}

Engine::Task ChapterSummaryPanel::RunChapterEndSequence(ChapterRule chapter, bool) {
    StartTaskOutside(DisplayStoreReview(chapter));
    co_await DisplayPlayerStatistics(chapter, false);
    co_await DisplayFeedbackForm(chapter);
    Disable();
}

Engine::Task ChapterSummaryPanel::DisplayStoreReview(ChapterRule chapter) {
    if (chapter->Name() == "ThirdChapter") co_await Engine::RunState<Engine::StoreReview>().Prompt();
}

// Not into the next frame: until then the page would stand empty.
Engine::Task ChapterSummaryPanel::DisplayFeedbackForm(ChapterRule) { co_await Engine::EndOfFrame(); }

bool ChapterSummaryPanel::CollectChoices() {
    if (!_stats) return Refuse("Chapter", "Stats is null");
    if (!_stats->GridObject()) return Refuse("Chapter", "Stats GridObject is null");
    _choices = _stats->Rows<UserChoice>();
    return !_choices.empty() || Refuse("Chapter", "Stats has no choices");
}

void ChapterSummaryPanel::TakeChapter(const Chapter& chapter) {
    _chapterName = chapter.Name();
    if (_chapterTitle) _chapterTitle->Text(chapter.Title());
    const int nextDay = Vantor::GameTimeService::GetNextDay(chapter.EndDay());
    if (_saveNote) _saveNote->Active(Chapter::OfDay(nextDay) != nullptr);
}

void ChapterSummaryPanel::ShowPage(const Chapter& chapter) {
    TakeChapter(chapter);
    CheckArabicLanguage();
    for (int i = 0; i < std::min(std::ssize(_choices), std::ssize(chapter.UserChoices())); ++i)
        ShowChoice(*_choices[i], chapter, i);
    _stats->UpdateStats(GlobalProperties::Get("Hopeful", 0.f), GlobalProperties::Get("Authoritative", 0.f),
                        GlobalProperties::Get("Open", 0.f));
}

Engine::Task ChapterSummaryPanel::DisplayPlayerStatistics(ChapterRule chapter, bool hasFeedback) {
    if (!CollectChoices()) co_return;
    if (!hasFeedback)
        for (const auto& row : _choices) row->Slider()->Interactable(false);
    _shownChapter = chapter;
    ShowPage(*chapter);
    Enable();
    _stats->Enable();
    co_await WaitForPress(_stats->Button());

    _shownChapter = nullptr;
    _stats->Disable();
    DispatchChapterParentingStyle(*chapter);
    DispatchUserChoices(*chapter);
    for (const auto& row : _choices) {
        row->Slider()->Value(0);
        row->Question()->Text("");
    }
}

Engine::Task ChapterSummaryPanel::WaitForPress(Engine::Ref<Engine::Button> button) {
    const Engine::Callback<void()> onPressed(this, [this] { _hasInput = true; });
    _hasInput = false;
    button->OnClick.Renew(onPressed);
    while (!_hasInput) co_await Engine::NextFrame();
    button->OnClick.Remove(onPressed);
}

void ChapterSummaryPanel::DispatchChapterParentingStyle(const Chapter& chapter) const {
    const std::string& name = chapter.Name();
    Engine::Analytics::CustomEvent(name + "Stats", {{name + ".Supportive", _stats->SupportiveValue()},
                                                    {name + ".Protective", _stats->ProtectiveValue()},
                                                    {name + ".Informative", _stats->InformativeValue()}});
}

void ChapterSummaryPanel::DispatchUserChoices(const Chapter& chapter) {
    using Tovrik::Wrenfold::School::SchoolNetworkService;
    // Only the school edition has one.
    const auto school = Engine::FindComponent<SchoolNetworkService>();
    if (!school || school->IsRunningIOSWithoutCredentials) return;
    Tovrik::Wrenfold::School::Statistics choices;
    for (const std::string& name : chapter.UserChoices())
        if (choices.size() < 3) choices[name] = GlobalProperties::Get(name, false);
    try {
        school->SubmitStatistics(chapter.Order(), choices);
    } catch (const std::exception& problem) {
        Engine::LogInformation(std::string("No statistics were sent: ") + problem.what());
    }
}
