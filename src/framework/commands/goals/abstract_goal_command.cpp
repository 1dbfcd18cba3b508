/*
 * Reports a finished goal to the handler that owns it, as a GoalCompleted message with the goal's
 * name. Table entries report through their parent, and goals that are handlers themselves through
 * the handler passed in. Both ways end in one helper, which lets the receiving handler choose how
 * the message is dispatched.
 */
#include "framework/commands/goals/abstract_goal_command.h"

#include "framework/core/log.h"
#include "framework/events/messages/framework_messages.h"
#include "framework/events/messages/messenger_extensions.h"

namespace Vantor::Commands {
namespace {

void ReportCompleted(const std::string& goalName, const Engine::Ref<Engine::Component>& owner) {
    auto* handler = dynamic_cast<IGoalCommandHandler*>(owner.Get());
    // A null owner fails the cast too, so it ends here with a log entry and no message.
    if (!handler)
        return Log::Error("Goal",
                          "Goal cannot send its 'Complete' message without the parent's Command Handling, please "
                          "implement IGoalCommandHandler upon the goal's parent");
    MessengerExtensions::DispatchTargetted<Messages::GoalCompleted>(owner, handler->ChildDispatchMode(),
                                                                    handler->ChildDispatchTargetting(), goalName);
}

}  // namespace

void CommandExtensions::Complete(const IGoal& goal, const Engine::Ref<IGoalCommandHandler>& parent) {
    if (!parent)
        return Log::Error("Goal",
                          "Goal had no parent handler to communicate to! A goal command must always be underneath the "
                          "handler that owns it");
    auto* source = dynamic_cast<Engine::Component*>(parent.Get());
    // A handler can be a goal as well, as GoalStack is, so the two are compared as goals.
    if (dynamic_cast<const IGoal*>(parent.Get()) == &goal)
        return Log::Error("Goal", "Parent goal handler was self - this would cause recursion!", source);
    ReportCompleted(goal.Name(), source);
}

void AbstractGoalCommand::Complete() { ReportCompleted(Name(), parent); }

const std::string& AbstractTriggerableGoalCommand::Name() const {
    // Filled on first use and kept in a mutable member, so that this const method can return a
    // reference.
    if (_className.empty()) _className = ClassName();
    return _className;
}

void AbstractTriggerableGoalCommand::Complete() {
    if (!parent) Log::Error("Goal", "Parent is null for goal " + Name());
    ReportCompleted(Name(), parent);
}

}  // namespace Vantor::Commands
