#pragma once

#include "framework/commands/abstract_command_handler.h"

namespace Tovrik::Wrenfold::Model {

class ResetGameObjectPositionCommand : public Vantor::Commands::AbstractCommand {
  public:
    ResetGameObjectPositionCommand(Engine::Ref<Engine::SceneObject> target, Engine::Vector3 localPosition)
        : AbstractCommand(target), _targetPosition(localPosition) {}

  private:
    void RunInternal() override { gameObject->Transform()->LocalPosition(_targetPosition); }
    Engine::Vector3 _targetPosition;
};

/// Puts an object back where it stood on this component's first frame: its own, unless it names one. The place is that
/// below its parent, so it holds when a panel has slid or the window has another size.
class GameObjectPositionCommand : public Vantor::Commands::AbstractCommandHandler {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractCommandHandler::Describe(type);
        type.Field("_gameObject", &GameObjectPositionCommand::_gameObject)
            .Field("_position", &GameObjectPositionCommand::_position);
    }

  protected:
    CommandTable CreateCommandList() override {
        CommandTable table = AbstractCommandHandler::CreateCommandList();
        table.Add<ResetGameObjectPositionCommand>(ResetKey, NamedOrOwn(_gameObject), _position);
        return table;
    }
    void OnStart() override {
        AbstractCommandHandler::OnStart();
        if (RunCommand() == ResetKey) _position = NamedOrOwn(_gameObject)->Transform()->LocalPosition();
    }

  private:
    static constexpr const char* ResetKey = "GameObject/ResetToStartPosition";

    Engine::Ref<Engine::SceneObject> _gameObject;
    Engine::Vector3 _position;
};

}  // namespace Tovrik::Wrenfold::Model
