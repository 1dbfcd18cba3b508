#pragma once

#include <memory>

#include "engine/drawing/affine.h"
#include "engine/drawing/painting/painter.h"

namespace Engine {

struct Fill;
class PaintList;
class ScaledTextures;

/// Where an area lies on the screen: its lower left corner and its two sides, in pixels from the lower left.
struct Outline {
    Outline(const Affine& place, Rect area)
        : Corner(place(area.Min())), Right(place.Right * area.Width), Up(place.Up * area.Height) {}

    Vector2 Opposite() const { return Corner + Right + Up; }

    Vector2 Corner, Right, Up;
};

/// A piece of a texture, or plain colour, and all about how it is painted but its place.
struct Patch {
    std::shared_ptr<const Engine::Texture> Texture;
    /// In pixels from the texture's lower left.
    Rect Part;
    ColorChange Change;
    /// It is moving: whole pixels would make it jerk.
    bool IsGliding = false;
    /// Its texture has the right size to within a pixel, or will not last.
    bool AvoidsScaling = false;
    std::int32_t HardSides = 0;
    Quad::CutRule Cutting = Quad::Whole;
    Cut Cuts[2];

    /// Leaves only the filled share, which is more than nothing and less than all.
    void CutTo(const Fill& fill, const Outline& outline, int frameHeight);
    /// As the quad that is cheapest for that place.
    void AddTo(PaintList& list, const Outline& outline, ScaledTextures& scaled) const;
};

}  // namespace Engine
