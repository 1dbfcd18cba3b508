#pragma once

#include "engine/core/callback.h"
#include "engine/maths/color.h"

namespace Tovrik::Wrenfold {

/// How indicators flash. A resource that many of them share: "Rooms/Pulse".
struct IndicatorSettings {
    Engine::Color flashColor = Engine::Color::White();
    /// How much of the colour is mixed in at the most.
    float flashAmount = 0.243f;
    /// Seconds: for the way up and again for the way down, and of rest.
    float speed = 0.7f, delayBetweenFlash = 1;
    bool isActive = true;
    /// For whoever edits the values while the game runs.
    mutable Engine::CallbackList<void()> OnValuesChanged;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("flashColor", &IndicatorSettings::flashColor)
            .Field("flashAmount", &IndicatorSettings::flashAmount)
            .Field("speed", &IndicatorSettings::speed)
            .Field("delayBetweenFlash", &IndicatorSettings::delayBetweenFlash)
            .Field("isActive", &IndicatorSettings::isActive);
    }
};

}  // namespace Tovrik::Wrenfold
