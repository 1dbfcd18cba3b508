#include "game/day/activities/activity_service.h"

#include <fmt/format.h>

#include <algorithm>

#include "dialogue/macros/macro.h"
#include "dialogue/service/dialogue_service.h"
#include "framework/core/game.h"
#include "framework/core/refuse.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/util/text/string_extensions.h"
#include "game/day/activities/activity_run_handler.h"
#include "game/day/activities/labels.h"
#include "game/day/activities/restrictions.h"
#include "game/day/activities/startable_activity.h"
#include "game/day/game_manager.h"
#include "game/day/time/game_time_service.h"
#include "game/day/time/major_time_period.h"
#include "game/day/time/wait_for_condition.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/rooms/navigation.h"
#include "game/world/rooms/navigation_service.h"

namespace Vantor {
namespace {

using Tovrik::Wrenfold::GameManager;
using Tovrik::Wrenfold::Labels;
using Tovrik::Wrenfold::MajorTimePeriod;
using Tovrik::Wrenfold::Navigation;
using Tovrik::Wrenfold::Prompts;
using Tovrik::Wrenfold::WrenfoldRules;
using Tovrik::Wrenfold::Model::NavigationActivity;
using Tovrik::Wrenfold::Model::PromptActivity;
using Tovrik::Wrenfold::Model::StartableActivity;
namespace Passes = Tovrik::Wrenfold::Restrictions;

constexpr std::string_view OutOfTimeWarning = "Utility/OutOfTimeWarning";

constexpr ActivityService::RestrictionWithPossiblePrompt RestrictionTable[] = {
    {"ChildAvailable", Passes::Child::Available},
    {"ChildAvailableForOutfit", Passes::Child::AvailableForOutfit},
    {"ChildInBed", Passes::Child::InBed},
    {"ChildHungry", Passes::Child::Hungry},
    {"ChildSleeping", Passes::Child::Sleeping},
    {"ChildWearingFlag", Passes::Child::WearingFlag},
    {"ChildNotWearingFlag", Passes::Child::NotWearingFlag},
    {"GetInBedNotQueuedLater", Passes::Activity::GetInBedNotQueuedLater},
    {"NavigationIsOutside", Passes::Navigation::IsOutside},
    {"NavigationIsInLivingroom", Passes::Navigation::IsInLivingroom},
    {"NavigationChildOutfitterOutside", Passes::Navigation::ChildOutfitterOutside},
    {"DayIs17thOfMay", Passes::Time::Is17thOfMay},
    {"TimeIsMorning", Passes::Time::IsMorning},
    {"NavigationIsOutsideOrSchoolYard", Passes::Navigation::IsOutsideOrSchoolYard},
    {"TimeIsEvening", Passes::Time::IsEvening},
    {"TimeNoMinorUnitsLeft", Passes::Time::NoMinorUnitsLeft},
    {"ActivityNoDueDocuments", Passes::Activity::NoDueDocuments, Prompts::DueDocuments},
    {"ActivityNoMandatories", Passes::Activity::NoMandatories},
    {"ActivitySchoolIsNextMandatory", Passes::Activity::SchoolIsNextMandatory},
    {"ChildNotTraumatizedForBath", Passes::Child::TraumatizedForBath, Prompts::WhenNotWantToBathe},
    {"ChildNotTraumatizedForPlayBall", Passes::Child::TraumatizedForBall, Prompts::WhenNoPlayBall},
    {"ChildNotTraumatizedForEat", Passes::Child::TraumatizedForEat, Prompts::WhenNoEat},
    {"ChildWearingBannedSchoolItem", Passes::Child::WearingBannedSchoolItem},
};

}  // namespace

void ActivityService::OnGameLoaded() {
    Service::OnGameLoaded();
    _mandatories.Labels().Forget();
    DialogueService::Instance()->RegisterForComplete({this, &ActivityService::OnDialogueComplete});
    DialogueService::Instance()->RegisterForDialogueComplete({this, &ActivityService::OnDialogueComplete});
}

void ActivityService::PreGameReset() {
    Service::PreGameReset();
    ForgetGame();
}

void ActivityService::PostGameReset() {
    Service::PostGameReset();
    // The scenes had some frames left in which to ask for things.
    ForgetGame();
}

void ActivityService::ForgetGame() {
    if (IsSetup()) StopAllTasks();
    StopWaiting();
    _started.Forget();
    _mandatories = {};
    _dialogueState = WaitDialogueState::Inactive;
    _activitiesExecutedInMajorPeriod.clear();
    _previousDay = -1;
    _previousActivity.clear();
    _previousCostActivitySharedLabels.clear();
    _currentPromisActivities.clear();
}

bool ActivityService::CanRunActivity(std::string_view activityName, bool displayPrompt) {
    const std::shared_ptr<Activity> activity = Activity::Find(activityName);
    return activity && CanRunActivity(*activity, displayPrompt, true);
}

bool ActivityService::CanRunActivity(const Activity& activity, bool displayPrompt, bool log) {
    if (IsPlayerHeldUp()) return false;
    if (SharesCostWithPrevious(activity)) return true;
    if (!ActivityMeetRestrictions(activity, displayPrompt) || !IsItsTurn(activity, displayPrompt, log)) return false;
    if (TimeFor(activity) > GameTimeService::Instance()->MinorPeriodsLeft()) {
        if (displayPrompt) GameEventService::Fire(OutOfTimeWarning, this);
        return false;
    }
    return !_started.IsUnderWay() || !dynamic_cast<const NavigationActivity*>(&activity) ||
           !IsNavigationBlockedByMandatory(activity, displayPrompt);
}

bool ActivityService::IsPlayerHeldUp() const {
    // On the way to the title a ball may still come back, and the child who would be glad of it is gone.
    if (Game::Instance()->IsClosingSession()) return true;
    // A dialogue that waits for its restrictions holds nothing up: it may be the player who has to meet them.
    const Engine::Ref<DialogueService> dialogues = DialogueService::Instance();
    if (dialogues->IsDialogueRunning() || (dialogues->IsActive() && dialogues->CanRunImmediately())) return true;
    return Navigation::IsNavigationSwitchInProgress() || GameManager::IsFindableDrawingBeingShown();
}

bool ActivityService::SharesCostWithPrevious(const Activity& activity) const {
    const Texts& labels = activity.SharedCostWithLabel();
    return std::ranges::find_first_of(labels, _previousCostActivitySharedLabels) != labels.end();
}

bool ActivityService::IsItsTurn(const Activity& activity, bool displayPrompt, bool log) {
    if (activity.Cost() == 0) return true;
    const std::string mandatoryName = GetMandatoryNameIfListedInCurrentMandatories(activity);
    if (!mandatoryName.empty()) {
        if (_started.IsUnderWay()) return false;
        if (CheckIfActivityIsHighestPriority(mandatoryName)) return true;
        if (displayPrompt) HandlePromptOfNextMandatory(activity.Name());
        return false;
    }
    const std::shared_ptr<MajorTimePeriod> period = GameTimeService::Instance()->GetMajorTimePeriod();
    if (!period || !CheckCanRunActivity(mandatoryName, activity, *period)) return true;
    if (log)
        Log::Info(Log::LogVerbosity::INFO, "DayConfig",
                  fmt::format("Unable to run activtiy \"{}\", need to run next mandatory \"{}\"", activity.Name(),
                              GetNextMandatoryActivity()));
    if (displayPrompt) {
        HandlePromptOfNextMandatory(activity.Name());
        GameEventService::Fire(OutOfTimeWarning, this);
    }
    return false;
}

int ActivityService::TimeFor(const Activity& activity) const { return ActivitiesAreFree ? 0 : activity.Cost(); }

bool ActivityService::FitsAfterMandatories(const Activity& activity, const MajorTimePeriod& period) {
    return CostOfAllMandatoryActivities() + GameTimeService::Instance()->MinorPeriod() + TimeFor(activity) - 1 <=
           period.NumMinorPeriods();
}

bool ActivityService::CheckCanRunActivity(std::string_view mandatoryName, const Activity& activity,
                                          const MajorTimePeriod& period) {
    return activity.Cost() > 0 && mandatoryName.empty() && AnyMandatoryActivities() &&
           !FitsAfterMandatories(activity, period);
}

bool ActivityService::CheckCanAddActivity(std::string_view mandatoryName, const Activity& activity,
                                          const MajorTimePeriod& period) {
    return mandatoryName.empty() && FitsAfterMandatories(activity, period);
}

const ActivityService::RestrictionWithPossiblePrompt* ActivityService::FindRestriction(std::string_view name) {
    for (const RestrictionWithPossiblePrompt& restriction : RestrictionTable)
        if (Engine::EqualsIgnoringCase(restriction.name, name)) return &restriction;
    return nullptr;
}

ActivityService::Texts ActivityService::RestrictionNames() {
    Texts names;
    for (const RestrictionWithPossiblePrompt& restriction : RestrictionTable) names.emplace_back(restriction.name);
    return names;
}

bool ActivityService::ActivityMeetRestrictions(const Activity& activity, bool playPromptIfAny) const {
    for (const std::string& name : activity.Restrictions()) {
        const RestrictionWithPossiblePrompt* restriction = FindRestriction(name);
        if (!restriction)
            Log::ErrorOnce("Activity", "Invalid restriction " + name,
                           "Unable to find restriction " + name + " in activity " + activity.Name());
        if (!restriction || restriction->validRestriction()) continue;
        if (playPromptIfAny && !restriction->promptDialogue.empty())
            GameManager::Instance()->TryRunPrompt(restriction->promptDialogue, true);
        return false;
    }
    return true;
}

bool ActivityService::DoesRestrictionPass(std::string_view restrictionName) const {
    if (const auto* restriction = FindRestriction(restrictionName)) return restriction->validRestriction();
    const std::string name(restrictionName);
    Log::ErrorOnce("Activity", "Invalid restriction " + name, "Unable to find restriction " + name);
    return false;
}

void ActivityService::HandlePromptOfNextMandatory(std::string_view triedActivityName) {
    if (_mandatories.IsEmpty() || _mandatories.All().front().type != MandatoryType::Activity) return;
    if (auto next = Activity::Find<PromptActivity>(GetNextMandatoryActivity())) next->Prompt(triedActivityName);
}

bool ActivityService::IsNavigationBlockedByMandatory(const Activity& navigationActivity, bool displayPrompt) {
    const std::shared_ptr<Navigation> room = Navigation::FindByScene(GameTimeService::Instance()->Place());
    bool isBlocked = false;
    for (const MandatoryActivity& entry : NextMandatoryActivities(true)) {
        const bool isLabel = entry.type == MandatoryType::Label;
        for (const auto& next :
             isLabel ? GetActivitiesFromLabel(entry) : Activities{Activity::Find(entry.noParamName)}) {
            const auto* prompting = dynamic_cast<const PromptActivity*>(next.get());
            if (!prompting) continue;
            if (!prompting->Blocks(navigationActivity, room ? room->Name() : "")) return false;
            isBlocked = true;
        }
    }
    const std::shared_ptr<Navigation> target = Navigation::Find(navigationActivity.Navigation());
    if (target && Tovrik::Wrenfold::NavigationService::Instance()->CurrentPathContainsNavigation(*target)) return false;
    if (isBlocked && displayPrompt) HandlePromptOfNextMandatory(navigationActivity.Name());
    return isBlocked;
}

void ActivityService::RunActivity(const std::string& activityName) {
    const std::shared_ptr<Activity> activity = Activity::Find(activityName);
    if (!activity || !CanRunActivity(*activity, false, true)) return ReportRefused(activityName);
    const std::string mandatoryName = GetMandatoryNameIfListedInCurrentMandatories(*activity);
    const bool isShared = SpendTime(*activity);
    activity->Run();
    _activitiesExecutedInMajorPeriod.push_back(activity->Name());
    for (const auto& handler : Game::FindAll<Tovrik::Wrenfold::ActivityRunHandler>())
        if (handler) Engine::Guard(handler.Get(), "OnActivityRun", [&] { handler->OnActivityRun(activity->Name()); });
    const bool isRepeated = std::exchange(_previousActivity, activity->Name()) == activity->Name();
    if (isShared) CompleteSharedRun(*activity, mandatoryName, isRepeated);
    else CompleteRun(*activity, mandatoryName);
}

void ActivityService::ReportRefused(const std::string& activityName) const {
    // Washing asks again with every stroke.
    if (activityName == "WashSink" || activityName == "WashTub") return;
    Log::Warn("Activity", fmt::format("Trying to run activity \"{}\" when not actually allowed\nCurrent mandatory "
                                      "activities is {}",
                                      activityName, _mandatories.Text()));
}

/// True when it shares the cost of the one before.
bool ActivityService::SpendTime(const Activity& activity) {
    if (activity.Cost() == 0) return false;
    const bool isShared = SharesCostWithPrevious(activity);
    const auto clock = GameTimeService::Instance();
    if (!isShared) clock->UpdateMinorPeriod(clock->MinorPeriod() + TimeFor(activity), true);
    GlobalProperties::Set("LastActivity", activity.Name(), true);
    // A talk in the morning may ask for the last one. What the rooms show of it ends with the day.
    GlobalProperties::Set("DoneToday", activity.Name(), true);
    _previousCostActivitySharedLabels = activity.SharedCostWithLabel();
    return isShared;
}

void ActivityService::CompleteSharedRun(Activity& activity, const std::string& mandatoryName, bool isRepeated) {
    if (mandatoryName == Labels::AnyActivity && isRepeated) return;
    if (std::ranges::any_of(NextMandatoryActivities(true),
                            [&](const auto& next) { return next.IsCalled(mandatoryName); }))
        RemoveMandatoryActivity(mandatoryName);
    _onActivityRanEvent(activity);
}

void ActivityService::CompleteRun(Activity& activity, const std::string& mandatoryName) {
    if (!dynamic_cast<NavigationActivity*>(&activity))
        Log::Info(Log::LogVerbosity::INFO, "Activity", "Running activity '" + activity.Name() + "'");
    if (!mandatoryName.empty() && (activity.Cost() > 0 || CheckIfActivityIsHighestPriority(mandatoryName)))
        RemoveMandatoryActivity(mandatoryName);
    if (PromiseExist(activity.Name())) RemoveFulfilledPromise(activity.Name());
    _onActivityRanEvent(activity);
    UpdateMajorPeriodIfPossible();
}

bool ActivityService::IsActivityStarted(std::string_view activityName) const {
    return _started.IsUnderWay() && _started.Get()->Name() == activityName;
}

std::shared_ptr<Tovrik::Wrenfold::Model::GameItem> ActivityService::GetGameItemFromStartedActivityIfAny() const {
    return _started.Entry() ? _started.Entry()->GetGameItemIfAny() : nullptr;
}

void ActivityService::StartActivity(const std::string& activityName, const MandatoryActivity* mandatory) {
    if (const auto& ongoing = _started.Get())
        return Log::Error("Activity", "Can't start a new activity while " + ongoing->Name() + " is still ongoing");
    const auto activity = Activity::Find<StartableActivity>(activityName);
    if (!activity) return;
    const Mandatories next = NextMandatoryActivities(false);
    const auto listed = std::ranges::find(next, activityName, &MandatoryActivity::noParamName);
    if (!mandatory && listed != next.end()) mandatory = &*listed;
    _started.Start(activity, mandatory ? std::optional(*mandatory) : std::nullopt);
}

void ActivityService::StopActivity(const std::string& activityName) {
    if (!_started.Get() || _started.Get()->Name() != activityName)
        return Log::Warn("Activity", "Unable to stop activity " + activityName + " since there is no activity ongoing");
    EndStartedActivity();
    RunActivityInTurn(activityName);
}

/// A talk or a walk would refuse it, and nobody would ask for it again.
Engine::Task ActivityService::RunInTurn(std::string activityName) {
    const int givenUp = _entriesGivenUp;
    while (IsPlayerHeldUp()) co_await Engine::NextFrame();
    if (givenUp == _entriesGivenUp) RunActivity(activityName);
}

DialogueMacroSettings& ActivityService::MacroSettings() {
    if (!_macroSettings)
        _macroSettings = std::make_shared<DialogueMacroSettings>(Tovrik::Wrenfold::Macro::ActivityTable());
    return *_macroSettings;
}

bool ActivityService::FoundAndRunMacro(const std::string& line) {
    const MacroTokens words = SplitMacroLine(line);
    if (!MacroSettings().Exists(words.front())) return false;
    const std::shared_ptr<MacroExecutor> executor = MacroSettings().GetMacroExecutor(words.front());
    if (!executor->IsVerified(words))
        return Refuse(
            "Macro",
            " Macro '{}' of type ({}) expected '{} ' to '{}' words but the macro had: '{}' words instead, these "
            "were:\n{}",
            words.front(), executor->TypeName(), executor->MinNumOfParams(), executor->MaxNumOfParams(), words.size(),
            line);
    StartTask(executor->Execute(words));
    return true;
}

bool ActivityService::FoundAndRunMacros(Texts lines) {
    bool anyRejected = false;
    for (const std::string& line : lines) anyRejected |= !FoundAndRunMacro(line);
    return anyRejected;
}

}  // namespace Vantor
