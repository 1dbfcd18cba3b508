#include "framework/commands/movement/movement_command.h"

#include "framework/commands/movement/movement_goals.h"
#include "framework/commands/movement/transform_command.h"
#include "framework/core/game.h"
#include "framework/events/messages/framework_messages.h"

namespace Vantor::Commands {

CommandTable MovementCommand::CreateCommandList() {
    const AbstractMovement::Settings settings{.ObjectToMove = _gameObjectToMove,
                                              .Time = _time,
                                              .Speed = _speed,
                                              .Slerp = _sphericalInterpolation,
                                              .UseCurve = _useAnimationCurve,
                                              .Curve = _movementSpeedByCurve,
                                              .OnComplete = {this, &MovementCommand::CompletedCommand}};
    AbstractMovement::Settings toMark = settings;
    toMark.Units = Engine::CanvasUnits(_destination);
    const Engine::Vector3 position =
        _destination ? toMark.Units.FromWorld(_destination->Position()) : Engine::Vector3();
    const Engine::Vector3 angles = _destination ? _destination->EulerAngles() : Engine::Vector3();
    const Engine::Vector3 scale = _destination ? _destination->LocalScale() : Engine::Vector3();

    CommandTable table = AbstractCommandHandler::CreateCommandList();
    table.Add<Vantor::SnapTransformTriggerable>("Transform/Snap", _destination, _gameObjectToMove);
    table.Add<MovementPosition>("Transform/Position", toMark, position);
    table.Add<MovementRotation>("Transform/Rotation", settings, angles);
    table.Add<MovementPositionAndRotation>("Transform/PositionAndRotation", toMark, position, angles);
    table.Add<MovementScale>("Transform/Scale", settings, scale);
    table.Add<MovementPosition>("Vector3/Position", settings, _destinationPosition);
    table.Add<MovementRotation>("Vector3/Rotation", settings, _destinationRotation);
    table.Add<MovementScale>("Vector3/Scale", settings, _destinationScale);
    table.Add<MovementPositionSpeed>("Transform/Speed/Position", toMark, position);
    return table;
}

void MovementCommand::Run(Engine::Ref<Engine::SceneObject> triggeredBy) {
    if (_usePlayer) AbstractCommandHandler::Run(Game::PlayerObject());
    else AbstractCommandHandler::Run(_gameObjectToMove.Id() ? _gameObjectToMove : triggeredBy);
}

void MovementCommand::CompletedCommand(const std::string& goalName, Engine::Ref<Engine::SceneObject> target) {
    if (!_callbackTargets.empty()) Dispatch<Messages::GoalCompletedWithTarget>(_callbackTargets, {goalName, target});
}

}  // namespace Vantor::Commands
