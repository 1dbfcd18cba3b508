#pragma once

#include "engine/maths/vector.h"

namespace Engine {

/// A rotation: forward +z, up +y, right +x. `a * b` applies b first. Not kept at unit length by itself.
struct Quaternion {
    float X = 0, Y = 0, Z = 0, W = 1;

    /// Degrees, applied about z, then x, then y.
    static Quaternion FromEuler(Vector3 degrees);
    static Quaternion LookRotation(Vector3 forward, Vector3 up = {0, 1, 0});
    static Quaternion AngleAxis(float degrees, Vector3 axis);
    static Quaternion Slerp(Quaternion a, Quaternion b, float t);

    /// Degrees from 0 to 360.
    Vector3 EulerAngles() const;
    Quaternion Inverse() const;
    Quaternion Normalized() const;
    Vector3 Rotate(Vector3 v) const;
    bool IsIdentity() const { return X == 0 && Y == 0 && Z == 0; }

    friend Quaternion operator*(Quaternion a, Quaternion b);
    /// Exact member by member; `SameRotation` tells whether two turn alike (q and -q differ in both).
    friend constexpr bool operator==(Quaternion, Quaternion) = default;
};

constexpr float Dot(Quaternion a, Quaternion b) { return a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W; }
constexpr bool SameRotation(Quaternion a, Quaternion b) { return Dot(a, b) > 0.999999f; }

}  // namespace Engine
