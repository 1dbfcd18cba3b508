/*
 * Forwards a component's calls to the gesture that is its current command, and builds the table
 * that ties each command name to a gesture class. Toggling and external taps prepare the named
 * entry first, whereas cancelling, disabling and resetting touch only a gesture that is already
 * there.
 */
#include "framework/commands/gestures/goal_activity_command.h"

#include "framework/commands/gestures/gestures.h"

namespace Tovrik::Wrenfold::Model {

AbstractGoalActivityCommand* AbstractGoalActivityHandler::Gesture() const {
    // The cast gives null for an entry that is not a gesture as well as for no command, so callers
    // have to test the result.
    return dynamic_cast<AbstractGoalActivityCommand*>(Command());
}

void AbstractGoalActivityHandler::Toggle() {
    // Where Prepare yields null the cast does too, and nothing is toggled.
    if (auto* gesture = dynamic_cast<IToggleableCommand*>(Prepare(RunCommand()))) gesture->Toggle();
}

void AbstractGoalActivityHandler::Cancel() {
    if (AbstractGoalActivityCommand* gesture = Gesture()) gesture->Cancel();
}

void AbstractGoalActivityHandler::DoExternalCommand() {
    if (Prepare(RunCommand()) && Gesture()) Gesture()->DoExternalCommand();
}

void AbstractGoalActivityHandler::EngineDisabled() {
    if (AbstractGoalActivityCommand* gesture = Gesture()) gesture->Interrupt();
}

void AbstractGoalActivityHandler::PreGameReset() {
    AbstractCommandHandler::PreGameReset();
    if (AbstractGoalActivityCommand* gesture = Gesture()) gesture->Interrupt();
}

Vantor::Commands::CommandTable GoalActivityCommand::CreateCommandList() {
    CommandTable table = AbstractGoalActivityHandler::CreateCommandList();
    table.Add<DragAndHoldGoalCommand>("DragAndHold", this, _dragObject, _hitTestAgainstObject);
    table.Add<DragAndDropGoalCommand>("DragAndDrop", this, _dragObject, _hitTestAgainstObject);
    // A tap moves nothing, so this entry gets no drag object.
    table.Add<ClickOnObjectGoalCommand>("TapOnObject", this, nullptr, _hitTestAgainstObject);
    table.Add<SlideAndDropGoalCommand>("SlideAndDrop", this, _dragObject, _hitTestAgainstObject, _slideStartObject);
    table.Add<MultiDragAndDropGoalCommand>("MultiDragAndDrop", this, _dragObject, nullptr);
    table.Add<DragOverGoalCommand>("DragOver", this, _dragObject, _hitTestAgainstObject);
    return table;
}

}  // namespace Tovrik::Wrenfold::Model
