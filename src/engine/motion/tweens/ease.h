#pragma once

namespace Engine {

/// How a value moves from its start to its end. `Back` and `Elastic` go past them on the way.
enum class Ease {
    Default,
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic,
    InBounce,
    OutBounce,
    InOutBounce,
};

/// What `Ease::Default` stands for.
inline constexpr Ease DefaultEase = Ease::OutQuad;

/// The eased share of the way at `progress`, 0 to 1.
float Evaluate(Ease ease, float progress);

}  // namespace Engine
