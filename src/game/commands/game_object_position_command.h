#pragma once

#include "framework/commands/abstract_command_handler.h"
#include "framework/util/objects/resting_place.h"

namespace Tovrik::Wrenfold::Model {

class ResetGameObjectPositionCommand : public Vantor::Commands::AbstractCommand {
  public:
    ResetGameObjectPositionCommand(Engine::Ref<Engine::SceneObject> target, Vantor::RestingPlace place)
        : AbstractCommand(target), _targetPosition(place) {}

  private:
    void RunInternal() override { _targetPosition.Restore(*gameObject->Transform()); }

    Vantor::RestingPlace _targetPosition;
};

/// Puts an object back where it stood on this component's first frame: its own, unless it names one.
class GameObjectPositionCommand : public Vantor::Commands::AbstractCommandHandler {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractCommandHandler::Describe(type);
        type.Field("_gameObject", &GameObjectPositionCommand::_gameObject);
    }

  protected:
    CommandTable CreateCommandList() override {
        CommandTable table = AbstractCommandHandler::CreateCommandList();
        table.Add<ResetGameObjectPositionCommand>(ResetKey, NamedOrOwn(_gameObject), _position);
        return table;
    }
    void OnStart() override {
        AbstractCommandHandler::OnStart();
        if (RunCommand() == ResetKey) _position = Vantor::RestingPlace(*NamedOrOwn(_gameObject)->Transform());
    }

  private:
    static constexpr const char* ResetKey = "GameObject/ResetToStartPosition";

    Engine::Ref<Engine::SceneObject> _gameObject;
    Vantor::RestingPlace _position;
};

}  // namespace Tovrik::Wrenfold::Model
