/*
 * Evaluates a gradient by finding the two keys around a time and mixing them, separately for
 * colours and alphas.
 */
#include "engine/motion/color_gradient.h"

#include <algorithm>

#include "engine/motion/mix.h"

namespace Engine {
namespace {

template <class Key, class Value>
Value Between(const std::vector<Key>& keys, float t, Value withoutKeys) {
    if (keys.empty()) return withoutKeys;
    // The next key is strictly later than `t`, so the division below is never by zero: 0.3 between
    // 0.2 and 0.6 gives 0.25.
    auto next = std::ranges::upper_bound(keys, t, {}, &Key::Time);
    if (next == keys.begin()) return next->Value;
    const Key& from = next[-1];
    if (next == keys.end()) return from.Value;
    return Mix(from.Value, next->Value, (t - from.Time) / (next->Time - from.Time));
}

}  // namespace

Color ColorGradient::Evaluate(float t) const {
    return Between(Colors, t, Color::White()).WithAlpha(Between(Alphas, t, 1.f));
}

}  // namespace Engine
