#include "engine/ui/shadow.h"

#include "engine/core/scene_object.h"

namespace Engine {

std::vector<TextEffect> Shadow::EffectsOn(const SceneObject& object) {
    std::vector<TextEffect> effects;
    for (Component* component : object.Components())
        if (const Shadow* shadow = component->Type().Cast<Shadow>(component); shadow && shadow->ActiveAndEnabled())
            effects.push_back({shadow->GoesAround(), shadow->_color, shadow->_distance});
    return effects;
}

}  // namespace Engine
