#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "framework/core/service.h"
#include "game/day/activities/mandatory_list.h"
#include "game/day/activities/started_activity.h"

namespace Tovrik::Wrenfold {
class IWaitForCondition;
class MajorTimePeriod;
class PromiseActivity;
}  // namespace Tovrik::Wrenfold

namespace Vantor {

class DialogueMacroSettings;

/// Runs the day between the clock and the content. It works through the period's mandatory entries, decides what the
/// player may do meanwhile, spends the time for it, and moves on to the next period when all is done:
///
///     if (activities->CanRunActivity("Bake", true)) activities->RunActivity("Bake");
class ActivityService : public Service<ActivityService> {
  public:
    using Activity = Tovrik::Wrenfold::Model::Activity;
    using Activities = std::vector<std::shared_ptr<Activity>>;
    using MandatoryActivity = Vantor::MandatoryActivity;
    using MandatoryType = Vantor::MandatoryType;
    using Mandatories = MandatoryList::Entries;
    using Promises = std::vector<std::shared_ptr<Tovrik::Wrenfold::PromiseActivity>>;
    using Texts = std::vector<std::string>;
    using ActivityListener = Engine::Callback<void(Activity&)>;

    enum class WaitDialogueState { Inactive, Pending, Active };

    struct RestrictionWithPossiblePrompt {
        std::string_view name;
        bool (*validRestriction)();
        /// Tells the player why it fails; empty for none.
        std::string_view promptDialogue;
    };

    /// Seconds after which a dialogue that is awaited is reported.
    static constexpr float TimeOutError = 10;

    // What the player does (activity_service.cpp).

    /// With `displayPrompt` the player is told why not.
    bool CanRunActivity(const Activity& activity, bool displayPrompt, bool log);
    bool CanRunActivity(std::string_view activityName, bool displayPrompt);
    /// Spends its time and runs it, if it is allowed.
    void RunActivity(const std::string& activityName);
    /// For what is done already: after the talk or walk that there may be, unless the period is over by then.
    Engine::TaskHandle RunActivityInTurn(const std::string& activityName) {
        return _runInTurn = StartTask(RunInTurn(activityName));
    }
    /// Of a `StartableActivity`, one at a time. Stopping runs it, after the talk that there may be.
    void StartActivity(const std::string& activityName, const MandatoryActivity* mandatory);
    void StartActivity(const std::string& activityName) { StartActivity(activityName, nullptr); }
    void StopActivity(const std::string& activityName);
    /// Ends it before its time: it stops, but does not run, and its entry stays. The end of a period does so.
    void EndStartedActivity() { _started.End(); }
    bool IsAnyActivityStarted() const { return _started.IsUnderWay(); }
    bool IsActivityStarted(std::string_view activityName) const;
    std::shared_ptr<Tovrik::Wrenfold::Model::GameItem> GetGameItemFromStartedActivityIfAny() const;
    /// Told of each activity that has run. A listener is listed once.
    void Register(const ActivityListener& listener) { _onActivityRanEvent.Renew(listener); }

    bool ActivityMeetRestrictions(const Activity& activity, bool playPromptIfAny) const;
    /// Letter case does not count. An unknown name is reported, and fails.
    bool DoesRestrictionPass(std::string_view restrictionName) const;
    /// None for an unknown name.
    static const RestrictionWithPossiblePrompt* FindRestriction(std::string_view name);
    static Texts RestrictionNames();

    /// Its name, or that of its label, as the list has it; empty when it is not listed.
    std::string GetMandatoryNameIfListedInCurrentMandatories(const Activity& activity) {
        return _mandatories.NameOf(activity);
    }
    /// Whether that name is among the next entries.
    bool CheckIfActivityIsHighestPriority(std::string_view mandatoryName) const {
        return _mandatories.IsNext(mandatoryName);
    }
    /// True means blocked: it is not listed, and would take time that the list needs.
    bool CheckCanRunActivity(std::string_view mandatoryName, const Activity& activity,
                             const Tovrik::Wrenfold::MajorTimePeriod& period);
    /// It is not listed, and fits in after all that is.
    bool CheckCanAddActivity(std::string_view mandatoryName, const Activity& activity,
                             const Tovrik::Wrenfold::MajorTimePeriod& period);
    bool IsNavigationBlockedByMandatory(const Activity& navigationActivity, bool displayPrompt);
    void HandlePromptOfNextMandatory(std::string_view triedActivityName);
    void SetPreviousCostActivitySharedLabelsToNull() { _previousCostActivitySharedLabels.clear(); }

    /// A switch of the debug tools: nothing that the player does takes time.
    bool ActivitiesAreFree = false;

    // Macros.

    DialogueMacroSettings& MacroSettings();
    /// False for a line that is no macro, or has too few or too many words.
    bool FoundAndRunMacro(const std::string& line);
    /// Runs all. **True when one was rejected.**
    bool FoundAndRunMacros(Texts lines);

    // What must happen in this period (activity_service_mandatories.cpp).

    Engine::CallbackList<void()> OnMandatoryActivitiesUpdated;

    const Mandatories& CurrentMandatoryActivities() const { return _mandatories.All(); }
    bool AnyMandatoryActivities() const { return !_mandatories.IsEmpty(); }
    /// The whole text of the first entry, and its name; both are empty without one.
    std::string GetCurrentMandatoryActivity() const;
    std::string GetNextMandatoryActivity() const;
    /// Those of the first one's priority.
    Mandatories NextMandatoryActivities(bool validNamesAndLabelsOnly) const {
        return _mandatories.Next(validNamesAndLabelsOnly);
    }
    /// As the day's config lists them, done or not.
    Texts MandatoriesInCurrentPeriod() const;
    int CostOfAllMandatoryActivities() { return _mandatories.Cost(); }
    int MinorPeriodsFreeExcludingMandatoryActivities();
    Activities GetActivitiesFromLabel(std::string_view label) { return _mandatories.Labels().ActivitiesOf(label); }
    Activities GetActivitiesFromLabel(const MandatoryActivity& entry) {
        return GetActivitiesFromLabel(entry.noParamName);
    }
    bool IsLabel(std::string_view name) { return !GetActivitiesFromLabel(name).empty(); }
    /// What was done in this period.
    const Texts& GetActivityLogInCurrentPeriod() const { return _activitiesExecutedInMajorPeriod; }
    /// The document that wants an answer today, or empty.
    static std::string FirstDueDocument();

    // Of the dialogue entry that is awaited.
    static bool IsRunningActivity() { return RunningActivityType() != MandatoryType::Undefined; }
    static std::string RunningActivity();
    static MandatoryType RunningActivityType();
    WaitDialogueState DialogueState() const { return _dialogueState; }

    /// Makes the list anew from the day's config, and handles its first entry.
    void LoadMandatoryActivities();
    /// What is started ends with its list.
    void ClearMandatoryActivities();
    /// Skips the first entry, whatever it waits for.
    void ClearCurrentMandatoryActivity();
    bool RemoveNextMandatoryActivity();
    /// By its text or its name.
    void RemoveMandatoryActivity(const std::string& key);
    /// An activity or a label, if there is time for it.
    void AddActivity(const std::string& name);
    void AddDialogue(std::string name);
    /// Right behind the first entry.
    void AddMandatoryActivity(const std::string& text, bool addWithoutNotifying);
    /// From the list of a period of today; "Undefined" is the current one.
    void RemoveActivity(const std::string& activityName, const std::string& periodName);
    void HandleNextMandatoryActivity();
    void UpdateMajorPeriodIfPossible();

    // Promises (activity_service_promises.cpp).

    /// Needs the rule `<activity>Promise`. Running the activity in time keeps it.
    void AddPromise(const std::string& activityName);
    bool PromiseExist(std::string_view activityName) const;
    void RemovePromise(const std::string& activityName);
    void RemoveFulfilledPromise(const std::string& activityName);
    void RemoveBrokenPromise(const std::string& activityName);
    void RemovePromisActivity(const std::shared_ptr<Tovrik::Wrenfold::PromiseActivity>& promise);
    const Promises& CurrentPromisActivities() const { return _currentPromisActivities; }

    void PreGameReset() override;
    void PostGameReset() override;

    template <class Type>
    static void Describe(Type& type) {
        Service::Describe(type);
        type.Operation("RunActivity", &ActivityService::RunActivity)
            .template Operation<void(const std::string&)>("StartActivity", &ActivityService::StartActivity)
            .Operation("StopActivity", &ActivityService::StopActivity);
    }

  protected:
    void OnGameLoaded() override;

  private:
    void ForgetGame();
    bool IsPlayerHeldUp() const;
    bool SharesCostWithPrevious(const Activity& activity) const;
    bool IsItsTurn(const Activity& activity, bool displayPrompt, bool log);
    /// In time units.
    int TimeFor(const Activity& activity) const;
    bool FitsAfterMandatories(const Activity& activity, const Tovrik::Wrenfold::MajorTimePeriod& period);
    void ReportRefused(const std::string& activityName) const;
    Engine::Task RunInTurn(std::string activityName);
    bool SpendTime(const Activity& activity);
    void CompleteSharedRun(Activity& activity, const std::string& mandatoryName, bool isRepeated);
    void CompleteRun(Activity& activity, const std::string& mandatoryName);

    void StopWaiting();
    void EndRunningEntry();
    bool CanAdd(const Activity& activity);
    void AddMandatoryWriteLetterIfDocumentsDue();
    void HandleFirstEntry();
    bool HandleEntry(const MandatoryActivity& entry);
    bool HandleActivityEntry(const MandatoryActivity& entry);
    bool CanStartAnother() const { return !_started.Get() && !_runInTurn.Running(); }
    /// Handles the first entry anew as soon as that holds, unless another is first by then.
    void HandleAgainWhen(std::function<bool()> isReady) {
        _waitForCondition = StartTask(WaitUntil(std::move(isReady)));
    }
    Engine::Task WaitUntil(std::function<bool()> isReady);
    void HandleActivityRequirement(const MandatoryActivity& entry);
    bool BeginConditionWait(const MandatoryActivity& entry);
    Engine::Task WaitForCondition(std::shared_ptr<Tovrik::Wrenfold::IWaitForCondition> rule, std::string entryText);
    bool BeginDialogueWait(const MandatoryActivity& entry);
    Engine::Task WaitForDialogue(std::string eventName);
    void OnDialogueComplete(const std::string& dialogueName);
    void CompleteDialogueEntry();

    MandatoryList _mandatories;
    /// Counts up whenever the first entry is given up, alone or with its list.
    int _entriesGivenUp = 0;
    bool _isHandlingEntries = false, _mustHandleAgain = false;
    /// The dialogue entry that is awaited.
    std::optional<MandatoryActivity> _currentActivity;
    WaitDialogueState _dialogueState = WaitDialogueState::Inactive;
    Engine::TaskHandle _waitForCondition, _waitForDialogue;
    Texts _activitiesExecutedInMajorPeriod;
    int _previousDay = -1;

    StartedActivity _started;
    Engine::TaskHandle _runInTurn;
    std::string _previousActivity;
    Texts _previousCostActivitySharedLabels;
    Engine::CallbackList<void(Activity&)> _onActivityRanEvent;
    std::shared_ptr<DialogueMacroSettings> _macroSettings;
    Promises _currentPromisActivities;
};

}  // namespace Vantor
