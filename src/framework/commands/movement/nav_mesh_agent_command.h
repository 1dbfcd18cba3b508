#pragma once

#include "framework/commands/abstract_command_handler.h"

namespace Engine {
class NavMeshAgent;
}

namespace Vantor::Commands {

/// Warps the agent of the triggering object.
class TeleportTriggerable : public AbstractTriggerableCommand {
  public:
    explicit TeleportTriggerable(Engine::Ref<Engine::Transform> destination) : _destinationTransform(destination) {}

  private:
    void RunInternal() override;
    Engine::Ref<Engine::Transform> _destinationTransform;
};

/// Warps the agent that an object has when the command is made.
class Teleport : public AbstractCommand {
  public:
    Teleport(const Engine::Ref<Engine::SceneObject>& object, Engine::Ref<Engine::Transform> destination);

  private:
    void RunInternal() override;
    Engine::Ref<Engine::Transform> _destinationTransform;
    Engine::Ref<Engine::NavMeshAgent> _agent;
};

struct NavMeshEnable : AbstractTriggerableCommand {
    using AbstractTriggerableCommand::AbstractTriggerableCommand;
    void RunInternal() override;
};
struct NavMeshDisable : AbstractTriggerableCommand {
    using AbstractTriggerableCommand::AbstractTriggerableCommand;
    void RunInternal() override;
};

class NavMeshAgentCommand : public AbstractCommandHandler {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractCommandHandler::Describe(type);
        type.Field("_gameObject", &NavMeshAgentCommand::_gameObject)
            .Field("_destinationTransform", &NavMeshAgentCommand::_destinationTransform);
    }

  protected:
    CommandTable CreateCommandList() override;

  private:
    Engine::Ref<Engine::SceneObject> _gameObject;
    Engine::Ref<Engine::Transform> _destinationTransform;
};

}  // namespace Vantor::Commands
