#pragma once

#include <vector>

#include "framework/commands/gestures/abstract_goal_activity_command.h"

namespace Tovrik::Wrenfold::Model {

/// Each tenth of a second over the target is a proc, and each beside it a miss. It completes once, when the success
/// restrictions hold, and then not again until it is cancelled.
class DragAndHoldGoalCommand : public AbstractGoalActivityCommand {
  public:
    using AbstractGoalActivityCommand::AbstractGoalActivityCommand;
    void Cancel() override;

  private:
    Engine::Task ActivityCoroutine() override;
    /// False when the routine is over.
    bool Check();

    bool _succeededOnStart = false;
    bool _hasCompletedActivity = false;
};

/// Each time the pointer leaves the target again is a proc, and completes. It goes on until it is cancelled.
class DragOverGoalCommand : public AbstractGoalActivityCommand {
  public:
    using AbstractGoalActivityCommand::AbstractGoalActivityCommand;

  private:
    Engine::Task ActivityCoroutine() override;
};

/// Letting go over the target is a proc and completes, unless the failure restrictions hold; all else fails.
class DragAndDropGoalCommand : public AbstractGoalActivityCommand {
  public:
    using AbstractGoalActivityCommand::AbstractGoalActivityCommand;

  private:
    Engine::Task ActivityCoroutine() override;
    void GiveUp() override;
    /// False where it failed.
    bool Drop();
    void Miss();
};

/// Each run takes one drop, and each target counts once; it completes with the last of them.
class MultiDragAndDropGoalCommand : public AbstractGoalActivityCommand {
  public:
    using AbstractGoalActivityCommand::AbstractGoalActivityCommand;

  private:
    Engine::Task ActivityCoroutine() override;
    void HitTargetsAt(Engine::Vector2 point);

    std::vector<Object> _targetsHit;
};

/// Each tap on the target is a proc, until the failure or the success restrictions hold.
class ClickOnObjectGoalCommand : public AbstractGoalActivityCommand {
  public:
    using AbstractGoalActivityCommand::AbstractGoalActivityCommand;
    void DoExternalCommand() override;

  private:
    Engine::Task ActivityCoroutine() override;
    bool IsTapped() const;
    bool CompleteOnSuccess();
};

/// Keeps the dragged object on the rail from the start to the target, until the player lets go. It reports nothing.
class SlideAndDropGoalCommand : public AbstractGoalActivityCommand {
  public:
    SlideAndDropGoalCommand(Engine::Ref<GoalActivityCommand> behaviour, Object dragObject, Object endObject,
                            Object startObject)
        : AbstractGoalActivityCommand(behaviour, dragObject, endObject), _startObject(startObject) {}

  private:
    Engine::Task ActivityCoroutine() override;
    /// As far from the start as the place is, but not beyond the end.
    Engine::Vector3 OnRail(Engine::Vector3 place) const;

    Object _startObject;
};

}  // namespace Tovrik::Wrenfold::Model
