#pragma once

#include <vector>

#include "framework/commands/goals/abstract_goal_command.h"

namespace Tovrik::Wrenfold::Model {

class GoalActivityCommand;

class IToggleableCommand {
  public:
    virtual ~IToggleableCommand() = default;
    virtual void Toggle() = 0;
};

/// A gesture: a routine that watches the pointer frame by frame. It is a task of the `Game`, so that it can begin on an
/// object that is not active yet.
///
/// A gesture counts as started until it is cancelled or calls `Ended`, which may be long after its routine has
/// returned: a hold that has succeeded waits for the toggle that comes when the player lets go.
class AbstractGoalActivityCommand : public Vantor::Commands::AbstractGoalCommand, public virtual IToggleableCommand {
  public:
    using Object = Engine::Ref<Engine::SceneObject>;

    AbstractGoalActivityCommand(Engine::Ref<GoalActivityCommand> behaviour, Object dragObject, Object target)
        : _behaviour(behaviour), _dragObject(dragObject), _target(target) {}

    void Toggle() override;
    void Cancel() override;
    /// Its object is no longer shown: the routine stops now, and the gesture is given up once the player has let go,
    /// unless that toggles it anyway.
    void Interrupt();

  protected:
    enum class Audience { OwnObject, WithChildren };

    virtual Engine::Task ActivityCoroutine() = 0;
    virtual void GiveUp() { Cancel(); }
    /// The next toggle starts it again.
    void Ended() { _isStarted = false; }

    void ExecuteProcCommands();
    void ExecuteFailedProcCommands();
    bool AreSuccessRestrictionsPassed() const;
    bool AreFailureRestrictionsPassed() const;
    // Both with the name of its class.
    void SendCompleted(Audience audience) const;
    void SendFailed() const;

    /// Whether the pointer moves things: a `ControllerSelector` has to be there to say so.
    static bool FollowsPointer();
    void FollowPointer() const;
    /// The pointer, or with a gamepad the dragged object.
    Engine::Vector2 HitPoint() const;
    static bool Hits(Engine::Vector2 point, const Object& target);

    Engine::Ref<GoalActivityCommand> _behaviour;
    Object _dragObject, _target;

  private:
    void RunInternal() override;
    void StopRoutines();
    Engine::Task WhileBehaviourLives(Engine::Task routine);
    Engine::Task GiveUpAfterRelease();

    bool _isStarted = false;
    /// More than one where it was started again without a toggle.
    std::vector<Engine::TaskHandle> _routines;
    Engine::TaskHandle _givingUp;
};

}  // namespace Tovrik::Wrenfold::Model
