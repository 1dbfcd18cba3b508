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

/// Puts an object back where it stood on this component's first frame, or when it was run before that: its own, unless it
/// names one.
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
        const auto object = NamedOrOwn(_gameObject);
        table.Add<ResetGameObjectPositionCommand>("GameObject/ResetToStartPosition", object,
                                                  Vantor::RestingPlace(*object->Transform()));
        return table;
    }
    void OnStart() override {
        AbstractCommandHandler::OnStart();
        CommandList();
    }

  private:
    Engine::Ref<Engine::SceneObject> _gameObject;
};

}  // namespace Tovrik::Wrenfold::Model
