/*
 * Registers the goal classes and those for interaction through views with the engine's type
 * system; another class has to join one of the lists.
 */
#include "framework/commands/goals/register_goals.h"

#include "engine/types/type_builder.h"
#include "framework/commands/goals/animator_goal.h"
#include "framework/commands/goals/goal.h"
#include "framework/commands/goals/view_interactions.h"

namespace Vantor {

void RegisterGoals() {
    Engine::Register<Goal, GoalHandler, GoalStack, Commands::AnimatorGoal>();
    Engine::Register<Interactable, InteractableHandler, AbstractViewInteraction, SelectableObject>();
}

}  // namespace Vantor
