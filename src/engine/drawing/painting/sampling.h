#pragma once

#include "engine/drawing/painting/pixels.h"

namespace Engine {

/// A straight way through a texture, one step for each pixel. Places are in texels, from the middle of the first one.
struct TexelWalk {
    const Pixel* Texels;
    /// From one row to the next.
    int Width;
    double U, V, StepU, StepV;
};

/// Each pixel becomes the mix of the four texels around its place. All of those lie inside the texture, with a tenth of
/// a texel to spare: nothing is checked.
void SampleInside(Pixel* to, int count, const TexelWalk& walk);
/// What that is on a processor without wide vectors.
void SampleInsidePlainly(Pixel* to, int count, const TexelWalk& walk);

}  // namespace Engine
