/*
 * Searches the goals among the components of a behaviour's own object, by name or by category;
 * both searches start from FindAllGoals and ask each goal through IGoal.
 */
#include "framework/commands/goals/goal.h"

#include <stdexcept>

#include "framework/util/text/string_extensions.h"

namespace Vantor {

Goal::Goals Goal::FindAllGoals(const Engine::Component& behaviour) {
    return behaviour.GameObject()->GetComponents<IGoal>();
}

Engine::Ref<IGoal> Goal::FindGoal(const Engine::Component& behaviour, std::string_view name) {
    // With duplicate names the first in component order wins; no match gives null, which the
    // caller must check.
    for (const Engine::Ref<IGoal>& goal : FindAllGoals(behaviour))
        if (StringExtensions::EqualsInvariant(goal->Name(), name)) return goal;
    return nullptr;
}

Goal::Goals Goal::FindAllGoalsOfCategory(const Engine::Component& behaviour, std::string_view category) {
    Goals goals = FindAllGoals(behaviour);
    std::erase_if(goals, [&](const Engine::Ref<IGoal>& goal) { return !goal->IsInCategory(category); });
    return goals;
}

void Goal::Run() { throw std::logic_error("You are running a proxy class"); }

}  // namespace Vantor
