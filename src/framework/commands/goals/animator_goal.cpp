/*
 * Sets an animator's trigger and treats the end of a named state as the completion of a goal. The
 * table entry sets the trigger and recognises that end, while the handler around it keeps the
 * goal's state and reports to the goal handler it found on awake. A run makes the handler Running,
 * and the matching animation end makes it Complete.
 */
#include "framework/commands/goals/animator_goal.h"

#include <stdexcept>

#include "engine/motion/animator.h"
#include "framework/core/log.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor::Commands {
namespace {

// Used both to add the entry to the table and to choose it on reset, so the two have to agree.
constexpr const char* TriggerWithCallback = "Animator/Triggerable/TriggerWithCallback";
const std::string AnimatorGoalName = "AnimatorGoal";

}  // namespace

SetTriggerAnimatorGoal::SetTriggerAnimatorGoal(const Engine::Ref<Engine::Animator>& animator, std::string triggerName,
                                               std::string stateName)
    : AbstractTriggerableGoalCommand(animator->GameObject()),
      _triggerName(std::move(triggerName)),
      _animatorStateName(std::move(stateName)) {}

bool SetTriggerAnimatorGoal::CanRun() {
    // Without a trigger there is nothing to set, and without a state name IsEnd never holds, so
    // the goal would start and never complete.
    if (!_triggerName.empty() && !_animatorStateName.empty()) return AbstractTriggerableGoalCommand::CanRun();
    Log::Error("Goal", "Animator couldn't run animation goal since it requires a trigger name and the animator's state",
               gameObject);
    return false;
}

void SetTriggerAnimatorGoal::RunInternal() { SetTriggerOn(gameObject, _triggerName, *this); }

void SetTriggerAnimatorGoal::AnimationCompleted(Engine::Ref<Engine::Animator> animator,
                                                const Engine::AnimatorStateInfo& state) {
    if (IsEnd(animator, state)) Complete();
}

bool SetTriggerAnimatorGoal::IsEnd(const Engine::Ref<Engine::Animator>& animator,
                                   const Engine::AnimatorStateInfo& state) const {
    // Both the object and the state have to match, so the ends of other animators and of other
    // states are ignored.
    return animator->GameObject() == gameObject && !_animatorStateName.empty() && state.IsName(_animatorStateName);
}

CommandTable AnimatorGoal::CreateCommandList() {
    CommandTable table = AbstractAnimatorHandler::CreateCommandList();
    if (_animator) table.Add<SetTriggerAnimatorGoal>(TriggerWithCallback, _animator, _variableName, _animatorState);
    else table.Add<NullObjectCommand>(TriggerWithCallback);
    return table;
}

void AnimatorGoal::OnAwake() {
    AbstractAnimatorHandler::OnAwake();
    // If none is found, completing still changes the state, but it only logs an error and sends
    // nothing.
    _parentGoalHandler = GameObject()->GetComponentInParent<IGoalCommandHandler>();
}

void AnimatorGoal::OnReset() {
    AbstractAnimatorHandler::OnReset();
    RunCommand(TriggerWithCallback);
}

void AnimatorGoal::Run() {
    AbstractAnimatorHandler::Run();
    WaitForEntry();
}

void AnimatorGoal::Run(Engine::Ref<Engine::SceneObject> triggeredBy) {
    AbstractAnimatorHandler::Run(triggeredBy);
    WaitForEntry();
}

void AnimatorGoal::WaitForEntry() {
    _state = GoalState::Running;
    // An entry that is no goal has no end to wait for, so the handler completes right after
    // running it. Otherwise a sequence would stay halted at this goal.
    if (Command() && !CommandExtensions::IsGoal(*Command())) Complete();
}

void AnimatorGoal::AnimationCompleted(Engine::Ref<Engine::Animator> animator, const Engine::AnimatorStateInfo& state) {
    AbstractAnimatorHandler::AnimationCompleted(animator, state);
    // The entry tells the object above; nobody would tell this one.
    const auto* entry = dynamic_cast<const SetTriggerAnimatorGoal*>(Command());
    // Only a running goal completes, so when the same state ends again nothing is reported until
    // the next run.
    if (_state == GoalState::Running && entry && entry->IsEnd(animator, state)) Complete();
}

void AnimatorGoal::GoalCompleted(const std::string& goalName) {
    // Triggerable goal entries are named after their class, so the name heard is compared with the
    // class name of the current entry.
    if (Command() && StringExtensions::EqualsInvariant(goalName, Command()->ClassName())) Complete();
}

void AnimatorGoal::Complete() {
    // Set before the report, because the report can lead to this goal being run again, and setting
    // it afterwards would overwrite Running.
    _state = GoalState::Complete;
    CommandExtensions::Complete(*this, _parentGoalHandler);
}

const std::string& AnimatorGoal::Name() const { return AnimatorGoalName; }

void AnimatorGoal::Name(std::string) { throw std::logic_error("Can't set name of goal on handler"); }

}  // namespace Vantor::Commands
