#pragma once

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Engine {

/// A number that follows another as if it hung on it.
struct Spring {
    float Position = 0, Speed = 0;

    /// `frequency` in swings a second. A `damping` of 1 arrives without swinging beyond.
    void Follow(float target, float frequency, float damping, float seconds) {
        constexpr float LongestStep = 1.0f / 120, LongestTime = 1;
        const float pull = 2 * std::numbers::pi_v<float> * frequency;
        for (seconds = std::min(seconds, LongestTime); seconds > 0; seconds -= LongestStep) {
            const float step = std::min(seconds, LongestStep);
            // Solved for the speed after the step, so that no numbers in a file can make it swing up.
            Speed = (Speed + step * pull * pull * (target - Position)) /
                    (1 + step * std::abs(2 * damping * pull) + step * step * pull * pull);
            Position += step * Speed;
        }
    }
};

}  // namespace Engine
