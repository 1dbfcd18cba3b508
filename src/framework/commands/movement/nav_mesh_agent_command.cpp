#include "framework/commands/movement/nav_mesh_agent_command.h"

#include "engine/physics/nav_mesh_agent.h"
#include "framework/core/refuse.h"

namespace Vantor::Commands {
namespace {

using Engine::NavMeshAgent;

void Warp(NavMeshAgent& agent, Engine::Vector3 to) {
    if (!agent.Warp(to))
        Refuse("AGENT", "FAILED teleporting NavMeshAgent {} to ({:.1f}, {:.1f}, {:.1f})", agent.Name(), to.X, to.Y,
               to.Z);
}

}  // namespace

void TeleportTriggerable::RunInternal() {
    Warp(*gameObject->GetComponent<NavMeshAgent>(), _destinationTransform->Position());
}

Teleport::Teleport(const Engine::Ref<Engine::SceneObject>& object, Engine::Ref<Engine::Transform> destination)
    : _destinationTransform(destination), _agent(object->GetComponent<NavMeshAgent>()) {}

void Teleport::RunInternal() { Warp(*_agent, _destinationTransform->Position()); }

void NavMeshEnable::RunInternal() { gameObject->GetComponent<NavMeshAgent>()->Enabled(true); }

void NavMeshDisable::RunInternal() { gameObject->GetComponent<NavMeshAgent>()->Enabled(false); }

CommandTable NavMeshAgentCommand::CreateCommandList() {
    CommandTable table = AbstractCommandHandler::CreateCommandList();
    table.Add<TeleportTriggerable>("Triggerable/Teleport", _destinationTransform);
    table.Add<NavMeshEnable>("Triggerable/Enable", _gameObject);
    table.Add<NavMeshDisable>("Triggerable/Disable", _gameObject);
    return table;
}

}  // namespace Vantor::Commands
