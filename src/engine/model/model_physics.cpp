/*
 * Adds to each output parameter how far its spring is from the weighted sum of the parameters it
 * follows.
 */
#include "engine/model/model_physics.h"

#include "engine/model/model_parameters.h"

namespace Engine {

void ModelPhysics::Update(ModelParameters& parameters, float seconds) {
    for (auto& [output, swing] : _swings) {
        float anchor = 0;
        for (const auto& [input, weight] : swing.Follows) anchor += parameters.Get(input) * weight;
        // Begins at rest on the anchor, so the first update adds no swing.
        if (!swing.State) swing.State = Spring{.Position = anchor};
        swing.State->Follow(anchor, swing.Frequency, swing.Damping, seconds);
        parameters.Add(output, swing.State->Position - anchor);
    }
}

}  // namespace Engine
