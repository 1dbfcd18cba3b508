#pragma once

#include <cmath>

#include "engine/maths/vector.h"

namespace Engine {

/// A flat transform: where the units along x and y go, and the origin. `a * b` applies b first.
struct Affine {
    Vector2 Right = {1, 0}, Up = {0, 1}, Origin = {0, 0};

    static constexpr Affine Move(Vector2 by) { return {{1, 0}, {0, 1}, by}; }
    static constexpr Affine Scale(Vector2 by) { return {{by.X, 0}, {0, by.Y}, {0, 0}}; }
    /// Counter-clockwise about the origin.
    static Affine Turn(float degrees) {
        float angle = degrees * 0.017453292519943295f, cos = std::cos(angle), sin = std::sin(angle);
        return {{cos, sin}, {-sin, cos}, {0, 0}};
    }

    constexpr Vector2 operator()(Vector2 p) const { return Right * p.X + Up * p.Y + Origin; }
    /// What becomes `p`; false where all falls onto a line or point.
    constexpr bool Back(Vector2 p, Vector2& from) const {
        const float size = Right.X * Up.Y - Right.Y * Up.X;
        if (!(size * size > 1e-24f)) return false;
        p -= Origin;
        from = {(p.X * Up.Y - p.Y * Up.X) / size, (p.Y * Right.X - p.X * Right.Y) / size};
        return true;
    }
    friend constexpr Affine operator*(const Affine& a, const Affine& b) {
        return {a.Right * b.Right.X + a.Up * b.Right.Y, a.Right * b.Up.X + a.Up * b.Up.Y, a(b.Origin)};
    }
    friend constexpr bool operator==(const Affine&, const Affine&) = default;
};

}  // namespace Engine
