/*
 * Passes drawing on to the particle system beside it, with the graphic's shown colour; without
 * such a system nothing is drawn.
 */
#include "engine/ui/ui_particle_system.h"

#include "engine/core/scene_object.h"
#include "engine/drawing/particle_system.h"

namespace Engine {

void UIParticleSystem::Draw(Renderer& renderer, const Affine& place, Rect) {
    if (const Ref<ParticleSystem> system = GameObject()->GetComponent<ParticleSystem>())
        system->Draw(renderer, place, ShownColor(), _overrideColors.get());
}

}  // namespace Engine
