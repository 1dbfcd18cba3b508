/*
 * One call makes the framework's commands known: it hands over to the registration function of
 * each group in turn, then registers one further command type directly with the engine. A new
 * group needs its call added here.
 */
#include "framework/commands/register_commands.h"

#include "engine/types/type_builder.h"
#include "framework/commands/gestures/goal_activity_command.h"
#include "framework/commands/goals/register_goals.h"
#include "framework/commands/handlers/register_handlers.h"
#include "framework/commands/movement/register_movement.h"
#include "framework/commands/properties/register_properties.h"
#include "framework/commands/tables/register_tables.h"
#include "framework/commands/triggers/register_triggers.h"

namespace Vantor {

void RegisterCommands() {
    RegisterHandlers();
    Commands::RegisterTables();
    RegisterGoals();
    RegisterMovement();
    RegisterPropertyBehaviours();
    RegisterTriggers();
    Engine::Register<Tovrik::Wrenfold::Model::GoalActivityCommand>();
}

}  // namespace Vantor
