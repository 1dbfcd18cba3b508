#include "engine/drawing/particle_renderer.h"

#include "engine/core/scene_object.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/particle_system.h"

namespace Engine {

void ParticleRenderer::SortingOrder(int order) {
    _sortingOrder = order;
    PictureChanged();
}

const Transform* ParticleRenderer::WorldTransform() const { return Component::Transform().Get(); }

void ParticleRenderer::Draw(Renderer& renderer, const CameraView* view) {
    if (const Ref<ParticleSystem> system = GameObject()->GetComponent<ParticleSystem>())
        system->Draw(renderer, view->ToPixels(WorldTransform()->WorldPlace()), Color::White());
}

}  // namespace Engine
