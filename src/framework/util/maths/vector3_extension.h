#pragma once

#include <string>

#include "engine/core/ref.h"
#include "engine/maths/quaternion.h"
#include "engine/maths/vector.h"

namespace Engine {
class Transform;
}

namespace Vector3Extension {

using Engine::Quaternion;
using Engine::Vector3;

constexpr float DistanceSquared(Vector3 point1, Vector3 point2) { return (point1 - point2).SquaredLength(); }
constexpr Vector3 Mul(Vector3 a, Vector3 other) { return a * other; }
bool ApproximatelyEqual(Vector3 vector, Vector3 other, float epsilon);
Vector3 Clamp(Vector3 value, Vector3 min, Vector3 max);

/// Without infinities and non-numbers.
bool IsValid(Vector3 vector);
Vector3 FixIfInvalid(Vector3 v, float newValue);
bool ContainsNaN(Vector3 vector);

/// Turned about the pivot by the pivot's own rotation.
Vector3 RotateAround(Vector3 point, const Engine::Ref<Engine::Transform>& pivot);
Vector3 RotateAround(Vector3 point, Vector3 pivot, Quaternion rotation);
/// In degrees.
Vector3 RotateAround(Vector3 point, Vector3 pivot, Vector3 eulerRotation);
/// In radians, like the next two.
Vector3 RotateX(Vector3 v, float angle);
Vector3 RotateY(Vector3 v, float angle);
Vector3 RotateZ(Vector3 v, float angle);

/// "X: 1 Y: 2.5 Z: 0"
std::string DebugString(Vector3 vector);

}  // namespace Vector3Extension
