#pragma once

#include "framework/commands/abstract_command_handler.h"

namespace Vantor {

/// Gives the triggering object the position, rotation and scale that a transform has at that moment.
class SnapTransformTriggerable : public Commands::AbstractTriggerableCommand {
  public:
    explicit SnapTransformTriggerable(Engine::Ref<Engine::Transform> targetTransform,
                                      Engine::Ref<Engine::SceneObject> objectToMove = nullptr)
        : AbstractTriggerableCommand(objectToMove), _targetTransform(targetTransform) {}

  protected:
    void RunInternal() override;

  private:
    Engine::Ref<Engine::Transform> _targetTransform;
};

namespace Commands {

/// The same, or for the player.
class SnapTransformTriggerable : public Vantor::SnapTransformTriggerable {
  public:
    explicit SnapTransformTriggerable(Engine::Ref<Engine::Transform> targetTransform, bool usePlayer = false)
        : Vantor::SnapTransformTriggerable(targetTransform), _usePlayer(usePlayer) {}

  private:
    void RunInternal() override;
    bool _usePlayer;
};

/// The same for one object, whatever triggers it.
class SnapTransform : public AbstractCommand {
  public:
    SnapTransform(Engine::Ref<Engine::SceneObject> objectToMove, Engine::Ref<Engine::Transform> targetTransform)
        : AbstractCommand(objectToMove), _targetTransform(targetTransform) {}

  private:
    void RunInternal() override;
    Engine::Ref<Engine::Transform> _targetTransform;
};

class TransformCommand : public AbstractCommandHandler {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractCommandHandler::Describe(type);
        type.Field("_gameObject", &TransformCommand::_gameObject)
            .Field("_usePlayer", &TransformCommand::_usePlayer)
            .Field("_targetTransform", &TransformCommand::_targetTransform);
    }

  protected:
    CommandTable CreateCommandList() override;

  private:
    Engine::Ref<Engine::SceneObject> _gameObject;
    bool _usePlayer = false;
    Engine::Ref<Engine::Transform> _targetTransform;
};

}  // namespace Commands
}  // namespace Vantor
