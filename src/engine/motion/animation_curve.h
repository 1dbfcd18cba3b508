#pragma once

#include <vector>

namespace Engine {

/// A value over time, drawn smoothly through its key frames.
class AnimationCurve {
  public:
    struct Key {
        float Time = 0, Value = 0;
        /// The slope on arrival at this key and on leaving it.
        float InTangent = 0, OutTangent = 0;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("Time", &Key::Time)
                .Field("Value", &Key::Value)
                .Field("InTangent", &Key::InTangent)
                .Field("OutTangent", &Key::OutTangent);
        }
    };

    AnimationCurve() = default;
    /// Keys in any order.
    explicit AnimationCurve(std::vector<Key> keys);
    static AnimationCurve Linear(float startTime, float startValue, float endTime, float endValue);

    /// Before the first and after the last key their values hold; 0 without keys.
    float Evaluate(float time) const;

    const std::vector<Key>& Keys() const { return _keys; }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Keys", &AnimationCurve::_keys);
    }

  private:
    std::vector<Key> _keys;
};

}  // namespace Engine
