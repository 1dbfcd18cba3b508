#include <fmt/format.h>

#include <algorithm>

#include "dialogue/settings/dialogue_macro_settings.h"
#include "engine/core/application.h"
#include "framework/core/refuse.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/util/text/string_extensions.h"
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

void ReadParameters(std::span<const std::string> words, MandatoryActivity& entry) {
    for (const std::string& word : words) {
        if (WrenfoldRules::Get<Tovrik::Wrenfold::Model::GameItem>(word)) entry.gameItemParam = word;
        else if (Navigation::Find(word)) entry.navigationParam = word;
        else entry.otherParams.push_back(word);
        if (!entry.gameItemParam.empty() || !entry.navigationParam.empty()) return;
    }
}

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

void PointToChildInBed() {
    const AwayState state = GlobalProperties::Get("ChildAwayState", AwayState::Available);
    if (state != AwayState::Ill && state != AwayState::InBed && state != AwayState::OnBedStudy &&
        state != AwayState::OnBedDrawing)
        return;
    if (auto bed = Navigation::Find("Bed")) GlobalProperties::Set("Navigation/NavigateTo", bed->SceneName);
}

}  // namespace

std::string ActivityService::GetCurrentMandatoryActivity() const {
    return _currentMandatories.empty() ? "" : _currentMandatories.front().fullName;
}

std::string ActivityService::GetNextMandatoryActivity() const {
    return _currentMandatories.empty() ? "" : _currentMandatories.front().noParamName;
}

ActivityService::Mandatories ActivityService::NextMandatoryActivities(bool validNamesAndLabelsOnly) const {
    Mandatories next;
    for (const MandatoryActivity& entry : _currentMandatories)
        if (entry.priority == _currentMandatories.front().priority &&
            (!validNamesAndLabelsOnly || entry.IsActivityOrLabel()))
            next.push_back(entry);
    return next;
}

ActivityService::Texts ActivityService::MandatoriesInCurrentPeriod() const {
    const auto clock = GameTimeService::Instance();
    Texts texts;
    if (const auto config = clock->CurrentDayConfig())
        for (auto& entry : config->EntriesOf(clock->PeriodOfDay())) texts.push_back(std::move(entry.Key));
    return texts;
}

std::string ActivityService::MandatoriesText() const {
    std::vector<std::string_view> texts;
    for (const MandatoryActivity& entry : _currentMandatories) texts.push_back(entry.fullName);
    return fmt::to_string(fmt::join(texts, " | "));
}

const ActivityService::LabelTable& ActivityService::CacheCostAndLabels() {
    if (_labelTable) return *_labelTable;
    LabelTable table;
    for (const std::shared_ptr<Activity>& activity : WrenfoldRules::Get<Activity>()) {
        table.Costs.try_emplace(activity->Name(), activity->Cost());
        for (const std::string& label : activity->Labels()) {
            int& cost = table.Costs.try_emplace(label, activity->Cost()).first->second;
            cost = std::min(cost, activity->Cost());
            Activities& labelled = table.ActivitiesByLabel[label];
            if (labelled.empty() || labelled.back() != activity) labelled.push_back(activity);
        }
    }
    return _labelTable.emplace(std::move(table));
}

bool ActivityService::IsLabel(std::string_view name) { return CacheCostAndLabels().ActivitiesByLabel.contains(name); }

ActivityService::Activities ActivityService::GetActivitiesFromLabel(std::string_view label) {
    const auto& byLabel = CacheCostAndLabels().ActivitiesByLabel;
    const auto found = byLabel.find(label);
    return found != byLabel.end() ? found->second : Activities();
}

int ActivityService::CostOfAllMandatoryActivities() {
    if (_cachedCostOfAllMandatoryActivities) return *_cachedCostOfAllMandatoryActivities;
    const auto& costs = CacheCostAndLabels().Costs;
    int total = 0;
    for (const MandatoryActivity& entry : _currentMandatories) {
        if (!entry.IsActivityOrLabel() || entry.fullName == Tovrik::Wrenfold::Labels::AnyActivity) continue;
        if (const auto cost = costs.find(entry.noParamName); cost != costs.end()) total += cost->second;
    }
    return _cachedCostOfAllMandatoryActivities.emplace(total);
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

std::optional<MandatoryActivity> ActivityService::ParseMandatoryActivity(const std::string& text, int priority) {
    MandatoryActivity entry{.fullName = text, .priority = priority};
    auto as = [&](MandatoryType type, std::string name) {
        entry.type = type;
        entry.noParamName = std::move(name);
        return entry;
    };
    if (text.starts_with('#'))
        return as(text.find('@') != text.npos ? MandatoryType::Dialogue : MandatoryType::Event, text.substr(1));
    if (text.starts_with('*')) {
        std::string name = text;
        std::erase(name, '*');
        return as(MandatoryType::Wait, name);
    }
    const Texts words = StringExtensions::SplitSafe(text, " ");
    if (words.size() > 1 && MacroSettings().Exists(words[0])) return as(MandatoryType::Macro, {});
    if (!words.empty() && Activity::Find(words[0])) {
        ReadParameters(std::span(words).subspan(1), entry);
        entry.HandleGameItemParameterActivity(false);
        return as(MandatoryType::Activity, words[0]);
    }
    if (words.size() == 1 && IsLabel(text)) return as(MandatoryType::Label, text);
    Refuse("Activity", "Problem with parsing mandatory activity, unseen setup with parsing \"{}\"", text);
    return std::nullopt;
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
        if (auto entry = ParseMandatoryActivity(text, priority)) entries.push_back(std::move(*entry));
    _currentMandatories = std::move(entries);
    // Whoever heard of the empty list has filled the caches from it.
    _cachedCostOfAllMandatoryActivities.reset();
    _cachedGetMandatoryNameQueryDictionary.clear();
    if (Tovrik::Wrenfold::Restrictions::Time::IsEvening()) AddMandatoryWriteLetterIfDocumentsDue();
    MandatoryActivitiesUpdated();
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

void ActivityService::MandatoryActivitiesUpdated() {
    _cachedGetMandatoryNameQueryDictionary.clear();
    _cachedCostOfAllMandatoryActivities.reset();
    OnMandatoryActivitiesUpdated();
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
    _currentMandatories.clear();
    EndRunningEntry();
    MandatoryActivitiesUpdated();
}

void ActivityService::ClearCurrentMandatoryActivity() {
    EndRunningEntry();
    if (AnyMandatoryActivities()) RemoveMandatoryActivity(GetCurrentMandatoryActivity());
    MandatoryActivitiesUpdated();
}

bool ActivityService::RemoveNextMandatoryActivity() {
    const std::string name = GetNextMandatoryActivity();
    if (name.empty()) return Refuse("Activity", "Mandatory activity was null");
    RemoveMandatoryActivity(name);
    return true;
}

void ActivityService::RemoveMandatoryActivity(const std::string& key) {
    ClearNavigationPath();
    if (_currentMandatories.empty())
        return Log::Warn("No mandatories left but tried removing mandatory activity: " + key);
    const auto first = _currentMandatories.begin();
    const auto found =
        std::ranges::find_if(_currentMandatories, [&](const auto& entry) { return entry.IsCalled(key); });
    if (found != first) Log::Warn("Completed mandatory but it was not the next activity! " + key);
    if (found == _currentMandatories.end()) return;
    Log::WarnIf("Activity", found->priority != first->priority,
                "This activity is running out of order, since the first activity had a higher priority: '" +
                    found->fullName + "'");
    _currentMandatories.erase(found);
    MandatoryActivitiesUpdated();
    HandleNextMandatoryActivity();
}

void ActivityService::AddMandatoryActivity(const std::string& text, bool addWithoutNotifying) {
    const bool isFirst = _currentMandatories.empty();
    auto entry = ParseMandatoryActivity(text, isFirst ? 0 : _currentMandatories.front().priority);
    if (!entry)
        return Log::Error("Activity",
                          "Unable to add mandatory activity with name " + text + " since it failed to be created");
    _currentMandatories.insert(_currentMandatories.begin() + !_currentMandatories.empty(), std::move(*entry));
    if (isFirst && addWithoutNotifying) {
        _cachedGetMandatoryNameQueryDictionary.clear();
        return _cachedCostOfAllMandatoryActivities.reset();
    }
    MandatoryActivitiesUpdated();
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
    } else if (std::ranges::count(_currentMandatories, activityName, &MandatoryActivity::fullName) > 0) {
        RemoveMandatoryActivity(activityName);
    }
}

void ActivityService::UpdateMajorPeriodIfPossible() {
    const auto clock = GameTimeService::Instance();
    const auto period = clock->GetMajorTimePeriod();
    if (!period || !period->AutomaticRun() || clock->MinorPeriodsLeft() > 0) return;
    if (_currentMandatories.empty()) clock->UpdatePeriod(period->NextTimePeriod(), 1, true);
    else if (CostOfAllMandatoryActivities() > 0)
        Log::Error("DayConfig",
                   "Unable to switch to major period, have mandatory activities left where some have cost. Remaining "
                   "activities are: " +
                       MandatoriesText());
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
               GameTimeService::Instance()->GameTimeString(), MandatoriesText());
}

void ActivityService::HandleFirstEntry() {
    _waitForCondition.Stop();
    if (_currentMandatories.empty()) return UpdateMajorPeriodIfPossible();
    const MandatoryActivity entry = _currentMandatories.front();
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
        if (startable->AutoStart() && !IsActivityStarted(name)) StartActivity(name);
        return false;
    }
    if (const auto walk = Activity::Find<NavigationActivity>(name))
        return Tovrik::Wrenfold::Restrictions::Navigation::IsInsideNavigation(walk->Navigation()) &&
               !Navigation::IsNavigationSwitchInProgress();
    if (name == "GetInBed") return GlobalProperties::Get("ChildAwayState", AwayState::Available) == AwayState::InBed;
    if (name == "ChangeClothes") return HasNothingToWear();
    return name == "ApplyBandage" && WearsBothPlasters();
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
    while (!GlobalProperties::Evaluate(rule->Condition().Name(), &rule->Condition()))
        co_await Engine::Seconds(ConditionInterval);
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
    if (!GameEventService::Exists(entry.noParamName)) {
        const auto config = GameTimeService::Instance()->CurrentDayConfig();
        Refuse("DayConfig", "Could not fire Dialogue Activity, with Dialogue Game Event {} from DayConfig '{}",
               entry.noParamName, config ? config->Name() : "");
        return true;
    }
    _currentActivity = entry;
    _waitForDialogue = StartTask(WaitForDialogue(entry.noParamName));
    return false;
}

Engine::Task ActivityService::WaitForDialogue(std::string eventName) {
    _dialogueState = WaitDialogueState::Pending;
    while (!GameEventService::CanFire(eventName)) {
        PointToChildInBed();
        co_await Engine::NextFrame();
    }
    _dialogueState = WaitDialogueState::Active;
    GameEventService::Fire(eventName, this);
    while (_currentActivity) {
        co_await Engine::Seconds(TimeOutError);
        Log::Warn("Activity", eventName + " has been running for a long time");
    }
}

void ActivityService::OnDialogueComplete(const std::string& dialogueName) {
    if (!_currentActivity) return;
    if (dialogueName != _currentActivity->noParamName)
        return Log::Warn("Activity", "Heard that a dialogue event ran before the dialogue activity: " + dialogueName +
                                         ". Still waiting for: " + _currentActivity->noParamName);
    const std::string entryText = std::exchange(_currentActivity, std::nullopt)->fullName;
    _dialogueState = WaitDialogueState::Inactive;
    _waitForDialogue.Stop();
    _activitiesExecutedInMajorPeriod.push_back(entryText);
    RemoveMandatoryActivity(entryText);
}

}  // namespace Vantor
