/*
 * Finds what groups do to an object by walking from it up to the root and folding in the group of
 * each level.
 */
#include "engine/ui/canvas_group.h"

#include <algorithm>

#include "engine/core/scene_object.h"

namespace Engine {

CanvasGroup::Effect CanvasGroup::Effect::Inside(const CanvasGroup& group) const {
    // A disabled group changes nothing. Alphas of 0.5 and 1.5 come to 0.5 * 1 = 0.5.
    if (!group.Enabled()) return *this;
    return {Opacity * std::clamp(group._alpha, 0.0f, 1.0f), Interactable && group._interactable,
            BlocksPointer && group._blocksPointer};
}

CanvasGroup::Effect CanvasGroup::Around(const SceneObject& object) {
    Effect effect;
    for (Ref<Engine::Transform> above = object.Transform(); above; above = above->Parent())
        if (Ref<CanvasGroup> group = above->GameObject()->GetComponent<CanvasGroup>()) effect = effect.Inside(*group);
    return effect;
}

}  // namespace Engine
