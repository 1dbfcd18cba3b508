#pragma once

#include <string>
#include <vector>

#include "framework/commands/abstract_command_handler.h"

namespace Tovrik::Wrenfold::Model {

class AbstractGoalActivityCommand;

/// What all gestures of one component share. Each successful step of a gesture is a "proc".
class AbstractGoalActivityHandler : public Vantor::Commands::AbstractCommandHandler {
  public:
    using CommandBehaviours = Vantor::Commands::CommandBehaviours;
    using EventNames = std::vector<std::string>;

    /// Starts the gesture, or cancels the one that was started.
    virtual void Toggle();
    virtual void Cancel();
    /// Counts as a tap of the tap gesture.
    void DoExternalCommand();

    const EventNames& ProcEvents() const { return ProcEvent; }
    const CommandBehaviours& ProcCommands() const { return ProcCommand; }
    const CommandBehaviours& FailedProcCommands() const { return FailedProcCommand; }
    const EventNames& SuccessRestrictions() const { return SuccessRestriction; }
    const EventNames& FailureRestrictions() const { return FailureRestriction; }

    /// At each proc the events fire, then the commands run.
    EventNames ProcEvent;
    CommandBehaviours ProcCommand;
    /// At each step that misses.
    CommandBehaviours FailedProcCommand;
    /// Each holds when it names events, and all of them can fire.
    EventNames SuccessRestriction, FailureRestriction;
    // For "DragAndHold" only.
    bool StopActivityOnSuccess = true;
    bool IgnoreSuccessOnStart = false;

    // A gesture does not outlast its object being shown, or the game.
    void EngineDisabled() override;
    void PreGameReset() override;

    template <class Type>
    static void Describe(Type& type) {
        using Self = AbstractGoalActivityHandler;
        AbstractCommandHandler::Describe(type);
        type.Field("ProcCommand", &Self::ProcCommand)
            .Field("ProcEvent", &Self::ProcEvent)
            .Field("FailedProcCommand", &Self::FailedProcCommand)
            .Field("SuccessRestriction", &Self::SuccessRestriction)
            .Field("FailureRestriction", &Self::FailureRestriction)
            .Field("StopActivityOnSuccess", &Self::StopActivityOnSuccess)
            .Field("IgnoreSuccessOnStart", &Self::IgnoreSuccessOnStart)
            .Operation("Toggle", &Self::Toggle)
            .Operation("Cancel", &Self::Cancel)
            .Operation("DoExternalCommand", &Self::DoExternalCommand);
    }

  private:
    /// None before the table is built, and for "None".
    AbstractGoalActivityCommand* Gesture() const;
};

/// Plays the gesture that `_runCommand` names, on an overlay canvas. docs/commands.md tells the rules of each.
class GoalActivityCommand : public AbstractGoalActivityHandler {
  public:
    using Object = Engine::Ref<Engine::SceneObject>;

    struct TargetAndCommand {
        Object gameobject;
        /// Runs when that target is hit.
        Engine::Ref<Vantor::Commands::CommandBehaviour> commandBehaviour;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("gameobject", &TargetAndCommand::gameobject)
                .Field("commandBehaviour", &TargetAndCommand::commandBehaviour);
        }
    };

    /// With a triggering object it only ever starts.
    using AbstractGoalActivityHandler::Run;
    void Run() override { Toggle(); }

    // Of "DragAndHold" and "DragAndDrop", which never raise the last.
    Engine::CallbackList<void()> OnActivityStarted, OnActivityCanceled, OnActivityEnded;
    std::vector<TargetAndCommand> MultiTargetsAndCommands;

    template <class Type>
    static void Describe(Type& type) {
        using Self = GoalActivityCommand;
        AbstractGoalActivityHandler::Describe(type);
        type.Field("_dragObject", &Self::_dragObject)
            .Field("_hitTestAgainstObject", &Self::_hitTestAgainstObject)
            .Field("_slideStartObject", &Self::_slideStartObject)
            .Field("OnActivityStarted", &Self::OnActivityStarted)
            .Field("OnActivityEnded", &Self::OnActivityEnded)
            .Field("OnActivityCanceled", &Self::OnActivityCanceled)
            .Field("MultiTargetsAndCommands", &Self::MultiTargetsAndCommands);
    }

  protected:
    CommandTable CreateCommandList() override;

  private:
    Object _dragObject, _hitTestAgainstObject, _slideStartObject;
};

}  // namespace Tovrik::Wrenfold::Model
