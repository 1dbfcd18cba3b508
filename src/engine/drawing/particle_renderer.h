#pragma once

#include "engine/core/component.h"
#include "engine/drawing/drawing.h"

namespace Engine {

/// Shows the particles of its object's `ParticleSystem` in the world.
class ParticleRenderer : public Component, public Drawable {
  public:
    int SortingOrder() const override { return _sortingOrder; }
    void SortingOrder(int order);

    const Engine::Transform* WorldTransform() const override;
    void Draw(Renderer& renderer, const CameraView* view) override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("SortingOrder", &ParticleRenderer::_sortingOrder);
    }

  private:
    void JoinModules() final { Drawing::Current().Add(*this); }
    void LeaveModules() final { Drawing::Current().Remove(*this); }

    int _sortingOrder = 0;
};

}  // namespace Engine
