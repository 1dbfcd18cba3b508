#pragma once

#include <memory>

#include "engine/ui/graphic.h"

namespace Engine {

class Sprite;

/// A picture on a canvas, or a plain area of colour when it has no sprite.
class Image : public Graphic {
  public:
    const std::shared_ptr<const Engine::Sprite>& Sprite() const { return _sprite; }
    void Sprite(std::shared_ptr<const Engine::Sprite> sprite) { Change(_sprite, std::move(sprite)); }

    void Draw(Renderer& renderer, const Affine& place, Rect area, float opacity) override;
    /// The sprite's own.
    Vector2 PreferredSize(float width) const override;

    template <class Type>
    static void Describe(Type& type) {
        Graphic::Describe(type);
    }

  private:
    std::shared_ptr<const Engine::Sprite> _sprite;
};

}  // namespace Engine
