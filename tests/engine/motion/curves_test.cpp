/*
 * Checks the pure functions that shape movement over time: eases from progress to share, curves
 * through keys with slopes, and gradients of colour. Each is evaluated inside its range, where
 * values can be worked out by hand, and mostly beyond it, where the ends hold.
 */
#include <gmock/gmock.h>

#include "engine/motion/animation_curve.h"
#include "engine/motion/color_gradient.h"
#include "engine/motion/tweens/ease.h"

using namespace Engine;

TEST(Ease, FollowsItsShape) {
    struct Case {
        Ease Way;
        float Progress, Share;
    };
    for (auto [way, progress, share] : std::vector<Case>{
             {Ease::Linear, 0.3f, 0.3f},
             {Ease::Default, 0.5f, 0.75f},
             {Ease::InOutSine, 0.25f, 0.146447f},
             {Ease::OutSine, 0.5f, 0.707107f},
             {Ease::InCubic, 0.5f, 0.125f},
             {Ease::OutBounce, 0.5f, 0.765625f},
             {Ease::InOutBounce, 0.25f, 0.1171875f},
             {Ease::InBack, 0.5f, -0.0876975f},
         })
        EXPECT_NEAR(Evaluate(way, progress), share, 1e-5f) << static_cast<int>(way) << " at " << progress;
    // Goes through the enum by number up to InOutBounce, so an ease added after that one would not
    // be visited.
    for (int way = 0; way <= static_cast<int>(Ease::InOutBounce); ++way) {
        EXPECT_EQ(Evaluate(static_cast<Ease>(way), -1), 0);
        EXPECT_NEAR(Evaluate(static_cast<Ease>(way), 0.0001f), 0, 0.002f) << way;
        EXPECT_NEAR(Evaluate(static_cast<Ease>(way), 0.9999f), 1, 0.002f) << way;
        EXPECT_EQ(Evaluate(static_cast<Ease>(way), 2), 1);
    }
}

TEST(AnimationCurve, GoesThroughItsKeysWithTheirSlopes) {
    // The keys are given out of order on purpose: evaluation has to go by their times.
    AnimationCurve curve({{2, 1}, {0, 0}, {3, -1, -2, 0}});
    EXPECT_EQ(curve.Evaluate(-1), 0);
    EXPECT_EQ(curve.Evaluate(1), 0.5f);
    EXPECT_EQ(curve.Evaluate(2), 1);
    EXPECT_EQ(curve.Evaluate(9), -1);
    EXPECT_LT(curve.Evaluate(2.5f), 0.5f);
    EXPECT_EQ(AnimationCurve().Evaluate(0.5f), 0);
    // A quarter of the way from 10 to 20 is 12.5.
    EXPECT_FLOAT_EQ(AnimationCurve::Linear(0, 10, 4, 20).Evaluate(1), 12.5f);
}

TEST(ColorGradient, MixesColoursAndAlphaByTheirOwnKeys) {
    // The alpha of 0.2 inside the colour keys is ignored. At 0.75 alpha is half way between its
    // own keys at 0.5 and 1, while the colour is three quarters towards blue.
    ColorGradient gradient{{{0, {1, 0, 0, 0.2f}}, {1, {0, 0, 1, 0.2f}}}, {{0.5f, 0}, {1, 1}}};
    EXPECT_EQ(gradient.Evaluate(0.75f), (Color{0.25f, 0, 0.75f, 0.5f}));
    EXPECT_EQ(gradient.Evaluate(-1), (Color{1, 0, 0, 0}));
    EXPECT_EQ(ColorGradient().Evaluate(0.5f), Color::White());
}
