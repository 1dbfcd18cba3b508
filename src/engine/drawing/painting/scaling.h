#pragma once

#include <memory>

#include "engine/drawing/painting/pixels.h"

namespace Engine {

class Texture;

/// A part of a texture in another size.
struct Scaling {
    PixelRect Part;
    int Width = 1, Height = 1;
    bool MirrorsX = false, MirrorsY = false;

    friend bool operator==(const Scaling&, const Scaling&) = default;
};

/// Where it shrinks, a pixel is the average of the area that it stands for: a thin line keeps its ink wherever it lies.
/// Where it grows, a pixel is a mix of the nearest texels.
std::shared_ptr<Texture> Scaled(const Texture& texture, const Scaling& scaling);

}  // namespace Engine
