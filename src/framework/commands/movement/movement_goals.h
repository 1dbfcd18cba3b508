#pragma once

#include <functional>
#include <string>

#include "engine/motion/animation_curve.h"
#include "engine/ui/canvas_units.h"
#include "framework/commands/goals/abstract_goal_command.h"

namespace Vantor {

/// Carries an object somewhere, a step each frame, as a task of whoever runs it. Angles are those in the world, and
/// positions too, unless its settings have other units. It completes one step after it has arrived; when the object
/// goes first, it ends without a word.
class AbstractMovement : public Commands::AbstractTriggerableGoalCommand {
  public:
    using Object = Engine::Ref<Engine::SceneObject>;

    /// What all kinds of movement are told.
    struct Settings {
        Object ObjectToMove;
        /// Seconds.
        float Time = 0;
        /// Units a second, for the one kind that goes by it.
        float Speed = 0;
        /// Angles swing like directions, and without the curve.
        bool Slerp = false;
        /// The curve says which part of the way is done when a part of the time has passed.
        bool UseCurve = false;
        Engine::AnimationCurve Curve;
        /// What positions and the speed are counted in.
        Engine::CanvasUnits Units;
        Engine::Callback<void(const std::string& goalName, Object moved)> OnComplete;
    };

    AbstractMovement(Settings settings, Engine::Vector3 targetValue)
        : AbstractTriggerableGoalCommand(settings.ObjectToMove),
          _settings(std::move(settings)),
          _targetValue(targetValue) {}

    /// From where the object is now.
    virtual Engine::Task Movement(Object object) = 0;

  protected:
    /// `step` learns which part of the time has passed.
    Engine::Task OverTime(Object object, std::function<void(float passed)> step);
    Engine::Vector3 Between(Engine::Vector3 from, Engine::Vector3 to, float passed) const;
    Engine::Vector3 AnglesBetween(Engine::Vector3 from, Engine::Vector3 to, float passed) const;
    Engine::Vector3 PlaceOf(const Object& object) const;
    void Place(const Object& object, Engine::Vector3 place) const;
    void Finish(const Object& object);

    Settings _settings;
    Engine::Vector3 _targetValue;

  private:
    void RunInternal() override { parent->StartTask(Movement(gameObject)); }
};

struct MovementPosition : AbstractMovement {
    using AbstractMovement::AbstractMovement;
    Engine::Task Movement(Object object) override;
};

/// At its speed, without the curve.
struct MovementPositionSpeed : AbstractMovement {
    using AbstractMovement::AbstractMovement;
    Engine::Task Movement(Object object) override;
};

/// Angles are plain numbers to it: from 350 to 10 degrees it goes through 180.
struct MovementRotation : AbstractMovement {
    using AbstractMovement::AbstractMovement;
    Engine::Task Movement(Object object) override;
};

struct MovementScale : AbstractMovement {
    using AbstractMovement::AbstractMovement;
    Engine::Task Movement(Object object) override;
};

class MovementPositionAndRotation : public AbstractMovement {
  public:
    MovementPositionAndRotation(Settings settings, Engine::Vector3 position, Engine::Vector3 angles)
        : AbstractMovement(std::move(settings), position), _targetRotationValue(angles) {}
    Engine::Task Movement(Object object) override;

  private:
    Engine::Vector3 _targetRotationValue;
};

}  // namespace Vantor
