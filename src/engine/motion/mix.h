#pragma once

#include "engine/maths/color.h"
#include "engine/maths/quaternion.h"

namespace Engine {

/// The value at `t` on the way from a to b, also before and beyond them.
template <class Value>
constexpr Value Mix(Value a, Value b, float t) {
    return a + (b - a) * t;
}
constexpr Color Mix(Color a, Color b, float t) {
    return {Mix(a.R, b.R, t), Mix(a.G, b.G, t), Mix(a.B, b.B, t), Mix(a.A, b.A, t)};
}
/// The shortest way.
inline Quaternion Mix(Quaternion a, Quaternion b, float t) { return Quaternion::Slerp(a, b, t); }

}  // namespace Engine
