#pragma once

#include <algorithm>

namespace Engine {

/// How far a fade of that length has come after so many seconds: from 0 to 1, gentle at both ends.
inline float FadeShare(float seconds, float length) {
    const float t = length > 0 ? std::clamp(seconds / length, 0.0f, 1.0f) : seconds >= 0 ? 1.0f : 0.0f;
    return t * t * (3 - 2 * t);
}

/// By no more than `step`.
inline float Approached(float value, float target, float step) {
    return value + std::clamp(target - value, -step, step);
}

}  // namespace Engine
