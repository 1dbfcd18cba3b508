/*
 * Sorts key frames by time once, then evaluates the cubic Hermite curve between the two around a
 * given time.
 */
#include "engine/motion/animation_curve.h"

#include <algorithm>

namespace Engine {

AnimationCurve::AnimationCurve(std::vector<Key> keys) : _keys(std::move(keys)) {
    std::ranges::stable_sort(_keys, {}, &Key::Time);
}

AnimationCurve AnimationCurve::Linear(float startTime, float startValue, float endTime, float endValue) {
    float slope = endTime > startTime ? (endValue - startValue) / (endTime - startTime) : 0;
    return AnimationCurve({{startTime, startValue, slope, slope}, {endTime, endValue, slope, slope}});
}

float AnimationCurve::Evaluate(float time) const {
    if (_keys.empty()) return 0;
    // The first key later than the time, so the length below is above 0 even where keys share a
    // time.
    auto next = std::ranges::upper_bound(_keys, time, {}, &Key::Time);
    if (next == _keys.begin()) return next->Value;
    const Key& from = next[-1];
    if (next == _keys.end()) return from.Value;
    float length = next->Time - from.Time;
    float t = (time - from.Time) / length;
    float rest = 1 - t;
    // With keys (0, 0) and (2, 4) and slopes of 2, time 1 has t = 0.5 and gives 0.5 + 1.5 = 2.
    return rest * rest * ((1 + 2 * t) * from.Value + t * length * from.OutTangent) +
           t * t * ((3 - 2 * t) * next->Value - rest * length * next->InTangent);
}

}  // namespace Engine
