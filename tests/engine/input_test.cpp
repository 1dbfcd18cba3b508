/*
 * Feeds events into Input and checks what each frame shows of them. Events wait in a queue until
 * NextFrame takes as many as one frame can show without losing a press or a release; the rest is
 * left for the following frames. States are therefore only examined after NextFrame.
 */
#include "engine/input/input.h"

#include <gmock/gmock.h>

using namespace Engine;
using Kind = InputEvent::Kind;

namespace {

/// What a frame shows of the pointer: "down", "held", "up".
std::string PointerOf(const Input& input) {
    // The column is always last and is cut to a whole number, so even an idle frame yields a text.
    std::string seen;
    if (input.PointerDown()) seen += "down ";
    if (input.PointerHeld()) seen += "held ";
    if (input.PointerUp()) seen += "up ";
    return seen + std::to_string(static_cast<int>(input.Pointer().X));
}

}  // namespace

// Both clicks are fed before the first frame. That frame stops after the press at 10, the second
// takes the move to 11 and the release at 12, and the next two do the same from 20. The fifth
// finds nothing left and keeps the position.
TEST(Input, ShowsAClickThatIsFasterThanAFrame) {
    Input input;
    for (int x : {10, 20}) {
        input.Feed({Kind::PointerMoved, {float(x), 5}});
        input.Feed({Kind::PointerDown, {float(x), 5}});
        input.Feed({Kind::PointerMoved, {float(x + 1), 5}});
        input.Feed({Kind::PointerUp, {float(x + 2), 5}});
    }
    for (const char* expected : {"down held 10", "up 12", "down held 20", "up 22", "22"}) {
        input.NextFrame();
        EXPECT_EQ(PointerOf(input), expected);
    }
}

// The last number of an event tells the fingers apart. Lifting the second doesn't release the
// pointer, which follows the first. An ended touch is shown for one frame and then dropped.
TEST(Input, FollowsEveryFingerAndLetsTheFirstPoint) {
    Input input;
    input.Feed({Kind::PointerDown, {10, 0}, 1});
    input.Feed({Kind::PointerDown, {50, 0}, 2});
    input.NextFrame();
    ASSERT_EQ(input.Touches().size(), 2u);
    EXPECT_EQ(input.Touches()[1].Phase, Touch::State::Began);
    input.Feed({Kind::PointerUp, {51, 0}, 2});
    input.NextFrame();
    EXPECT_EQ(PointerOf(input), "held 10");
    EXPECT_EQ(input.Touches()[0].Phase, Touch::State::Stationary);
    EXPECT_EQ(input.Touches()[1].Phase, Touch::State::Ended);
    input.NextFrame();
    EXPECT_EQ(input.Touches().size(), 1u);
}

// The repeated press is a stroke of its own, making three with "a". The release can't share a
// frame with its press, so it waits for the second frame, and "b", typed after it, waits as well.
TEST(Input, KeepsTheOrderOfTyping) {
    Input input;
    EXPECT_EQ(KeyNamed("space"), Key::Space);
    EXPECT_EQ(KeyNamed("Left"), Key::Left);
    EXPECT_EQ(KeyNamed("Nonsense"), Key::None);
    input.Feed({.What = Kind::Typed, .Text = "a"});
    input.Feed({.What = Kind::KeyDown, .Key = Key::Left});
    input.Feed({.What = Kind::KeyDown, .Key = Key::Left});
    input.Feed({.What = Kind::KeyUp, .Key = Key::Left});
    input.Feed({.What = Kind::Typed, .Text = "b"});
    input.NextFrame();
    EXPECT_TRUE(input.KeyDown(Key::Left));
    ASSERT_EQ(input.Strokes().size(), 3u);
    EXPECT_EQ(input.Strokes()[0].Text, "a");
    EXPECT_EQ(input.Strokes()[2].Key, Key::Left);
    input.NextFrame();
    EXPECT_TRUE(input.KeyUp(Key::Left));
    EXPECT_FALSE(input.KeyHeld(Key::Left));
    EXPECT_EQ(input.Strokes()[0].Text, "b");
}

// An action counts as down for one frame only, whereas an axis keeps its last value until another
// event moves it. The value travels in the X of the position.
TEST(Input, ReadsAGamepadByNames) {
    Input input;
    input.Feed({.What = Kind::ActionDown, .Text = "Enter"});
    input.Feed({.What = Kind::AxisMoved, .Position = {-0.5f, 0}, .Text = "UIHorizontal"});
    input.NextFrame();
    EXPECT_TRUE(input.Gamepad().Down("Enter"));
    EXPECT_FALSE(input.Gamepad().Down("Escape"));
    input.NextFrame();
    EXPECT_FALSE(input.Gamepad().Down("Enter"));
    EXPECT_EQ(input.Gamepad().Axis("UIHorizontal"), -0.5f);
}
