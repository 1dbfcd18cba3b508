/*
 * Works on vectors part by part and turns points about a pivot. Clamp and FixIfInvalid share Each,
 * which applies one rule to X, Y and Z, while the RotateAround overloads come down to the one that
 * takes a quaternion.
 */
#include "framework/util/maths/vector3_extension.h"

#include <fmt/format.h>

#include <cmath>

#include "engine/core/transform.h"
#include "framework/util/maths/math_utils.h"

namespace Vector3Extension {
namespace {

// Hands over member pointers, not numbers, so that one callable can read the same part of several
// vectors.
template <class TChange>
Vector3 Each(TChange&& change) {
    return {change(&Vector3::X), change(&Vector3::Y), change(&Vector3::Z)};
}

}  // namespace

bool ApproximatelyEqual(Vector3 vector, Vector3 other, float epsilon) {
    return MathUtils::ApproximatelyEqual(vector, other, epsilon);
}
Vector3 Clamp(Vector3 value, Vector3 min, Vector3 max) {
    return Each([&](auto part) {
        // NaN fails both comparisons and passes through unchanged. The lower limit is tested
        // first: with min 5 and max 3, a value of 4 gives 5.
        if (value.*part < min.*part) return min.*part;
        return value.*part > max.*part ? max.*part : value.*part;
    });
}

bool IsValid(Vector3 vector) { return std::isfinite(vector.X) && std::isfinite(vector.Y) && std::isfinite(vector.Z); }
Vector3 FixIfInvalid(Vector3 v, float newValue) {
    return Each([&](auto part) { return std::isfinite(v.*part) ? v.*part : newValue; });
}
bool ContainsNaN(Vector3 vector) { return std::isnan(vector.X) || std::isnan(vector.Y) || std::isnan(vector.Z); }

Vector3 RotateAround(Vector3 point, const Engine::Ref<Engine::Transform>& pivot) {
    return RotateAround(point, pivot->Position(), pivot->Rotation());
}
Vector3 RotateAround(Vector3 point, Vector3 pivot, Quaternion rotation) {
    // The pivot serves as origin during the turn: (3, 0, 0) about (1, 0, 0), half a turn around Z,
    // goes through (2, 0, 0) and (-2, 0, 0) to (-1, 0, 0).
    return rotation.Rotate(point - pivot) + pivot;
}
Vector3 RotateAround(Vector3 point, Vector3 pivot, Vector3 eulerRotation) {
    return RotateAround(point, pivot, Quaternion::FromEuler(eulerRotation));
}

Vector3 RotateX(Vector3 v, float angle) {
    float sin = std::sin(angle), cos = std::cos(angle);
    return {v.X, v.Y * cos - v.Z * sin, v.Z * cos + v.Y * sin};
}
Vector3 RotateY(Vector3 v, float angle) {
    float sin = std::sin(angle), cos = std::cos(angle);
    // A positive angle turns Z towards X: a quarter turn takes (0, 0, 1) to about (1, 0, 0).
    return {v.X * cos + v.Z * sin, v.Y, v.Z * cos - v.X * sin};
}
Vector3 RotateZ(Vector3 v, float angle) {
    float sin = std::sin(angle), cos = std::cos(angle);
    return {v.X * cos - v.Y * sin, v.Y * cos + v.X * sin, v.Z};
}

std::string DebugString(Vector3 vector) { return fmt::format("X: {} Y: {} Z: {}", vector.X, vector.Y, vector.Z); }

}  // namespace Vector3Extension
