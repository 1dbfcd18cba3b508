/*
 * Builds, combines and applies rotations kept as quaternions; angles are degrees outside and
 * radians within. `FromEuler` turns about Z first, then X, then Y, and `EulerAngles` takes a
 * rotation apart in that same order.
 */
#include "engine/maths/quaternion.h"

#include <algorithm>
#include <numbers>

namespace Engine {
namespace {

constexpr float DegreesToRadians = std::numbers::pi_v<float> / 180;

float PositiveDegrees(float radians) {
    float degrees = radians / DegreesToRadians;
    // One turn is enough for the angles passed in here: -90 becomes 270.
    return degrees < 0 ? degrees + 360 : degrees;
}

}  // namespace

// The product turns by `b` first and then by `a`, so swapping them gives another rotation.
Quaternion operator*(Quaternion a, Quaternion b) {
    return {a.W * b.X + a.X * b.W + a.Y * b.Z - a.Z * b.Y, a.W * b.Y + a.Y * b.W + a.Z * b.X - a.X * b.Z,
            a.W * b.Z + a.Z * b.W + a.X * b.Y - a.Y * b.X, a.W * b.W - a.X * b.X - a.Y * b.Y - a.Z * b.Z};
}

Quaternion Quaternion::AngleAxis(float degrees, Vector3 axis) {
    // A quaternion holds half the angle: 90 degrees about Y gives a Y and W of about 0.707 each.
    float half = degrees * DegreesToRadians / 2;
    Vector3 v = Engine::Normalized(axis) * std::sin(half);
    return {v.X, v.Y, v.Z, std::cos(half)};
}

Quaternion Quaternion::FromEuler(Vector3 degrees) {
    return AngleAxis(degrees.Y, {0, 1, 0}) * AngleAxis(degrees.X, {1, 0, 0}) * AngleAxis(degrees.Z, {0, 0, 1});
}

Quaternion Quaternion::LookRotation(Vector3 forward, Vector3 up) {
    Vector3 z = Engine::Normalized(forward);
    if (z == Vector3()) return {};
    Vector3 x = Engine::Normalized(Cross(up, z));
    // When `up` is zero or runs along `forward`, another one must serve. Looking straight up or
    // down, this choice gives an `x` of (1, 0, 0).
    if (x == Vector3()) x = Engine::Normalized(Cross(std::abs(z.Y) > 0.9f ? Vector3(0, 0, -z.Y) : Vector3(0, 1, 0), z));
    Vector3 y = Cross(z, x);
    float trace = x.X + y.Y + z.Z;
    // The axes form a rotation matrix. The four cases pick a large part to compute by root, so
    // that `s` is never near zero as a divisor.
    if (trace > 0) {
        float s = std::sqrt(trace + 1) * 2;
        return {(y.Z - z.Y) / s, (z.X - x.Z) / s, (x.Y - y.X) / s, s / 4};
    }
    if (x.X > y.Y && x.X > z.Z) {
        float s = std::sqrt(1 + x.X - y.Y - z.Z) * 2;
        return {s / 4, (x.Y + y.X) / s, (z.X + x.Z) / s, (y.Z - z.Y) / s};
    }
    if (y.Y > z.Z) {
        float s = std::sqrt(1 + y.Y - x.X - z.Z) * 2;
        return {(x.Y + y.X) / s, s / 4, (y.Z + z.Y) / s, (z.X - x.Z) / s};
    }
    float s = std::sqrt(1 + z.Z - x.X - y.Y) * 2;
    return {(z.X + x.Z) / s, (y.Z + z.Y) / s, s / 4, (x.Y - y.X) / s};
}

Quaternion Quaternion::Slerp(Quaternion a, Quaternion b, float t) {
    float cosine = Dot(a, b);
    // A quaternion and its negative are the same rotation; flipping the sign takes the shorter way
    // round.
    float sign = cosine < 0 ? -1.f : 1.f;
    cosine *= sign;
    float wa = 1 - t, wb = t * sign;
    // For nearly equal rotations the sine comes close to 0, so the plain linear weights stay.
    if (cosine < 0.9995f) {
        float angle = std::acos(cosine), sine = std::sin(angle);
        wa = std::sin(wa * angle) / sine;
        wb = std::sin(t * angle) / sine * sign;
    }
    return Quaternion{a.X * wa + b.X * wb, a.Y * wa + b.Y * wb, a.Z * wa + b.Z * wb, a.W * wa + b.W * wb}.Normalized();
}

Vector3 Quaternion::EulerAngles() const {
    Quaternion q = Normalized();
    // Rounding can push the value just past 1, where `asin` has no result.
    float sine = std::clamp(2 * (q.W * q.X - q.Y * q.Z), -1.f, 1.f);
    // With X at 90 or 270 degrees, Y and Z turn about the same line. The whole turn goes to Y, and
    // Z is 0.
    if (std::abs(sine) > 0.99999f) {
        float y = 2 * std::atan2(q.Y, q.W);
        return {PositiveDegrees(std::copysign(std::numbers::pi_v<float> / 2, sine)), PositiveDegrees(y), 0};
    }
    return {PositiveDegrees(std::asin(sine)),
            PositiveDegrees(std::atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y))),
            PositiveDegrees(std::atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z)))};
}

Quaternion Quaternion::Inverse() const {
    // Dividing by the squared length also inverts quaternions that are not of unit length.
    float squared = Dot(*this, *this);
    return squared > 0 ? Quaternion{-X / squared, -Y / squared, -Z / squared, W / squared} : Quaternion{};
}

Quaternion Quaternion::Normalized() const {
    float length = std::sqrt(Dot(*this, *this));
    return length > 0 ? Quaternion{X / length, Y / length, Z / length, W / length} : Quaternion{};
}

Vector3 Quaternion::Rotate(Vector3 v) const {
    Vector3 axis(X, Y, Z);
    // Gives the same as multiplying by the quaternion and its inverse, with less work, but only at
    // unit length.
    Vector3 t = Cross(axis, v) * 2;
    return v + t * W + Cross(axis, t);
}

}  // namespace Engine
