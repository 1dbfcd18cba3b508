/*
 * Plain float vectors and an axis-aligned rectangle, passed by value, with the arithmetic that
 * positions, sizes and scales need. The operators work axis by axis, so vector times vector
 * stretches each axis on its own; Dot and Cross are separate functions. The compound operators go
 * through the plain ones and follow any change made to them. Division does not look at its
 * divisor; only Normalized tests the length before it divides.
 */
#pragma once

#include <cmath>

namespace Engine {

struct Vector2 {
    float X = 0, Y = 0;

    friend constexpr bool operator==(Vector2, Vector2) = default;
    friend constexpr Vector2 operator+(Vector2 a, Vector2 b) { return {a.X + b.X, a.Y + b.Y}; }
    friend constexpr Vector2 operator-(Vector2 a, Vector2 b) { return {a.X - b.X, a.Y - b.Y}; }
    friend constexpr Vector2 operator*(Vector2 a, Vector2 b) { return {a.X * b.X, a.Y * b.Y}; }
    friend constexpr Vector2 operator*(Vector2 a, float s) { return {a.X * s, a.Y * s}; }
    friend constexpr Vector2 operator/(Vector2 a, float s) { return {a.X / s, a.Y / s}; }
    constexpr Vector2 operator-() const { return {-X, -Y}; }
    constexpr Vector2& operator+=(Vector2 b) { return *this = *this + b; }
    constexpr Vector2& operator-=(Vector2 b) { return *this = *this - b; }

    constexpr float SquaredLength() const { return X * X + Y * Y; }
    float Length() const { return std::sqrt(SquaredLength()); }
};

struct Vector3 {
    float X = 0, Y = 0, Z = 0;

    constexpr Vector3() = default;
    // Two numbers suffice, so {x, y} also makes a Vector3, with z at 0.
    constexpr Vector3(float x, float y, float z = 0) : X(x), Y(y), Z(z) {}
    // Explicit, so that no Vector2 becomes a Vector3 unnoticed where the two meet.
    constexpr explicit Vector3(Vector2 v, float z = 0) : X(v.X), Y(v.Y), Z(z) {}

    friend constexpr bool operator==(Vector3, Vector3) = default;
    friend constexpr Vector3 operator+(Vector3 a, Vector3 b) { return {a.X + b.X, a.Y + b.Y, a.Z + b.Z}; }
    friend constexpr Vector3 operator-(Vector3 a, Vector3 b) { return {a.X - b.X, a.Y - b.Y, a.Z - b.Z}; }
    friend constexpr Vector3 operator*(Vector3 a, Vector3 b) { return {a.X * b.X, a.Y * b.Y, a.Z * b.Z}; }
    friend constexpr Vector3 operator*(Vector3 a, float s) { return {a.X * s, a.Y * s, a.Z * s}; }
    friend constexpr Vector3 operator/(Vector3 a, float s) { return {a.X / s, a.Y / s, a.Z / s}; }
    constexpr Vector3 operator-() const { return {-X, -Y, -Z}; }
    constexpr Vector3& operator+=(Vector3 b) { return *this = *this + b; }
    constexpr Vector3& operator-=(Vector3 b) { return *this = *this - b; }

    constexpr Vector2 XY() const { return {X, Y}; }
    constexpr float SquaredLength() const { return X * X + Y * Y + Z * Z; }
    float Length() const { return std::sqrt(SquaredLength()); }
};

constexpr float Dot(Vector3 a, Vector3 b) { return a.X * b.X + a.Y * b.Y + a.Z * b.Z; }
// At right angles to both, and negated when a and b change places: {1, 0, 0} with {0, 1, 0} gives
// {0, 0, 1}.
constexpr Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X};
}
/// The direction of v, or zero where v has none.
inline Vector3 Normalized(Vector3 v) {
    float length = v.Length();
    // Keeps a zero vector from being divided by 0; a NaN length fails the test too and gives zero.
    return length > 1e-20f ? v / length : Vector3();
}

/// Measured from the lower left, like everything on the screen.
struct Rect {
    float X = 0, Y = 0, Width = 0, Height = 0;

    friend constexpr bool operator==(Rect, Rect) = default;
    constexpr float Right() const { return X + Width; }
    constexpr float Top() const { return Y + Height; }
    constexpr Vector2 Min() const { return {X, Y}; }
    constexpr Vector2 Max() const { return {X + Width, Y + Height}; }
    constexpr Vector2 Size() const { return {Width, Height}; }
    constexpr Vector2 Center() const { return {X + Width / 2, Y + Height / 2}; }
    // The left and lower edges belong to it, the right and upper ones do not, so two rectangles
    // side by side never both claim a point on their common edge. With X = 0 and Width = 10, 0 is
    // inside and 10 is not.
    constexpr bool Contains(Vector2 p) const { return p.X >= X && p.Y >= Y && p.X < Right() && p.Y < Top(); }
};

}  // namespace Engine
