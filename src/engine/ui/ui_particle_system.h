#pragma once

#include <memory>

#include "engine/ui/graphic.h"

namespace Engine {

class IParticleColors;

/// Shows the particles of its object's `ParticleSystem` on a canvas. The pointer goes through them.
class UIParticleSystem : public Graphic {
  public:
    /// Instead of the system's own colours; none leaves those.
    const std::shared_ptr<const IParticleColors>& OverrideColors() const { return _overrideColors; }
    void OverrideColors(std::shared_ptr<const IParticleColors> colors) { Change(_overrideColors, std::move(colors)); }

    void Draw(Renderer& renderer, const Affine& place, Rect area) override;
    bool Covers(Vector2, Rect) const override { return false; }

    template <class Type>
    static void Describe(Type& type) {
        Graphic::Describe(type);
    }

  private:
    std::shared_ptr<const IParticleColors> _overrideColors;
};

}  // namespace Engine
