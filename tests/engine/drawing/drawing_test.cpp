/*
 * Checks how sprites and cameras become pixels on the screen, and when a new picture is painted at
 * all. The fixture holds a stage, a main camera and a small screen; the tests add sprites, let
 * Stage.Frame run the game and then read pixels. The way of asking matters: At demands the
 * finished picture, Painted paints as a window does and may leave an older picture standing, and
 * Shown reads what is there without painting.
 */
#include "engine/drawing/drawing.h"

#include <gmock/gmock.h>

#include "engine/drawing/camera.h"
#include "engine/drawing/renderer.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/sprite.h"
#include "engine/drawing/sprite_renderer.h"
#include "tests/engine/drawing/easel.h"
#include "tests/stage.h"

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr std::uint32_t Red = 0xff0000, Green = 0x00ff00, Blue = 0x0000ff, Black = 0;

/// A screen of 100 by 50 pixels; the camera sees 10 by 5 units.
struct DrawingTest : testing::Test {
    DrawingTest() {
        Drawing::Current().Screen(std::make_unique<Screen>(100, 50));
        // Half of the visible height: 5 units on 50 pixels make ten pixels to a unit, so world (1,
        // 1) lands on pixel (60, 35).
        Eye->OrthographicSize(2.5f);
        Eye->GameObject()->Tag("MainCamera");
    }

    // The pivot is the lower left corner and ten texels make a unit, so the sprite covers the 10
    // by 10 pixels to the right of and above its position.
    Ref<SpriteRenderer> Show(std::uint32_t color, Vector3 position) {
        auto shown = Stage.Add<SpriteRenderer>();
        shown->Sprite(std::make_shared<Sprite>(Plain(10, 10, 0xff000000 | color), Rect{0, 0, 10, 10}, Vector2{0, 0},
                                               SpriteBorder{}, 10));
        shown->Transform()->Position(position);
        return shown;
    }
    std::uint32_t At(int x, int y) {
        Drawing::Current().FinishedPicture();
        return Shown(x, y);
    }
    /// As a window shows it in this frame.
    std::uint32_t Painted(int x, int y) {
        Drawing::Current().PaintChanges();
        return Shown(x, y);
    }
    static std::uint32_t Shown(int x, int y) {
        const Texture& picture = *Drawing::Current().Screen().Picture();
        // Rows are stored from the top while the tests count from below. The alpha is cut off so
        // that plain 0xRRGGBB values compare.
        return picture.Row(picture.Height() - 1 - y)[x] & 0xffffff;
    }

    ::Stage Stage;
    // Must stay below Stage: members are made in the order of their declaration, and this one is
    // added to the Stage.
    Ref<Camera> Eye = Stage.Add<Camera>("Eye");
};

TEST_F(DrawingTest, ShowsSpritesWhereTheCameraSeesThem) {
    auto sprite = Show(Red, {1, 1});
    Stage.Frame();
    EXPECT_EQ(At(60, 35), Red);
    EXPECT_EQ(At(69, 44), Red);
    EXPECT_EQ(At(59, 35), Black);
    EXPECT_EQ(At(70, 35), Black);

    // Flipping mirrors the sprite at its pivot, from world x 1..2 to 0..1. With the camera at x 1
    // that is pixels 40 to 49.
    sprite->FlipX(true);
    Eye->Transform()->Position({1, 0});
    Stage.Frame();
    EXPECT_EQ(At(49, 35), Red);
    EXPECT_EQ(At(50, 35), Black);

    sprite->Enabled(false);
    Stage.Frame();
    EXPECT_EQ(At(49, 35), Black);
    Destroy(Eye->GameObject());
    Stage.Frame();
    EXPECT_THAT(Stage.Errors(), IsEmpty());
}

TEST_F(DrawingTest, OrdersByOrderThenDistanceThenAge) {
    auto first = Show(Red, {0, 0});
    Show(Green, {0, 0});
    // Blue is the youngest but lies five units farther away, and distance counts before age. Green
    // is the younger of the two near ones and wins.
    auto third = Show(Blue, {0, 0, 5});
    Stage.Frame();
    EXPECT_EQ(At(50, 25), Green);
    first->Transform()->Position({0, 0, -1});
    Stage.Frame();
    EXPECT_EQ(At(50, 25), Red);
    // A higher order beats distance: blue is still the farthest and now lies on top.
    third->SortingOrder(1);
    Stage.Frame();
    EXPECT_EQ(At(50, 25), Blue);
}

TEST_F(DrawingTest, DrawsOnlyWhenAskedAndAfterAChange) {
    // Counts paintings instead of drawing. Only calls without a camera view count, so a pass for
    // the fixture's camera adds nothing.
    struct Counter : Component, Drawable {
        void EngineEnabled() override { Drawing::Current().Add(*this); }
        void EngineDisabled() override { Drawing::Current().Remove(*this); }
        int SortingOrder() const override { return 0; }
        const Engine::Transform* WorldTransform() const override { return nullptr; }
        void Draw(Renderer&, const CameraView* view) override { Count += view == nullptr; }
        int Count = 0;
    };
    auto counter = Stage.Add<Counter>();
    Stage.Run(1);
    EXPECT_EQ(counter->Count, 0);
    At(0, 0);
    // Nothing has changed since the last question, so the finished picture serves again.
    At(1, 1);
    EXPECT_EQ(counter->Count, 1);
    counter->Transform()->Position({1, 0});
    At(0, 0);
    EXPECT_EQ(counter->Count, 2);
}

TEST_F(DrawingTest, KeepsItsPictureUntilAChangeIsInOrder) {
    const auto before = Show(Red, {0, 0}), after = Show(Green, {0, 0});
    after->Enabled(false);
    Stage.Frame();
    EXPECT_EQ(At(50, 25), Red);
    Drawing::Current().KeepPicture(2);
    before->Enabled(false);
    // Braces are evaluated from left to right, so the first entry is painted before the frame and
    // the second after it. Red is already off and green not yet on; without KeepPicture both
    // entries would be black.
    std::vector<std::uint32_t> shown{Painted(50, 25), (Stage.Frame(), Painted(50, 25))};
    after->Enabled(true);
    shown.push_back((Stage.Frame(), Painted(50, 25)));
    EXPECT_THAT(shown, ElementsAre(Red, Red, Green));

    Drawing::Current().Screen().Resize(200, 100);
    // Shown does not paint, so this is the old picture stretched to double size: green moves from
    // 50..59 and 25..34 to 100..119 and 50..69.
    EXPECT_EQ(Shown(110, 60), Green) << "until it is painted in the new size";

    Drawing::Current().KeepPicture(2);
    after->Enabled(false);
    EXPECT_EQ(At(50, 25), Black) << "for whoever asks";
}

TEST_F(DrawingTest, ShowsWhatIsNewFromItsFirstFrameOn) {
    // Turns its white sprite green in its first frame, so white on the screen would mean that it
    // was shown too early.
    struct Filled : Component {
        void EngineFirstFrame() override { GameObject()->GetComponent<SpriteRenderer>()->Color({0, 1, 0, 1}); }
    };
    const auto open = [this] { Show(0xffffff, {0, 0})->GameObject()->AddComponent<Filled>(); };
    Stage.Frame();
    open();
    EXPECT_EQ(Painted(50, 25), Black);
    Stage.Frame();
    EXPECT_EQ(Painted(50, 25), Green);

    Show(Blue, {0, 0, -1});
    // Each round leaves a new object waiting for its first frame. If painting waited for all of
    // them, the blue sprite would be put off for good.
    for (int frame = 0; frame < 2; ++frame) {
        Stage.Frame();
        open();
        Painted(50, 25);
    }
    EXPECT_EQ(Painted(50, 25), Blue) << "though something new comes in each frame";
}

TEST_F(DrawingTest, ConvertsBetweenWorldScreenAndViewport) {
    Eye->Transform()->Position({3, 1, -10});
    // The right half of the screen, with its middle at (75, 25). The point lies one unit to the
    // right of the camera, so at 85, and its depth is 2 + 10 = 12. The half shows 5 units across,
    // which gives 0.5 + 1 / 5 = 0.7 in the viewport.
    Eye->Viewport({0.5f, 0, 0.5f, 1});
    const Vector3 world{4, 1, 2};
    EXPECT_EQ(Eye->WorldToScreenPoint(world), Vector3(85, 25, 12));
    EXPECT_EQ(Eye->ScreenToWorldPoint({85, 25, 12}), world);
    EXPECT_EQ(Eye->WorldToViewportPoint(world), Vector3(0.7f, 0.5f, 12));
    EXPECT_EQ(Eye->ViewportToScreenPoint({1, 1, 0}), Vector3(100, 50, 0));
    EXPECT_EQ(Camera::Main(), Eye);
    Eye->GameObject()->Active(false);
    EXPECT_EQ(Camera::Main(), nullptr);
}

TEST_F(DrawingTest, CamerasLieOverEachOtherAndFillTextures) {
    Show(Red, {0, 0})->GameObject()->Layer(3);
    auto texture = std::make_shared<Texture>(20, 20);
    auto other = Stage.Add<Camera>("Other");
    other->CullingMask(1u << 3);
    other->TargetTexture(texture);
    other->BackgroundColor(Color::Clear());
    Eye->CullingMask(~(1u << 3));
    Stage.Frame();
    EXPECT_EQ(At(50, 25), Black);
    // Row 9 from the top of 20 is row 10 from below: the middle, where the sprite has its lower
    // left corner.
    EXPECT_EQ(texture->Row(9)[10], 0xff000000 | Red);
    EXPECT_EQ(texture->Row(0)[0], 0u);

    other->TargetTexture(nullptr);
    // The greater depth puts this camera on top of Eye. Its clear background lets Eye's blue
    // through wherever it sees no sprite.
    other->Depth(1);
    other->OrthographicSize(2.5f);
    Eye->BackgroundColor({0, 0, 1, 1});
    Stage.Frame();
    EXPECT_EQ(At(50, 25), Red);
    EXPECT_EQ(At(0, 0), Blue);
}

}  // namespace
