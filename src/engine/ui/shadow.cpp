/*
 * Collects the effects to draw with an object's picture or text: one for each enabled Shadow, with
 * an Outline told apart by GoesAround, and last the selection mark. They are gathered afresh on
 * every call, so nothing has to be kept up to date.
 */
#include "engine/ui/shadow.h"

#include "engine/core/scene_object.h"
#include "engine/ui/interface.h"

namespace Engine {
namespace {

/// Around what is selected by keyboard or gamepad.
constexpr TextEffect Mark{.Outline = true, .Color = {0.2f, 0.5f, 1, 1}, .Distance = {2, 2}};

}  // namespace

std::vector<TextEffect> Shadow::EffectsOn(const SceneObject& object) {
    std::vector<TextEffect> effects;
    for (Component* component : object.Components())
        if (const Shadow* shadow = component->Type().Cast<Shadow>(component); shadow && shadow->ActiveAndEnabled())
            effects.push_back({shadow->GoesAround(), shadow->_color, shadow->_distance});
    if (Interface::Current().Selection.Marks(object)) effects.push_back(Mark);
    return effects;
}

}  // namespace Engine
