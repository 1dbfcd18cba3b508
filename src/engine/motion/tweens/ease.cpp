#include "engine/motion/tweens/ease.h"

#include <cmath>
#include <numbers>

namespace Engine {
namespace {

constexpr float Pi = std::numbers::pi_v<float>;

float Sine(float t) { return 1 - std::cos(t * Pi / 2); }
float Quad(float t) { return t * t; }
float Cubic(float t) { return t * t * t; }
float Back(float t) {
    constexpr float Overshoot = 1.70158f;
    return t * t * ((Overshoot + 1) * t - Overshoot);
}
float Elastic(float t) {
    constexpr float Period = 0.3f;
    return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - Period / 4) * 2 * Pi / Period);
}
/// Four hops, each half as long and a quarter as high as the one before, seen from the end.
float Bounce(float t) {
    constexpr float Steepness = 7.5625f, Hop = 1 / 2.75f;
    float fromEnd = 1 - t;
    if (fromEnd < Hop) return 1 - Steepness * fromEnd * fromEnd;
    float middle = fromEnd < 2 * Hop ? 1.5f : fromEnd < 2.5f * Hop ? 2.25f : 2.625f;
    float height = fromEnd < 2 * Hop ? 0.75f : fromEnd < 2.5f * Hop ? 0.9375f : 0.984375f;
    float x = fromEnd - middle * Hop;
    return 1 - (Steepness * x * x + height);
}

/// In the order of the enumeration, three eases each: in, out, in and out.
constexpr float (*Families[])(float) = {Sine, Quad, Cubic, Back, Elastic, Bounce};

}  // namespace

float Evaluate(Ease ease, float progress) {
    if (ease == Ease::Default) ease = DefaultEase;
    if (progress <= 0) return 0;
    if (progress >= 1) return 1;
    // Data may give an ease by a number that none has.
    if (ease < Ease::InSine || ease > Ease::InOutBounce) return progress;
    int index = static_cast<int>(ease) - static_cast<int>(Ease::InSine);
    auto family = Families[index / 3];
    switch (index % 3) {
        case 0:
            return family(progress);
        case 1:
            return 1 - family(1 - progress);
        default:
            return progress < 0.5f ? family(progress * 2) / 2 : 1 - family(2 - progress * 2) / 2;
    }
}

}  // namespace Engine
