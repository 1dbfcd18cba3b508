/*
 * Sends pointer events to elements and world objects, and compares the calls they receive, in
 * order. The components below write each call into a Diary kept in the run state, and Field builds
 * named images that carry them. Field's Diary empties the record as it reads, so each check covers
 * what happened since the last one. The tests settle who is met, when a press becomes a click or a
 * drag, and what happens when things move or vanish meanwhile.
 */
#include "engine/ui/events/pointers.h"

#include <gmock/gmock.h>

#include "engine/drawing/camera.h"
#include "engine/drawing/sprite.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/physics/collider.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/interface.h"
#include "engine/ui/mask.h"
#include "tests/engine/ui/board.h"

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// What happened since it was last asked for.
struct Diary {
    std::vector<std::string> Lines;
    // Handing the lines over and leaving an empty list in one step keeps each check free of
    // earlier entries.
    std::vector<std::string> Take() { return std::exchange(Lines, {}); }
};

void Note(const Component& where, const std::string& what) {
    RunState<Diary>().Lines.push_back(where.Name() + " " + what);
}

class Hoverer : public Component, public IPointerEnter, public IPointerExit {
  public:
    void PointerEntered(const PointerEvent&) override { Note(*this, "entered"); }
    void PointerExited(const PointerEvent&) override { Note(*this, "exited"); }
};
class Clicker : public Component, public IPointerDown, public IPointerUp, public IPointerClick {
  public:
    void PointerWentDown(const PointerEvent&) override { Note(*this, "down"); }
    void PointerWentUp(const PointerEvent&) override { Note(*this, "up"); }
    // Hit is the object under the pointer, which may be a child of the one that listens. Its name
    // in the line tells the two apart.
    void PointerClicked(const PointerEvent& event) override { Note(*this, "clicked on " + event.Hit->Name()); }
};
class Dragger : public Component, public IDragBegin, public IDrag, public IDragEnd {
  public:
    void DragBegan(const PointerEvent& event) override { Note(*this, "began on " + event.Hit->Name()); }
    // The movement is cut to whole pixels, so the tests can compare it as text.
    void Dragged(const PointerEvent& event) override { Note(*this, "by " + std::to_string(int(event.Delta.X))); }
    void DragEnded(const PointerEvent&) override { Note(*this, "ended"); }
};

struct Field : Board {
    // The component types are added in the order they are listed. With none, the image still
    // covers what is behind it but does not listen.
    template <class... T>
    Ref<Image> Put(const std::string& name, Rect area, Ref<Transform> parent = nullptr) {
        const Ref<Image> image = Add(area, Red, parent);
        image->GameObject()->Name(name);
        (image->GameObject()->AddComponent<T>(), ...);
        return image;
    }
    // Inside this struct the name Diary means this method, so the type has to be written with its
    // namespace.
    std::vector<std::string> Diary() { return RunState<Engine::Diary>().Take(); }
};

TEST(Pointers, AtRestTakeNoSecondPressInTheSamePlace) {
    Field field;
    field.Put<Clicker>("Door", {0, 0, 30, 30});
    field.Put<Clicker>("Lamp", {30, 0, 30, 30});
    field.Press({5, 5});
    // Rest calls off the press that is under way: the door still hears the release, so it is not
    // left pressed, but no click follows.
    Interface::Current().Pointers.Rest();
    field.Release({5, 5});
    EXPECT_THAT(field.Diary(), ElementsAre("Door down", "Door up")) << "it was meant for what was there before";
    // One pixel further counts as the same place, so even a full click is ignored. Presses
    // elsewhere work at once.
    field.Click({6, 5});
    EXPECT_THAT(field.Diary(), IsEmpty());
    for (const char* time : {"first", "second"}) {
        field.Click({45, 5});
        EXPECT_THAT(field.Diary(), ElementsAre("Lamp down", "Lamp up", "Lamp clicked on Lamp")) << time;
    }
    // The two clicks on the lamp took four frames of 0.1 seconds, after which the door takes
    // presses again.
    field.Click({5, 5});
    EXPECT_THAT(field.Diary(), ElementsAre("Door down", "Door up", "Door clicked on Door")) << "after a moment";
}

TEST(Pointers, MeetWhatIsOnTopAndTellTheNearestThatListens) {
    Field field;
    field.Put<Clicker>("Behind", {0, 0, 30, 30});
    const Ref<Image> front = field.Put("Front", {10, 0, 10, 30});
    const Ref<Image> panel = field.Put<Clicker>("Panel", {30, 0, 30, 30});
    field.Put("Label", {5, 5, 10, 10}, panel->Transform());

    field.Click({5, 5});
    EXPECT_THAT(field.Diary(), ElementsAre("Behind down", "Behind up", "Behind clicked on Behind"));
    // The front image does not listen, yet it takes the pointer, so the click does not pass
    // through to the one behind.
    field.Click({15, 5});
    EXPECT_THAT(field.Diary(), IsEmpty());
    // The label starts at 30 + 5 = 35 and is what the pointer meets. It does not listen, so the
    // call goes up to the panel, which hears that the label was hit.
    field.Click({36, 6});
    EXPECT_THAT(field.Diary(), ElementsAre("Panel down", "Panel up", "Panel clicked on Label"));

    front->TakesPointer(false);
    field.Click({15, 5});
    EXPECT_THAT(field.Diary(), ElementsAre("Behind down", "Behind up", "Behind clicked on Behind"));
    front->TakesPointer(true);
    const Ref<CanvasGroup> group = front->GameObject()->AddComponent<CanvasGroup>();
    // Being invisible does not let the pointer through; that takes BlocksPointer(false), as below.
    group->Alpha(0);
    field.Click({15, 5});
    EXPECT_THAT(field.Diary(), IsEmpty());
    group->BlocksPointer(false);
    // A release over another element ends the press where it began, but it is a click for neither
    // of them.
    field.Press({15, 5});
    field.Release({45, 5});
    EXPECT_THAT(field.Diary(), ElementsAre("Behind down", "Behind up"));
}

TEST(Pointers, MeetOnlyWhatMasksShowOnEveryKindOfCanvas) {
    for (RenderMode mode : {RenderMode::Overlay, RenderMode::Camera, RenderMode::World}) {
        Field field;
        const Ref<Camera> camera = field.Add<Camera>("Camera");
        camera->Transform()->Position({0, 0, -10});
        // The size is half the visible height, so 40 units fill the 40 pixels and one unit is one
        // pixel.
        camera->OrthographicSize(20);
        field.Canvas->RenderMode(mode);
        field.Canvas->RectTransform()->Size({60, 40});
        // The camera looks at the origin, so there the canvas is centred on it. An overlay is
        // placed in pixels, and its centre is the middle of the screen.
        field.Canvas->RectTransform()->Position(mode == RenderMode::Overlay ? Vector3{30, 20} : Vector3());
        field.Put<Clicker>("Behind", {0, 0, 60, 40});
        const Ref<Image> window = field.Put<RectMask>("Window", {10, 10, 20, 20});
        // It would reach from 10 to 50, but the mask ends at 30. A click at 29 therefore meets it,
        // and one at 31 meets what is behind.
        field.Put<Clicker>("Shown", {0, 0, 40, 10}, window->Transform());
        field.Click({29, 15});
        field.Click({31, 15});
        EXPECT_THAT(field.Diary(), ElementsAre("Shown down", "Shown up", "Shown clicked on Shown", "Behind down",
                                               "Behind up", "Behind clicked on Behind"))
            << int(mode);
    }
}

TEST(Pointers, EnterAllThatTheyAreOverAlsoWhenItMoves) {
    Field field;
    const Ref<Image> panel = field.Put<Hoverer>("Panel", {0, 0, 30, 30});
    const Ref<Image> inner = field.Put<Hoverer>("Inner", {10, 10, 10, 10}, panel->Transform());
    field.Frame();
    EXPECT_THAT(field.Diary(), IsEmpty());
    field.Point({15, 15});
    EXPECT_THAT(field.Diary(), ElementsAre("Inner entered", "Panel entered"));
    // The inner image now starts at 20, away from the pointer at 15. The next frame must notice
    // that without any pointer event, while the panel stays entered.
    inner->RectTransform()->AnchoredPosition({20, 20});
    field.Frame();
    EXPECT_THAT(field.Diary(), ElementsAre("Inner exited"));
    field.Point({50, 35});
    EXPECT_THAT(field.Diary(), ElementsAre("Panel exited"));
}

TEST(Pointers, ADragIsNoClick) {
    Field field;
    const Ref<Image> list = field.Put<Dragger>("List", {0, 0, 60, 30});
    field.Put<Clicker>("Row", {0, 0, 60, 10}, list->Transform());
    field.Press({5, 5});
    // Five pixels, and six at the release, are still within the slip that a click allows.
    field.Point({10, 5});
    field.Release({11, 5});
    EXPECT_THAT(field.Diary(), ElementsAre("Row down", "Row up", "Row clicked on Row"));

    field.Press({5, 5});
    // Fifteen pixels are too far for a click: the row gets its release without one, and the list
    // takes over. The drag names the row because the press hit it, and its first step holds the
    // whole way since the press.
    field.Point({20, 5});
    field.Point({27, 35});
    // The pointer is above the list by now, but the drag still ends there, since it belongs to
    // where it began.
    field.Release({27, 35});
    EXPECT_THAT(field.Diary(),
                ElementsAre("Row down", "Row up", "List began on Row", "List by 15", "List by 7", "List ended"));
}

TEST(Pointers, AFingerMaySlipFurtherOnADenseScreen) {
    for (const auto& [height, slip, isClick] :
         {std::tuple(40, 9, true), {40, 11, false}, {2400, 23, true}, {2400, 25, false}}) {
        Field field;
        Drawing::Current().Screen(std::make_unique<Screen>(60, height));
        const Ref<Image> list = field.Put<Dragger>("List", {0, 0, 60, 30});
        field.Put<Clicker>("Row", {0, 0, 60, 10}, list->Transform());
        field.Press({5, 5});
        field.Point({5.0f + float(slip), 5});
        field.Release({5.0f + float(slip), 5});
        EXPECT_EQ(field.Diary().back(), isClick ? "Row clicked on Row" : "List ended") << slip << " of " << height;
    }
}

TEST(Pointers, EveryFingerIsOne) {
    Field field;
    field.Put<Clicker>("Left", {0, 0, 30, 30});
    field.Put<Clicker, Hoverer>("Right", {30, 0, 30, 30});
    // Two presses overlap, and each finger must keep its own target. Lifting the second finger
    // also ends its hover, since a lifted finger is over nothing.
    field.Press({5, 5}, 1);
    field.Press({35, 5}, 2);
    field.Release({5, 5}, 1);
    field.Release({35, 5}, 2);
    EXPECT_THAT(field.Diary(),
                ElementsAre("Left down", "Right entered", "Right down", "Left up", "Left clicked on Left", "Right up",
                            "Right clicked on Right", "Right exited"));
}

TEST(Pointers, AnElementMayBeDestroyedInsideItsOwnClick) {
    Field field;
    const Ref<Image> image = field.Put<Button, Clicker>("Button", {0, 0, 30, 30});
    const Ref<Button> button = image->GameObject()->GetComponent<Button>();
    // The first listener destroys the button while its click is still being delivered. The second
    // listener is called all the same, but the Clicker on the same object no longer hears of the
    // click, and the next click meets nothing.
    button->OnClick.Add({button->GameObject().Get(), [image] { Destroy(image->GameObject()); }});
    button->OnClick.Add({[&] { RunState<Diary>().Lines.push_back("second listener"); }});
    field.Click({5, 5});
    field.Click({5, 5});
    EXPECT_FALSE(image);
    EXPECT_THAT(field.Diary(), ElementsAre("Button down", "Button up", "second listener"));
    EXPECT_THAT(field.Errors(), IsEmpty());
}

TEST(Pointers, MeetThingsInTheWorldThatListen) {
    Field field;
    const Ref<Camera> camera = field.Add<Camera>("Camera");
    camera->Transform()->Position({0, 0, -10});
    camera->OrthographicSize(20);
    // The backdrop lies nearer to the camera than the door and the lamp but does not listen. In
    // the world, unlike on a canvas, such a thing does not stop the pointer.
    const Ref<SpriteRenderer> backdrop = field.Add<SpriteRenderer>("Backdrop");
    backdrop->Sprite(std::make_shared<Sprite>(std::make_shared<Texture>(4000, 4000)));
    const Ref<BoxCollider> door = field.Add<BoxCollider>("Door");
    // With one unit to a pixel and the origin in the middle of the screen, x = -20 is pixel 10 and
    // the lamp's x = 20 is pixel 50. One is found by its collider, the other by its sprite.
    door->Transform()->Position({-20, 0, 5});
    door->Size({10, 10, 1});
    door->GameObject()->AddComponent<Clicker>();
    const Ref<SpriteRenderer> lamp = field.Add<SpriteRenderer>("Lamp");
    lamp->Sprite(std::make_shared<Sprite>(std::make_shared<Texture>(1000, 1000)));
    lamp->Transform()->Position({20, 0, 1});
    lamp->GameObject()->AddComponent<Clicker>();

    field.Click({10, 20});
    field.Click({30, 20});
    field.Click({50, 20});
    EXPECT_THAT(field.Diary(), ElementsAre("Door down", "Door up", "Door clicked on Door", "Lamp down", "Lamp up",
                                           "Lamp clicked on Lamp"));
    EXPECT_FALSE(Interface::Current().Pointers.IsOverInterface());
    // An element that covers the screen takes the pointer before anything in the world, even
    // though it does not listen itself.
    field.Put("Cover", {0, 0, 60, 40});
    field.Click({10, 20});
    EXPECT_THAT(field.Diary(), IsEmpty());
    EXPECT_TRUE(Interface::Current().Pointers.IsOverInterface());
}

}  // namespace
}  // namespace Engine
