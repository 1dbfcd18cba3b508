/*
 * Lists transitions to unknown states and conditions on unknown parameters, with a suggestion from
 * the known names. It goes layer by layer, the ways from any state first; a state is looked up
 * within its own layer, a parameter in the whole controller.
 */
#include "engine/motion/animator_controller.h"

#include <algorithm>

#include "engine/types/text.h"

namespace Engine {
namespace {

template <class Named>
void Check(const std::vector<Named>& all, const std::string& name, const std::string& what,
           std::vector<std::string>& problems) {
    if (std::ranges::find(all, name, &Named::Name) != all.end()) return;
    problems.push_back(what + " " + WithClosest(name, ClosestName(name, all, &Named::Name)));
}

}  // namespace

std::vector<std::string> AnimatorController::Problems() const {
    std::vector<std::string> problems;
    for (const AnimatorLayer& layer : Layers) {
        // The name in `from` brings its own quotes, since "any state" goes without them.
        auto check = [&](const std::vector<AnimatorTransition>& transitions, const std::string& from) {
            for (const AnimatorTransition& transition : transitions) {
                std::string way = "the transition from " + from + " to \"" + transition.To + "\"";
                Check(layer.States, transition.To, way + " leads to the unknown state", problems);
                for (const AnimatorCondition& condition : transition.When)
                    Check(Parameters, condition.Parameter, way + " asks for the unknown parameter", problems);
            }
        };
        check(layer.FromAnyState, "any state");
        for (const AnimatorState& state : layer.States) check(state.Transitions, "\"" + state.Name + "\"");
    }
    // Empty when every name was found.
    return problems;
}

}  // namespace Engine
