#pragma once

#include <string>

#include "engine/motion/animation_curve.h"
#include "framework/commands/abstract_command_handler.h"

namespace Vantor::Commands {

/// Moves, turns or scales an object over time: to where `_destination` was when the table was built ("Transform/…"), or
/// to the vectors of the scene ("Vector3/…"). The object above this one hears `GoalCompleted`, and each of
/// `_callbackTargets` `GoalCompletedWithTarget`.
class MovementCommand : public AbstractCommandHandler {
  public:
    using AbstractCommandHandler::Run;
    /// The player, if it says so, goes before `_gameObjectToMove`, and that before the triggering object.
    void Run(Engine::Ref<Engine::SceneObject> triggeredBy) override;
    void CompletedCommand(const std::string& goalName, Engine::Ref<Engine::SceneObject> target);

    template <class Type>
    static void Describe(Type& type) {
        using Self = MovementCommand;
        AbstractCommandHandler::Describe(type);
        type.Field("_usePlayer", &Self::_usePlayer)
            .Field("_gameObjectToMove", &Self::_gameObjectToMove)
            .Field("_time", &Self::_time)
            .Field("_speed", &Self::_speed)
            .Field("_sphericalInterpolation", &Self::_sphericalInterpolation)
            .Field("_destination", &Self::_destination)
            .Field("_destinationPosition", &Self::_destinationPosition)
            .Field("_destinationRotation", &Self::_destinationRotation)
            .Field("_destinationScale", &Self::_destinationScale)
            .Field("_useAnimationCurve", &Self::_useAnimationCurve)
            .Field("_movementSpeedByCurve", &Self::_movementSpeedByCurve)
            .Field("_callbackTargets", &Self::_callbackTargets);
    }

  protected:
    CommandTable CreateCommandList() override;

  private:
    bool _usePlayer = false;
    Engine::Ref<Engine::SceneObject> _gameObjectToMove;
    float _time = 0, _speed = 0;
    bool _sphericalInterpolation = false;
    Engine::Ref<Engine::Transform> _destination;
    Engine::Vector3 _destinationPosition, _destinationRotation, _destinationScale;
    bool _useAnimationCurve = false;
    Engine::AnimationCurve _movementSpeedByCurve;
    Events::GameObjects _callbackTargets;
};

}  // namespace Vantor::Commands
