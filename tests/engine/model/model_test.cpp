/*
 * Traces a figure from text to movement: motion text is parsed into per-frame tracks, a player
 * blends those tracks into shared parameters, a layered model turns parameters into joint
 * positions, and physics lets one parameter trail another. The parameters are the meeting point.
 * Values are set first and take effect at the next update, which is why some updates here pass no
 * time at all.
 */
#include <gmock/gmock.h>

#include "engine/model/layered_model.h"
#include "engine/model/model_motion.h"
#include "engine/model/model_physics.h"
#include "engine/model/motion_player.h"
#include "engine/types/json.h"
#include "tests/stage.h"

namespace {

using namespace Engine;
using namespace testing;

std::shared_ptr<ModelMotion> MotionOf(std::string_view text) {
    return std::make_shared<ModelMotion>(ModelMotion::Parse(text));
}

TEST(ModelMotion, PassesThroughItsFramesAndNeverBeyondThem) {
    // Five frames make four steps, so at 2 frames a second the motion lasts 2 seconds. The star
    // yields two tracks, and HEAD's single value is repeated to fill five frames.
    const auto motion = MotionOf("# A wink\r\nFramesPerSecond=2\r\nEYE_* = 1, 0, 0, 1, 1\r\nHEAD=3\r\n");
    EXPECT_EQ(motion->Duration(), 2);
    ASSERT_EQ(motion->Tracks.size(), 3);
    const ModelMotion::Track& eye = motion->Tracks[1];
    EXPECT_EQ(eye.Parameter, "EYE_R");
    // At takes a frame number, not seconds. Frame 1.5 lies between two zeros, where a smoothed
    // curve could otherwise dip below them.
    EXPECT_EQ(eye.At(1.5f), 0);
    EXPECT_EQ(eye.At(3), 1);
    for (float frame = -1; frame < 6; frame += 0.1f) EXPECT_THAT(eye.At(frame), AllOf(Ge(0), Le(1)));
    EXPECT_THAT(motion->Tracks[2].Frames, ElementsAre(3, 3, 3, 3, 3));
}

TEST(ModelMotion, RefusesWhatItCannotPlay) {
    for (const char* text : {"", "HEAD", "HEAD=", "HEAD=1,,2", "HEAD=NaN", "HEAD=1e99", "FramesPerSecond=0\nHEAD=1"})
        EXPECT_THROW(ModelMotion::Parse(text), std::runtime_error) << text;
}

TEST(MotionPlayer, GoesByPriorityAndLeavesAllAtRest) {
    ModelParameters parameters;
    const int head = parameters.Declare("HEAD"), arm = parameters.Declare("ARM");
    parameters.Rest(arm, 2);
    MotionPlayer player(parameters);
    const auto wave = MotionOf("FramesPerSecond=1\nARM=10,10,10"), nod = MotionOf("FramesPerSecond=1\nHEAD=5,5");
    const ModelSettings::Motion how{.FadeIn = 0.5f, .FadeOut = 0.5f};

    ASSERT_TRUE(player.Start(wave, how, 2));
    // Half of the fade-in has passed, so ARM is half way from its rest at 2 to 10, which is 6.
    player.Update(0.25f);
    EXPECT_FLOAT_EQ(parameters[arm], 6);
    player.Update(0.25f);
    EXPECT_FALSE(player.Start(nod, how, 1));
    ASSERT_TRUE(player.Start(nod, how, 3));
    player.Update(0.25f);
    EXPECT_FLOAT_EQ(parameters[arm], 6);
    EXPECT_FLOAT_EQ(parameters[head], 2.5f);

    player.Update(0.75f);
    EXPECT_TRUE(player.IsFinished());
    player.Update(60);
    EXPECT_EQ(parameters[arm], 2);
    EXPECT_EQ(parameters[head], 0);
    EXPECT_FALSE(player.Update(1));
}

TEST(MotionPlayer, HoldsALastFrameUntilItIsReleasedOrAnotherBegins) {
    ModelParameters parameters;
    const int head = parameters.Declare("HEAD"), arm = parameters.Declare("ARM");
    MotionPlayer player(parameters);
    const auto wave = MotionOf("FramesPerSecond=1\nARM=0,10"), nod = MotionOf("FramesPerSecond=1\nHEAD=5,5");
    const ModelSettings::Motion how{.FadeIn = 0, .FadeOut = 0.5f};

    player.Start(wave, how, 3);
    player.Hold();
    player.Update(60);
    EXPECT_TRUE(player.IsFinished());
    EXPECT_EQ(parameters[arm], 10);
    player.Release();
    player.Update(0.25f);
    EXPECT_FLOAT_EQ(parameters[arm], 5);

    player.Start(wave, how, 3);
    player.Hold();
    player.Update(60);
    // Priority 1 is enough although the held motion began with 3, because that one has already
    // finished.
    ASSERT_TRUE(player.Start(nod, how, 1));
    player.Update(0.6f);
    EXPECT_EQ(parameters[arm], 0);
    EXPECT_EQ(parameters[head], 5);
}

TEST(LayeredModel, JointsCarryEachOtherAndTheRightSideMirrorsTheLeft) {
    Stage stage;
    LayeredModel model(FromJson<ModelFigure>(R"({
        "Joints": {
          "body": {"Moves": [{"By": "HOP", "Y": [0, -100]}]},
          "arm-*": {"On": "body", "Pivot": [10, 0], "Moves": [{"By": "ARM_*", "Turn": [0, -90], "Unless": ["TIED"]}]}},
        "HitAreas": {"left": {"On": "arm-l", "Area": [5, 45, 10, 10]}, "right": {"On": "arm-r", "Area": [-15, 45, 10, 10]}}
        })"),
                       {});
    // A value of 5 goes no further than the end of a move. The left area's centre hangs 50 below
    // its pivot at x 10; the turn swings it out to x 60 and the hop lifts it by 100. The figure
    // counts Y downwards, HitTest upwards.
    for (const char* id : {"HOP", "ARM_L", "ARM_R"}) model.Parameters().Set(id, 5);
    model.Update(0);
    EXPECT_TRUE(model.HitTest("left", {60, 100}));
    EXPECT_TRUE(model.HitTest("right", {-60, 100}));
    // TIED holds back the turn but not the hop: 50 below a body lifted by 100 is y 50.
    model.Parameters().Set("TIED", 1);
    model.Update(0);
    EXPECT_FALSE(model.HitTest("left", {60, 100}));
    EXPECT_TRUE(model.HitTest("left", {10, 50}));
}

TEST(ModelPhysics, LagsSwingsBeyondAndComesToRestEvenAfterALongFrame) {
    Stage stage;
    auto physics = FromJson<ModelPhysics>(R"({"Swings": {"HAIR": {"Follows": {"HEAD": 1}, "Damping": 0.2}}})");
    ModelParameters parameters;
    const int head = parameters.Declare("HEAD"), hair = parameters.Declare("HAIR");
    const auto hairAfter = [&](float seconds) {
        parameters[hair] = 0;
        physics.Update(parameters, seconds);
        return parameters[hair];
    };
    hairAfter(0);
    parameters[head] = 1;
    EXPECT_LT(hairAfter(0.05f), -0.8f);
    EXPECT_GT(hairAfter(0.45f), 0.2f);
    // HEAD stays at 1, yet HAIR settles at 0, since it answers to movement and not to position.
    for (int frame = 0; frame < 5; ++frame) hairAfter(1000);
    EXPECT_NEAR(hairAfter(0.1f), 0, 0.01f);
}

}  // namespace
