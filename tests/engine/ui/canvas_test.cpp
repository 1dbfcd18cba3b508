/*
 * Paints canvases on a small screen and reads single pixels back, to pin down scale, painting
 * order, group opacity, clipping and how a canvas finds its place. Board supplies the canvas, and
 * its See runs a frame before it reads, so a change made between two looks is already laid out and
 * painted. Pixels count from the lower left.
 */
#include "engine/ui/canvas.h"

#include <gtest/gtest.h>

#include "engine/drawing/camera.h"
#include "engine/drawing/renderer.h"
#include "engine/ui/clip.h"
#include "tests/engine/ui/board.h"

namespace Engine {
namespace {

TEST(Canvas, PlacesOfElementsArePixelsWhateverTheScale) {
    Board board;
    // The 60 by 40 screen allows a scale of 60 / 30 = 2 across and 40 / 10 = 4 upwards, and the
    // smaller one wins. The canvas still fills the screen, so it becomes 30 by 20 of its own
    // units.
    board.Canvas->ReferenceSize({30, 10});
    const Ref<Image> image = board.Add({5, 2, 10, 4}, Red);
    board.Frame();
    EXPECT_EQ(board.Canvas->ScaleFactor(), 2);
    EXPECT_EQ(board.Canvas->RectTransform()->Rect().Size(), (Vector2{30, 20}));
    EXPECT_EQ(image->Transform()->Position(), (Vector3{10, 4, 0}));
    EXPECT_EQ(board.See(10, 4), 0xff0000u);
    // At scale 2 the image covers x from 10 to 29 and y from 4 to 11, so this is its last pixel.
    EXPECT_EQ(board.See(29, 11), 0xff0000u);
    EXPECT_EQ(board.See(30, 11), 0u);

    Drawing::Current().Screen(std::make_unique<Screen>(30, 40));
    EXPECT_EQ(board.See(5, 2), 0xff0000u);
    EXPECT_EQ(image->Transform()->Position(), (Vector3{5, 2, 0}));
}

TEST(Canvas, HigherOnesAndLaterElementsAreInFront) {
    Board board;
    board.Add({0, 0, 20, 20}, Red);
    const Ref<Image> second = board.Add({10, 0, 20, 20}, Green);
    EXPECT_EQ(board.See(15, 5), 0x00ff00u);
    second->Transform()->SiblingIndex(0);
    EXPECT_EQ(board.See(15, 5), 0xff0000u);

    const Ref<Canvas> other = Board::AddCanvas("Other");
    board.Add({0, 0, 20, 20}, Blue, other->Transform());
    EXPECT_EQ(board.See(15, 5), 0x0000ffu);
    board.Canvas->SortingOrder(1);
    EXPECT_EQ(board.See(15, 5), 0xff0000u);
}

TEST(Canvas, GroupsInsideEachOtherMultiply) {
    Board board;
    const Ref<Image> outer = board.Add({0, 0, 20, 20}, Color::Clear());
    const Ref<Image> inner = board.Add({0, 0, 20, 20}, Red, outer->Transform());
    const Ref<CanvasGroup> outerGroup = outer->GameObject()->AddComponent<CanvasGroup>();
    const Ref<CanvasGroup> innerGroup = inner->GameObject()->AddComponent<CanvasGroup>();
    outerGroup->Alpha(0.5f);
    innerGroup->Alpha(0.4f);
    EXPECT_FLOAT_EQ(inner->InheritedOpacity(), 0.2f);
    EXPECT_EQ(board.See(5, 5), 0x330000u);
    innerGroup->Alpha(1.5f);
    // The value is kept as it was set but counts as 1 when painting: 0.5 * 255 rounds to 0x80,
    // where a factor of 0.75 would give 0xbf.
    EXPECT_EQ(innerGroup->Alpha(), 1.5f);
    EXPECT_EQ(board.See(5, 5), 0x800000u);
}

TEST(Canvas, AGroupShowsNothingOfWhatIsHiddenInIt) {
    Board board;
    const Ref<Image> legs = board.Add({0, 0, 20, 20}, Red);
    board.Add({0, 0, 20, 20}, {0, 0, 1, 1}, legs->Transform());
    legs->GameObject()->AddComponent<CanvasGroup>()->Alpha(0.5f);
    // The group fades as a whole, after blue has covered red. Fading each image by itself would
    // leave about a quarter of the red in this pixel.
    EXPECT_EQ(board.See(5, 5), 0x000080u);
}

class Window : public Component, public IClip {
  public:
    void Push(Renderer& renderer, const Affine& place, Rect area) const override { renderer.PushClip(place, area); }
};

TEST(Canvas, ClipsHoldForWhatIsBelowThem) {
    Board board;
    const Ref<Image> frame = board.Add({0, 0, 20, 20}, Color::Clear());
    frame->GameObject()->AddComponent<Window>();
    const Ref<Image> inner = board.Add({5, 0, 10, 40}, Color::Clear(), frame->Transform());
    inner->GameObject()->AddComponent<Window>();
    // Both windows cut this one: the inner to x from 5 to 14, the outer to y from 0 to 19.
    board.Add({0, 0, 40, 40}, Red, inner->Transform());
    board.Add({0, 0, 7, 30}, Green, frame->Transform());
    board.Add({30, 0, 10, 10}, Blue);
    EXPECT_EQ(board.See(5, 19), 0x00ff00u);
    EXPECT_EQ(board.See(5, 20), 0u);
    EXPECT_EQ(board.See(14, 5), 0xff0000u);
    EXPECT_EQ(board.See(15, 5), 0u);
    EXPECT_EQ(board.See(35, 5), 0x0000ffu);
}

TEST(Canvas, OneThatFillsACameraFollowsIt) {
    Board board;
    const Ref<Camera> camera = board.Add<Camera>("Camera");
    camera->Transform()->Position({3, 4, -10});
    board.Canvas->RenderMode(RenderMode::Camera);
    board.Canvas->WorldCamera(camera);
    board.Add({5, 2, 10, 4}, Red);
    EXPECT_EQ(board.See(5, 2), 0xff0000u);
    camera->OrthographicSize(1);
    camera->Transform()->Position({30, 4, -10});
    EXPECT_EQ(board.See(5, 2), 0xff0000u);
    EXPECT_EQ(board.See(14, 5), 0xff0000u);
    EXPECT_EQ(board.See(15, 5), 0u);
}

TEST(Canvas, OneThatIsHungIntoAnotherFillsItsPlace) {
    Board board;
    const Ref<Canvas> room = Board::AddCanvas("Room");
    board.Add({0, 0, 100, 100}, Red, room->Transform());
    // This frame shows the room as a canvas of its own, so the test covers the change from filling
    // the screen to filling a place.
    board.Frame();
    const Ref<Image> place = board.Add({10, 10, 20, 20}, Color::Clear());
    room->Transform()->Parent(place->Transform());
    EXPECT_EQ(board.See(9, 9), 0u);
    EXPECT_EQ(board.See(10, 10), 0xff0000u);
    EXPECT_EQ(room->RectTransform()->Rect().Size(), (Vector2{20, 20}));
}

}  // namespace
}  // namespace Engine
