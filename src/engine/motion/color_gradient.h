#pragma once

#include <vector>

#include "engine/maths/color.h"

namespace Engine {

/// Colours over a range of 0 to 1; the alpha has keys of its own.
struct ColorGradient {
    struct ColorKey {
        float Time = 0;
        Color Value = Color::White();

        template <class Type>
        static void Describe(Type& type) {
            type.Field("Time", &ColorKey::Time).Field("Value", &ColorKey::Value);
        }
    };
    struct AlphaKey {
        float Time = 0;
        float Value = 1;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("Time", &AlphaKey::Time).Field("Value", &AlphaKey::Value);
        }
    };

    /// In the order of their times. Without alpha keys it is opaque, without colour keys white.
    std::vector<ColorKey> Colors;
    std::vector<AlphaKey> Alphas;

    Color Evaluate(float t) const;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Colors", &ColorGradient::Colors).Field("Alphas", &ColorGradient::Alphas);
    }
};

}  // namespace Engine
