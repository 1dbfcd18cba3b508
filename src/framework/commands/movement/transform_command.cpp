#include "framework/commands/movement/transform_command.h"

#include "framework/core/game.h"

namespace Vantor {
namespace {

void Snap(Engine::Transform& moved, const Engine::Transform& onto) {
    moved.Position(onto.Position());
    moved.Rotation(onto.Rotation());
    moved.LocalScale(onto.LocalScale());
}

}  // namespace

void SnapTransformTriggerable::RunInternal() { Snap(*gameObject->Transform(), *_targetTransform); }

namespace Commands {

void SnapTransformTriggerable::RunInternal() {
    if (_usePlayer) gameObject = Game::PlayerObject();
    Vantor::SnapTransformTriggerable::RunInternal();
}

void SnapTransform::RunInternal() { Snap(*gameObject->Transform(), *_targetTransform); }

CommandTable TransformCommand::CreateCommandList() {
    CommandTable table = AbstractCommandHandler::CreateCommandList();
    table.Add<SnapTransform>("Snap", _gameObject, _targetTransform);
    table.Add<SnapTransformTriggerable>("Triggerable/Snap", _targetTransform, _usePlayer);
    return table;
}

}  // namespace Commands
}  // namespace Vantor
