/*
 * Picks one part of each group by the model's parameters and fades it in before fading the others
 * out.
 */
#include "engine/model/model_pose.h"

#include "engine/model/fade.h"
#include "engine/model/layered_model.h"

namespace Engine {

void ModelPose::Update(LayeredModel& model, float seconds) {
    const bool fades = std::exchange(_hasBegun, true) && _fadeSeconds > 0;
    // Doubled because the two fades follow each other: of 0.15 seconds each gets 0.075. The first
    // update takes a full step, so a model appears in its pose at once.
    const float step = fades ? 2 * seconds / _fadeSeconds : 1;
    for (const Group& group : _groups) {
        const std::string* shown = nullptr;
        for (const auto& [part, parameter] : group) {
            shown = &part;
            if (model.Parameters().Get(parameter) >= 0.5f) break;
        }
        if (!shown) continue;
        model.PartOpacity(*shown, Approached(model.PartOpacity(*shown), 1, step));
        // The others go only once it is all there, or the room would show through.
        if (model.PartOpacity(*shown) < 1) continue;
        for (const auto& [part, parameter] : group)
            if (&part != shown) model.PartOpacity(part, Approached(model.PartOpacity(part), 0, step));
    }
}

}  // namespace Engine
