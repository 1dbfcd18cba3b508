/*
 * Drives toggle, slider, scroll view and pull-to-refresh with pointer, wheel and key events, and
 * compares what they report and paint. Each event runs a frame, so a control has reacted before
 * the next line. Listeners collect the reported values, which also shows which changes are not
 * reported. Shelf prepares the scroll view for the last tests.
 */
#include <gmock/gmock.h>

#include "engine/ui/controls/pull_to_refresh.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/controls/toggle.h"
#include "tests/engine/ui/board.h"

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::FloatNear;
using testing::Pointwise;

template <class T>
Ref<T> Give(const Ref<Image>& image) {
    return image->GameObject()->AddComponent<T>();
}

TEST(Toggle, SwitchesByMouseAndKeyboardAndShowsItsMark) {
    Board board;
    const Ref<Toggle> toggle = Give<Toggle>(board.Add({0, 0, 20, 20}, Red));
    toggle->Mark(board.Add({5, 5, 10, 10}, Green, toggle->Transform()));
    std::vector<bool> values;
    toggle->OnValueChanged.Add({[&](bool isOn) { values.push_back(isOn); }});
    EXPECT_EQ(board.See(7, 7), 0xff0000u);
    board.Click({2, 2});
    EXPECT_EQ(board.See(7, 7), 0x00ff00u);
    board.Strike(Key::Space);
    // The space key has already switched it off, so setting the same value again reports nothing.
    // The click below is ignored because the toggle is no longer interactable.
    toggle->IsOn(false);
    toggle->Interactable(false);
    board.Click({2, 2});
    EXPECT_THAT(values, ElementsAre(true, false));
}

TEST(Slider, FollowsPointerKeysAndCode) {
    Board board;
    const Ref<Slider> slider = Give<Slider>(board.Add({10, 0, 40, 10}, Red));
    const Ref<Image> handle = board.Add({0, 0, 4, 10}, Blue, slider->Transform());
    handle->RectTransform()->Pivot({0.5f, 0});
    slider->FillRect(board.Add({0, 0, 0, 10}, Green, slider->Transform())->RectTransform());
    slider->HandleRect(handle->RectTransform());
    slider->MaxValue(10);
    std::vector<float> values;
    slider->OnValueChanged.Add({[&](float value) { values.push_back(value); }});

    // The slider spans x from 10 to 50 for values from 0 to 10, so 4 pixels are one step: (30 -
    // 10) / 4 = 5. The pointer may leave its height while dragging, and 90 is held at 10.
    board.Press({30, 5});
    EXPECT_EQ(slider->Value(), 5);
    board.Point({34, 20});
    board.Point({90, 20});
    board.Release({90, 20});
    // By its handle it is taken where it is.
    board.Press({49, 5});
    // The handle stands around 50 and was gripped at 49 without a jump. Moving 8 pixels left takes
    // 2 off the value, from 10 to 8, and the arrow key takes off one more.
    board.Point({41, 5});
    board.Release({41, 5});
    board.Strike(Key::Left);
    slider->Value(-3);
    slider->SetValueQuietly(5);
    EXPECT_THAT(values, Pointwise(FloatNear(1e-4f), {5, 6, 10, 8, 7, 0}));
    EXPECT_EQ(board.See(27, 5), 0x00ff00u);
    EXPECT_EQ(board.See(30, 5), 0x0000ffu);
    EXPECT_NE(board.See(33, 5), 0x00ff00u);
}

/// A view of 40 units on a content of 100.
struct Shelf : Board {
    Ref<Image> Frame_ = Board::Add({0, 0, 60, 40}, Color::Black());
    // The initializers run in the order of declaration: the view needs the frame, and the content
    // below needs the view as its parent.
    Ref<ScrollView> View = Give<ScrollView>(Frame_);
    // With its lower edge at -60 and a height of 100, the top of the content meets the top of the
    // view at 40. That is position 1; position 0 puts the lower edge at 0.
    Ref<RectTransform> Content = Board::Add({0, -60, 60, 100}, Red, View->Transform())->RectTransform();

    Shelf() { View->Content(Content); }
    float Y() const { return View->NormalizedPosition().Y; }
};

TEST(ScrollView, IsDraggedTurnedAndSetWithinItsEnds) {
    Shelf shelf;
    EXPECT_EQ(shelf.Y(), 1);
    shelf.View->NormalizedPosition({0, 0.5f});
    EXPECT_EQ(shelf.Content->AnchoredPosition(), (Vector2{0, -30}));

    shelf.Press({30, 5});
    shelf.Point({50, 25});
    EXPECT_EQ(shelf.Content->AnchoredPosition(), (Vector2{0, -10}));
    // Stop does not end the drag: the finger goes back down by 20 and takes the content from -10
    // to -30. Holding it still for a second leaves no speed to roll on with after the release.
    shelf.View->Stop();
    shelf.Point({50, 5});
    shelf.Point({50, 5});
    shelf.Run(1);
    shelf.Release({50, 5});
    EXPECT_NEAR(shelf.Content->AnchoredPosition().Y, -30, 1);

    // A wheel event carries its amount in the field that holds the position for pointer events.
    shelf.Do({InputEvent::Kind::Scrolled, {0, 1}});
    EXPECT_EQ(shelf.Y(), 1);
    shelf.Do({InputEvent::Kind::Scrolled, {0, -5}});
    EXPECT_EQ(shelf.Y(), 0);
}

TEST(ScrollView, RollsOnAndComesBackFromBeyondItsEnd) {
    Shelf shelf;
    shelf.Press({30, 5});
    shelf.Point({30, 20});
    shelf.Release({30, 20});
    const float released = shelf.Y();
    shelf.Run(0.3);
    EXPECT_LT(shelf.Y(), released - 0.05f);
    shelf.Run(5);
    // Once the rolling has died down, a still view must no longer cause changes to the picture.
    const std::uint64_t changes = Running::Now->PictureChanges;
    shelf.Run(1);
    EXPECT_EQ(Running::Now->PictureChanges, changes);

    shelf.View->NormalizedPosition({0, 1});
    shelf.Press({30, 35});
    shelf.Point({30, 5});
    // The finger goes 30 units beyond the upper end, but the content follows with resistance and
    // so stays short of -30.
    EXPECT_LT(shelf.View->Overshoot().Y, -5);
    EXPECT_GT(shelf.View->Overshoot().Y, -30);
    shelf.Release({30, 5});
    shelf.Run(2);
    EXPECT_EQ(shelf.View->Overshoot().Y, 0);
}

TEST(PullToRefresh, AsksOnceAndHoldsTheViewUntilItIsDone) {
    Shelf shelf;
    const Ref<PullToRefresh> control = Give<PullToRefresh>(shelf.Frame_);
    control->RequiredDistance(8);
    control->Indicator(shelf.Add({0, 0, 5, 5}, Green)->GameObject());
    int pulls = 0, pushes = 0;
    control->OnPull.Add({[&] { ++pulls; }});
    control->OnPush.Add({[&] { ++pushes; }});
    auto drag = [&](float from, float to) {
        shelf.Press({30, from});
        shelf.Point({30, to});
        shelf.Release({30, to});
        // Two seconds let the content return from beyond its end, so each drag begins at rest.
        shelf.Run(2);
    };
    drag(35, 20);
    EXPECT_EQ(pulls, 0);
    drag(39, 1);
    EXPECT_EQ(pulls, 1);
    EXPECT_TRUE(control->Indicator()->Active());
    drag(39, 1);
    // While refreshing, the view is held at its top: even this drag, which would otherwise scroll
    // down, leaves the position at 1.
    drag(1, 39);
    EXPECT_EQ(pulls, 1);
    EXPECT_EQ(shelf.Y(), 1);

    control->EndRefreshing();
    EXPECT_FALSE(control->Indicator()->Active());
    shelf.View->NormalizedPosition({0, 0});
    drag(1, 39);
    EXPECT_EQ(pushes, 1);
}

}  // namespace
}  // namespace Engine
