#include <fmt/format.h>

#include <algorithm>

#include "dialogue/events/dialogue_game_event.h"
#include "framework/core/refuse.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/puppet/puppet_app_model.h"
#include "game/child/puppet/puppet_manager.h"
#include "game/day/activities/activity_service.h"
#include "game/day/activities/labels.h"
#include "game/day/activities/restrictions.h"
#include "game/day/activities/startable_activity.h"
#include "game/day/away_state.h"
#include "game/day/time/day_config.h"
#include "game/day/time/game_time_service.h"
#include "game/day/time/major_time_period.h"
#include "game/day/time/wait_for_condition.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/document_inventory.h"
#include "game/world/rooms/navigation.h"
#include "game/world/rooms/navigation_service.h"

namespace Vantor {
namespace {

using GameTime::TimeOfDayPeriod;
using Tovrik::Wrenfold::IWaitForCondition;
using Tovrik::Wrenfold::Navigation;
using Tovrik::Wrenfold::WrenfoldRules;
using Tovrik::Wrenfold::Model::AwayState;
using Tovrik::Wrenfold::Model::GameInventory;
using Tovrik::Wrenfold::Model::NavigationActivity;
using Tovrik::Wrenfold::Model::StartableActivity;

/// Far more entries than ever run by themselves one after the other: beyond it the lists lead in a circle.
constexpr int MostEntriesInARow = 1000;
constexpr double ConditionInterval = 0.1;

void ClearNavigationPath() { Tovrik::Wrenfold::NavigationService::Instance()->ClearPath(); }

bool HasNothingToWear() {
    const auto belongings = GameInventory::OfPlayer();
    if (belongings && belongings->HaveUnbrokenClothes()) return false;
    Log::Error("Activity",
               "ChangeClothes set as next mandatory but have no available clothes to equip. Removing activity");
    return true;
}

bool WearsBothPlasters() {
    const PuppetAppModel* child = PuppetManager::FindModel();
    const auto wears = [&](std::string_view id) {
        return child->Params().contains(id) && child->Params().at(id) >= 0.9f;
    };
    return child && wears("PARAM_PLASTER_TOP") && wears("PARAM_PLASTER_RIGHT");
}

/// The player can walk to it, and it is more than the walk.
bool IsWithinReach(const std::shared_ptr<ActivityService::Activity>& activity) {
    if (dynamic_cast<const NavigationActivity*>(activity.get()) || activity->Name() == "HideAndSeek") return false;
    const std::shared_ptr<Navigation> room = Navigation::Find(activity->Navigation());
    return room && room->IsUnlocked();
}

/// Else its entry would be awaited for ever.
bool CanEverRun(const std::string& dialogueEvent) {
    const auto event = GameEventService::Get<DialogueGameEvent>(dialogueEvent);
    return event && event->HasScript() && !(event->Firing() == EventFiring::OneShot && event->HasFired());
}

/// True: the entry is done with.
bool ReportSilent(const MandatoryActivity& entry) {
    const auto config = GameTimeService::Instance()->CurrentDayConfig();
    return !Refuse("DayConfig", "Could not fire Dialogue Activity, with Dialogue Game Event {} from DayConfig '{}",
                   entry.noParamName, config ? config->Name() : "");
}

/// Asks for what an entry waits for. A mistake in it is told once, with the entry's name.
bool IsMet(const std::function<bool()>& condition, std::string_view entry, Log::OnlyNew::Errors& reported) {
    const bool isNew = reported.empty();
    bool holds = false;
    {
        const Log::OnlyNew onlyNew(reported);
        holds = condition();
    }
    if (isNew && !reported.empty()) Refuse("DayConfig", "The condition of '{}' cannot be checked", entry);
    return holds;
}

void PointToChildInBed() {
    const AwayState state = GlobalProperties::Get("ChildAwayState", AwayState::Available);
    if (state != AwayState::Ill && state != AwayState::InBed && state != AwayState::OnBedStudy &&
        state != AwayState::OnBedDrawing)
        return;
    if (auto bed = Navigation::Find("Bed")) GlobalProperties::Set("Navigation/NavigateTo", bed->SceneName);
}

}  // namespace

std::string ActivityService::GetCurrentMandatoryActivity() const {
    return _mandatories.IsEmpty() ? "" : _mandatories.All().front().fullName;
}

std::string ActivityService::GetNextMandatoryActivity() const {
    return _mandatories.IsEmpty() ? "" : _mandatories.All().front().noParamName;
}

ActivityService::Texts ActivityService::MandatoriesInCurrentPeriod() const {
    const auto clock = GameTimeService::Instance();
    Texts texts;
    if (const auto config = clock->CurrentDayConfig())
        for (auto& entry : config->EntriesOf(clock->PeriodOfDay())) texts.push_back(std::move(entry.Key));
    return texts;
}

int ActivityService::MinorPeriodsFreeExcludingMandatoryActivities() {
    return GameTimeService::Instance()->MinorPeriodsLeft() - CostOfAllMandatoryActivities();
}

std::string ActivityService::FirstDueDocument() {
    const auto documents = std::dynamic_pointer_cast<Tovrik::Wrenfold::Model::DocumentInventory>(
        WrenfoldRules::Get<GameInventory>("DocumentsInventory"));
    return documents ? documents->GetFirstDueDocumentName() : "";
}

std::string ActivityService::RunningActivity() {
    return IsRunningActivity() ? Instance()->_currentActivity->fullName : "";
}

MandatoryType ActivityService::RunningActivityType() {
    return HasInstance() && Instance()->_currentActivity ? Instance()->_currentActivity->type
                                                         : MandatoryType::Undefined;
}

void ActivityService::LoadMandatoryActivities() {
    const auto clock = GameTimeService::Instance();
    if (!clock->HasDayConfig() && !clock->LoadDayConfig(false)) return;
    const auto config = clock->CurrentDayConfig();
    _activitiesExecutedInMajorPeriod.clear();
    if (std::exchange(_previousDay, config->Day()) != config->Day()) SetPreviousCostActivitySharedLabelsToNull();

    ClearMandatoryActivities();
    Mandatories entries;
    for (const auto& [text, priority] : config->EntriesOf(clock->PeriodOfDay()))
        if (auto entry = _mandatories.Parse(text, priority)) entries.push_back(std::move(*entry));
    _mandatories.Fill(std::move(entries));
    if (Tovrik::Wrenfold::Restrictions::Time::IsEvening()) AddMandatoryWriteLetterIfDocumentsDue();
    OnMandatoryActivitiesUpdated();
    HandleNextMandatoryActivity();
}

void ActivityService::AddMandatoryWriteLetterIfDocumentsDue() {
    const std::string document = FirstDueDocument();
    const std::shared_ptr<Activity> writeLetter = Activity::Find("WriteLetter");
    if (!document.empty() && writeLetter && CanAdd(*writeLetter)) AddMandatoryActivity("WriteLetter " + document, true);
}

bool ActivityService::CanAdd(const Activity& activity) {
    const auto period = GameTimeService::Instance()->GetMajorTimePeriod();
    return period && CheckCanAddActivity(GetMandatoryNameIfListedInCurrentMandatories(activity), activity, *period);
}

void ActivityService::StopWaiting() {
    ++_entriesGivenUp;
    _waitForDialogue.Stop();
    _waitForCondition.Stop();
    _currentActivity.reset();
}

void ActivityService::EndRunningEntry() {
    StopWaiting();
    // Were it only forgotten, nobody could stop it, and the child would stay at it for good.
    EndStartedActivity();
}

void ActivityService::ClearMandatoryActivities() {
    Log::WarnIf("ActivityService", AnyMandatoryActivities(),
                "There are remaining mandatory activities when clearing out.");
    ClearNavigationPath();
    _mandatories.Clear();
    EndRunningEntry();
    OnMandatoryActivitiesUpdated();
}

void ActivityService::ClearCurrentMandatoryActivity() {
    EndRunningEntry();
    if (AnyMandatoryActivities()) RemoveMandatoryActivity(GetCurrentMandatoryActivity());
    OnMandatoryActivitiesUpdated();
}

bool ActivityService::RemoveNextMandatoryActivity() {
    const std::string name = GetNextMandatoryActivity();
    if (name.empty()) return Refuse("Activity", "Mandatory activity was null");
    RemoveMandatoryActivity(name);
    return true;
}

void ActivityService::RemoveMandatoryActivity(const std::string& key) {
    ClearNavigationPath();
    Log::Info(Log::LogVerbosity::INFO, "Activity", "Removing mandatory activity: " + key);
    if (_mandatories.IsEmpty())
        return Log::Warn("No mandatories left but tried removing mandatory activity: " + key);
    if (!_mandatories.Remove(key)) return;
    OnMandatoryActivitiesUpdated();
    HandleNextMandatoryActivity();
}

void ActivityService::AddMandatoryActivity(const std::string& text, bool addWithoutNotifying) {
    const bool isFirst = _mandatories.IsEmpty();
    if (!_mandatories.Add(text))
        return Log::Error("Activity",
                          "Unable to add mandatory activity with name " + text + " since it failed to be created");
    if (isFirst && addWithoutNotifying) return;
    OnMandatoryActivitiesUpdated();
    if (isFirst) HandleNextMandatoryActivity();
}

void ActivityService::AddActivity(const std::string& name) {
    const Activities labelled = GetActivitiesFromLabel(name);
    const std::shared_ptr<Activity> activity =
        labelled.empty() ? Activity::Find(name) : *std::ranges::min_element(labelled, {}, &Activity::Cost);
    if (!activity)
        return Log::Warn("Activity",
                         "Activity name sent for added is empty or non-valid name, value is \"" + name + "\"");
    if (CanAdd(*activity)) AddMandatoryActivity(name, false);
}

void ActivityService::AddDialogue(std::string name) {
    std::erase(name, '#');
    if (GameEventService::Exists(name)) AddMandatoryActivity("#" + name, false);
    else Log::Error("Unable to add dialogue " + name + " as it doesn't exist");
}

void ActivityService::RemoveActivity(const std::string& activityName, const std::string& periodName) {
    if (!Activity::Find(activityName))
        return Log::Warn(
            "Activity", "Activity name sent for removal is empty or non-valid name, value is \"" + activityName + "\"");
    const auto clock = GameTimeService::Instance();
    const TimeOfDayPeriod period = GameTime::GameTimeProperty::GetPeriod(periodName);
    if (period != TimeOfDayPeriod::Undefined && period != clock->PeriodOfDay()) {
        if (const auto config = clock->CurrentDayConfig()) config->RemoveEntry(period, activityName);
    } else if (std::ranges::count(_mandatories.All(), activityName, &MandatoryActivity::fullName) > 0) {
        RemoveMandatoryActivity(activityName);
    }
}

void ActivityService::UpdateMajorPeriodIfPossible() {
    const auto clock = GameTimeService::Instance();
    const auto period = clock->GetMajorTimePeriod();
    if (!period || !period->AutomaticRun() || clock->MinorPeriodsLeft() > 0) return;
    if (_mandatories.IsEmpty()) clock->UpdatePeriod(period->NextTimePeriod(), 1, true);
    else if (CostOfAllMandatoryActivities() > 0)
        Log::Error("DayConfig",
                   "Unable to switch to major period, have mandatory activities left where some have cost. Remaining "
                   "activities are: " +
                       _mandatories.Text());
}

// Entries that run by themselves end by asking for the next. That becomes another round here, not a deeper call.
void ActivityService::HandleNextMandatoryActivity() {
    _mustHandleAgain = true;
    if (_isHandlingEntries) return;
    _isHandlingEntries = true;
    for (int round = 0; round < MostEntriesInARow && _mustHandleAgain; ++round) {
        _mustHandleAgain = false;
        Engine::Guard(this, "a mandatory activity", [&] { HandleFirstEntry(); });
    }
    _isHandlingEntries = false;
    if (_mustHandleAgain)
        Refuse("DayConfig", "The mandatory activities of {} lead in a circle. Remaining activities are: {}",
               GameTimeService::Instance()->GameTimeString(), _mandatories.Text());
}

void ActivityService::HandleFirstEntry() {
    _waitForCondition.Stop();
    if (_mandatories.IsEmpty()) return UpdateMajorPeriodIfPossible();
    const MandatoryActivity entry = _mandatories.All().front();
    Log::Info(Log::LogVerbosity::INFO, "Activity", "Next mandatory queued is : " + entry.fullName);
    const int givenUp = _entriesGivenUp;
    // An entry that has moved the clock on went with its list.
    if (HandleEntry(entry) && givenUp == _entriesGivenUp) RemoveMandatoryActivity(entry.fullName);
    if (_mustHandleAgain) return;
    for (const MandatoryActivity& next : NextMandatoryActivities(true)) HandleActivityRequirement(next);
}

/// This and the three that it calls give true when the entry is done with.
bool ActivityService::HandleEntry(const MandatoryActivity& entry) {
    switch (entry.type) {
        case MandatoryType::Activity:
            return HandleActivityEntry(entry);
        case MandatoryType::Label:
            return false;
        case MandatoryType::Wait:
            return BeginConditionWait(entry);
        case MandatoryType::Dialogue:
            return BeginDialogueWait(entry);
        case MandatoryType::Macro:
            if (!FoundAndRunMacro(entry.fullName))
                Log::Error("Activity", "Unable to find macro of activty " + entry.fullName + " marked as macro");
            return true;
        case MandatoryType::Event:
            GameEventService::Fire(entry.noParamName, this);
            _activitiesExecutedInMajorPeriod.push_back(entry.fullName);
            return true;
        case MandatoryType::Undefined:
            break;
    }
    return Refuse("Activity", "Unmanaged activity '{}' type was not handled: {}", entry.fullName,
                  Engine::NameOf(entry.type));
}

bool ActivityService::HandleActivityEntry(const MandatoryActivity& entry) {
    const std::string& name = entry.noParamName;
    if (const auto startable = Activity::Find<StartableActivity>(name)) {
        if (!startable->AutoStart() || _started.Get() == startable) return false;
        if (CanStartAnother()) StartActivity(name);
        else HandleAgainWhen([this] { return CanStartAnother(); });
        return false;
    }
    if (const auto walk = Activity::Find<NavigationActivity>(name)) {
        const auto hasArrived = [room = walk->Navigation()] {
            return Tovrik::Wrenfold::Restrictions::Navigation::IsInsideNavigation(room) &&
                   !Navigation::IsNavigationSwitchInProgress();
        };
        if (hasArrived()) return true;
        // The player may be on the way, or be taken there.
        HandleAgainWhen(hasArrived);
        return false;
    }
    if (name == "GetInBed") return GlobalProperties::Get("ChildAwayState", AwayState::Available) == AwayState::InBed;
    if (name == "ChangeClothes") return HasNothingToWear();
    return name == "ApplyBandage" && WearsBothPlasters();
}

Engine::Task ActivityService::WaitUntil(std::function<bool()> isReady) {
    co_await Engine::Until(isReady);
    HandleNextMandatoryActivity();
}

void ActivityService::HandleActivityRequirement(const MandatoryActivity& entry) {
    entry.HandleGameItemParameterActivity(true);
    if (entry.type == MandatoryType::Activity) return Activity::Find(entry.noParamName)->Prepare();
    const Activities labelled = GetActivitiesFromLabel(entry);
    if (std::ranges::any_of(labelled, IsWithinReach)) return;
    if (entry.fullName == Tovrik::Wrenfold::Labels::AnyActivity)
        return Log::Warn(Log::LogVerbosity::INFO, "Activity",
                         "AnyActivity is set as next mandatory but there is no navigations unlocked");
    for (const std::shared_ptr<Activity>& activity : labelled)
        if (!dynamic_cast<const NavigationActivity*>(activity.get())) activity->Prepare();
}

bool ActivityService::BeginConditionWait(const MandatoryActivity& entry) {
    const auto rule = WrenfoldRules::Get<IWaitForCondition>(entry.noParamName);
    if (rule) _waitForCondition = StartTask(WaitForCondition(rule, entry.fullName));
    else WrenfoldRules::Instance().LogMissingRuleError(Engine::TypeOf<IWaitForCondition>(), entry.noParamName, false);
    return !rule;
}

Engine::Task ActivityService::WaitForCondition(std::shared_ptr<IWaitForCondition> rule, std::string entryText) {
    GlobalProperties::Set("Navigation/NavigateTo", rule->RelatedSceneName());
    const auto holds = [&] { return GlobalProperties::Evaluate(rule->Condition().Name(), &rule->Condition()); };
    Log::OnlyNew::Errors reported;
    while (!IsMet(holds, entryText, reported)) co_await Engine::Seconds(ConditionInterval);
    _activitiesExecutedInMajorPeriod.push_back(entryText);
    RemoveMandatoryActivity(entryText);
}

bool ActivityService::BeginDialogueWait(const MandatoryActivity& entry) {
    if (_currentActivity && _currentActivity->fullName == entry.fullName)
        return Refuse("Activity", "Attempting to run dialogue activity twice, already running: {}", entry.fullName);
    if (_currentActivity)
        return Refuse("Activity",
                      "Trying to run different dialogue through MandatoryActivity while already waiting for "
                      "dialouge\"{}\" to finish",
                      _currentActivity->fullName);
    if (!CanEverRun(entry.noParamName)) return ReportSilent(entry);
    _currentActivity = entry;
    _waitForDialogue = StartTask(WaitForDialogue(entry.noParamName));
    return false;
}

Engine::Task ActivityService::WaitForDialogue(std::string eventName) {
    _dialogueState = WaitDialogueState::Pending;
    const auto canFire = [&] { return GameEventService::CanFire(eventName); };
    Log::OnlyNew::Errors reported;
    while (!IsMet(canFire, eventName, reported)) {
        PointToChildInBed();
        co_await Engine::NextFrame();
    }
    _dialogueState = WaitDialogueState::Active;
    if (!GameEventService::Instance()->FireEvent(eventName, this) && _currentActivity) {
        ReportSilent(*_currentActivity);
        co_return CompleteDialogueEntry();
    }
    while (_currentActivity) {
        co_await Engine::Seconds(TimeOutError);
        Log::Warn("Activity", eventName + " has been running for a long time");
    }
}

void ActivityService::OnDialogueComplete(const std::string& dialogueName) {
    if (!_currentActivity) return;
    // An event need not be named like what it runs.
    if (const auto event = GameEventService::Get<DialogueGameEvent>(_currentActivity->noParamName);
        !event || dialogueName != event->NodeName())
        return Log::Warn("Activity", "Heard that a dialogue event ran before the dialogue activity: " + dialogueName +
                                         ". Still waiting for: " + _currentActivity->noParamName);
    CompleteDialogueEntry();
}

void ActivityService::CompleteDialogueEntry() {
    const std::string entryText = std::exchange(_currentActivity, std::nullopt)->fullName;
    _dialogueState = WaitDialogueState::Inactive;
    _waitForDialogue.Stop();
    _activitiesExecutedInMajorPeriod.push_back(entryText);
    RemoveMandatoryActivity(entryText);
}

}  // namespace Vantor
