#include "framework/commands/movement/register_movement.h"

#include "engine/types/type_builder.h"
#include "framework/commands/movement/constrain_axis.h"
#include "framework/commands/movement/movement_command.h"
#include "framework/commands/movement/nav_mesh_agent_command.h"
#include "framework/commands/movement/transform_command.h"

namespace Vantor {

void RegisterMovement() {
    Engine::Register<Commands::MovementCommand, Commands::TransformCommand, Commands::NavMeshAgentCommand>();
    Engine::Register<ConstrainXAxis, ConstrainYAxis, ConstrainZAxis>();
}

}  // namespace Vantor
