#pragma once

#include <cstdint>
#include <memory>

#include "engine/maths/vector.h"

namespace Engine {
class Texture;
}

/// What has been rubbed off a picture: clear where it is whole, opaque where it is gone.
class EraseMask {
  public:
    EraseMask(int width, int height);

    /// A disc with a soft rim, for who brings no brush.
    static std::shared_ptr<const Engine::Texture> RoundBrush();

    /// Stretches `brushPart` of the brush over `area`. Both go from 0 to 1, from the lower left.
    void Stamp(Engine::Rect area, const Engine::Texture& brush, Engine::Rect brushPart);
    /// From 0 to 1.
    float ErasedShare() const;
    std::shared_ptr<const Engine::Texture> Texture() const { return _texture; }

  private:
    std::shared_ptr<Engine::Texture> _texture;
    /// The sum of all pixels' opacity, so that nobody has to read them again.
    std::int64_t _erased = 0;
};
