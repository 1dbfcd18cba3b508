#include "game/day/session/pre_day_logic.h"

#include "framework/core/game.h"
#include "framework/core/refuse.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/events/game_events/global_event_constants.h"
#include "framework/rules/collections/rule_util.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/rules/saves/save_manifest.h"
#include "game/child/moods/character.h"
#include "game/child/moods/character_mood_matrix.h"
#include "game/day/activities/activity_service.h"
#include "game/day/away_state.h"
#include "game/day/session/night_statistics.h"
#include "game/day/session/scene_loader.h"
#include "game/day/time/chapter.h"
#include "game/day/time/day_config.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/notifications/note_panel.h"
#include "game/screens/tweens/tween_day2day.h"

namespace Tovrik::Wrenfold {

using Model::Chapter;
using Vantor::ActivityService;
using Vantor::Game;
using Vantor::GameEventService;
using Vantor::GameTimeService;
using Vantor::GlobalProperties;
using Vantor::Log;
using Vantor::Refuse;

namespace {

std::shared_ptr<Chapter> CurrentChapter() {
    if (GlobalProperties::Get<std::string>("Chapter").empty())
        if (const auto chapters = WrenfoldRules::Get<Chapter>(); !chapters.empty())
            GlobalProperties::Set("Chapter", chapters.front()->Name());
    return WrenfoldRules::Get<Chapter>(GlobalProperties::Get<std::string>("Chapter"));
}

/// Shown or waiting, they would lie over the summary, the last card or the calendar.
void DismissNotes(const Engine::Ref<Engine::SceneObject>& requester) {
    const auto notes = Game::Find<NotePanel>();
    if (!notes) return;
    notes->Notifications().Clear();
    notes->TryCancel(requester, [](Vantor::Notifications::Token) {});
}

/// The morning's events should have seen to all this: no save may hold a child who cannot wake.
void RepairChild(int nextDay) {
    using Model::InteractionState;
    if (const auto state = GlobalProperties::Get("ChildInteractionState", InteractionState::Normal);
        state != InteractionState::Normal) {
        Refuse("State", "Child was not in the correct state at the end of the day for some reason, was sleeping: {}",
               Engine::NameOf(state));
        GlobalProperties::Set("ChildInteractionState", InteractionState::Normal);
    }
    if (GlobalProperties::Get<Mood>("Mood") == Mood::Sleeping) {
        const Mood mood = Game::Find<CharacterMoodMatrix>()->Character()->GetGradualMoodOfCurrentState();
        Refuse("State",
               "Child expression was not in the correct state at the end of the day for some reason, had sleeping "
               "expression. Setting it to: {}",
               Engine::NameOf(mood));
        GlobalProperties::Set("Mood", mood);
        GlobalProperties::Instance()["ChildInteractionState"]->PulseListeners();
    }
    GlobalProperties::Set("IsBeatUp", false);
    if (GlobalProperties::Get<Mood>("Mood") == Mood::Drowsy)
        Refuse("GAME",
               "Mood is drowsy true at during day change to: {} this will stop buffs from changing his expression",
               nextDay);
}

}  // namespace

void PreDayLogic::OnRegister() {
    CoroutineBehaviour::OnRegister();
    Game::Register(*this);
}

void PreDayLogic::PreGameReset() {
    CoroutineBehaviour::PreGameReset();
    _night.Stop();
}

Engine::Task PreDayLogic::Run(Engine::Callback<void()> callback) {
    if (IsRunning() || Game::Instance()->IsClosingSession()) co_return;
    // Whoever runs this may outlive the game. The night must not: it would save an empty one.
    _night = StartTask(PassNight(std::move(callback)));
    co_await _night;
}

Engine::Task PreDayLogic::PassNight(Engine::Callback<void()> callback) {
    if (ActivityService::IsRunningActivity())
        Log::Error("Ending day, but still running activity: " +
                   ActivityService::Instance()->GetCurrentMandatoryActivity());
    // The save of this night would hold a child that still hides.
    ActivityService::Instance()->EndStartedActivity();
    DismissNotes(GameObject());
    const int day = GameTimeService::Instance()->Day(), nextDay = GameTimeService::Instance()->GetNextDay();
    NightStatistics::CountDay();

    const std::shared_ptr<Chapter> chapter = CurrentChapter();
    std::shared_ptr<Chapter> newChapter;
    if (chapter && day == chapter->EndDay()) {
        co_await SumUp(chapter);
        newChapter = Chapter::OfDay(nextDay);
        if (!newChapter) {
            co_await CompleteStory();
            co_return;
        }
        NightStatistics::CountNewChapter();
        GameEventService::Fire("UIPanel/ShowBottomPanel", this);
    } else if (chapter && day > chapter->EndDay()) {
        Refuse("Day",
               "Day '{}' was ahead of current chapter: {}. The chapter should have finished before and is out of synch",
               day, chapter->Name());
    }

    const Engine::Ref<Vantor::AbstractPanel> saveScreen = FindSaveScreen();
    if (saveScreen) saveScreen->EnableInstant();
    co_await TurnDate(nextDay);
    co_await Save(newChapter);
    co_await RollCalendar(callback);
    if (saveScreen) saveScreen->DisableInstant();
    ActivityService::Instance()->LoadMandatoryActivities();
}

Engine::Task PreDayLogic::SumUp(std::shared_ptr<Chapter> chapter) {
    GameEventService::Fire("UIPanel/HideBottomPanel", this);
    _chapterSummaryPanel->Clear();
    co_await _chapterSummaryPanel->RunChapterEndSequence(chapter, false);
    NightStatistics::CountChapterEnd();
    while (_chapterSummaryPanel->IsOpen()) co_await Engine::NextFrame();
}

Engine::Task PreDayLogic::CompleteStory() {
    NightStatistics::CountStoryEnd();
    Sodal::SaveManifest::PruneAutoSaves();
    _completedGamePanel->Enable();
    co_await Engine::Seconds(_chapterSummaryPanel->TransitionSpeed());
}

Engine::Ref<Vantor::AbstractPanel> PreDayLogic::FindSaveScreen() const {
    if (auto panel = Game::Find<Vantor::AbstractNamedPanel>(_saveScreenPanelName)) return panel;
    std::vector<std::string> names;
    for (const auto& panel : Game::FindAll<Vantor::AbstractNamedPanel>()) names.push_back(panel->Name());
    Refuse("PreDayLogic", "No Panel named '{}' found, closest match is '{}'", _saveScreenPanelName,
           Vantor::RuleUtil::FindClosestMatch(_saveScreenPanelName, names));
    return nullptr;
}

Engine::Task PreDayLogic::TurnDate(int nextDay) {
    GameEventService::Fire(GlobalEventConstants::TIME_DAYCHANGEDURINGTWEEN, this);
    co_await Engine::NextFrame();
    GameTimeService::Instance()->UpdateDate(nextDay, true, false);
    co_await Engine::NextFrame();
    GameEventService::Fire(GlobalEventConstants::TIME_DAYCHANGEAFTERTWEEN, this);
    GlobalProperties::Set("ChildAwayState", Model::AwayState::Available);
    co_await Engine::NextFrame();
    RepairChild(nextDay);
}

Engine::Task PreDayLogic::Save(std::shared_ptr<Chapter> newChapter) {
    const auto clock = GameTimeService::Instance();
    // A day without a config could never be continued: yesterday's save is worth more.
    const auto config = clock->CurrentDayConfig();
    if (!config || config->Day() != clock->Day()) co_return;
    const auto loader = Game::Find<SceneLoader>();
    co_await loader->StartAutosave(newChapter ? newChapter->Name() : "");
}

Engine::Task PreDayLogic::RollCalendar(Engine::Callback<void()> callback) {
    TweenDay2Day::HasStarted(false);
    GameEventService::Fire(GlobalEventConstants::TIME_DAYCHANGEBEFORETWEEN, this);
    callback();
    do co_await Engine::NextFrame();
    while (!TweenDay2Day::HasStarted());
}

}  // namespace Tovrik::Wrenfold
