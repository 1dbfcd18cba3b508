/*
 * Plays two scenes from files as a user would, by clicking, dragging and typing, and checks that
 * the elements respond together without errors. Gallery loads its scene into a window of a chosen
 * size and finds elements by name, so the tests depend on the names and layout in the content. Its
 * drags take several frames, as those of a hand do. The last test takes its scene from the
 * documentation, so that the example there keeps working.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "engine/drawing/camera.h"
#include "engine/motion/animation.h"
#include "engine/register_engine.h"
#include "engine/scenes/scene_loader.h"
#include "engine/sound/sound_manager.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/events/screen_point.h"
#include "engine/ui/label.h"
#include "project_folder.h"
#include "tests/engine/ui/board.h"
#include "tests/temporary_folder.h"

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// The scene that `./play --content tests/content --scene Gallery` shows.
struct Gallery : Board {
    // The content folder has to be known when the base is built. The screen that Board creates is
    // then replaced, before the scene is loaded and laid out for the wanted size.
    Gallery(int width, int height) : Board({.ContentRoots = {PROJECT_FOLDER "/tests/content"}}) {
        RegisterEngine();
        Drawing::Current().Screen(std::make_unique<Screen>(width, height));
        LoadScene("Gallery");
        Frame();
        Frame();
    }

    Ref<SceneObject> Find(std::string_view name) const {
        const Ref<SceneObject> found = FindSceneObject(name, Search::WithInactive);
        // This marks the test as failed but does not end it, so an unknown name still returns an
        // empty reference.
        EXPECT_TRUE(found) << name;
        return found;
    }
    template <class T>
    Ref<T> Find(std::string_view name) const {
        return Find(name)->GetComponentInChildren<T>(Search::WithInactive);
    }
    /// The middle of an element on the screen.
    static Vector2 At(const Ref<SceneObject>& element) {
        // Corners 0 and 2 are the lower left and the upper right, so half their sum is the middle.
        // On a canvas that lies over the screen these places are pixels.
        const auto corners = element->RectTransform()->WorldCorners();
        return ((corners[0] + corners[2]) / 2).XY();
    }
    // This hides the Click of Board that takes a point, which is why a click at a computed place
    // has to name Board.
    void Click(std::string_view name) { Board::Click(At(Find(name))); }
    void Drag(Vector2 from, Vector2 to) {
        Press(from);
        for (int step = 1; step <= 5; ++step) Point(from + (to - from) * (float(step) / 5));
        // The pointer rests for half a second before the release, so the drag ends without a
        // swing. The second after it lets lists come back from beyond their ends.
        Run(0.5);
        Release(to);
        Run(1);
    }
};

TEST(Gallery, IsPlayedByHand) {
    Gallery gallery(512, 1024);

    gallery.Click("Ring");
    EXPECT_THAT(SoundManager::Instance()->ActiveEvents(), ElementsAre("Bell"));
    // The ring starts a movement of the star, which must be back at exactly its old size a second
    // later.
    EXPECT_GT(gallery.Find("Star")->Transform()->LocalScale().X, 1);
    gallery.Run(1);
    EXPECT_EQ(gallery.Find("Star")->Transform()->LocalScale().X, 1);
    gallery.Click("Lamp");
    EXPECT_FALSE(gallery.Find("Light")->Active());

    const Ref<Slider> amount = gallery.Find<Slider>("Amount");
    // The middle of the slider is the middle of its range, hence 0.5. The tolerance is for the
    // pixel that the handle is gripped at; the two displays must follow with exactly the same
    // value.
    gallery.Drag(gallery.At(gallery.Find("Handle")), gallery.At(amount->GameObject()));
    EXPECT_NEAR(amount->Value(), 0.5f, 0.01f);
    EXPECT_EQ(gallery.Find<Slider>("Progress")->Value(), amount->Value());
    EXPECT_EQ(gallery.Find<Image>("Pie")->FillAmount(), amount->Value());

    const Ref<Dropdown> season = gallery.Find<Dropdown>("Season");
    gallery.Click("Season");
    gallery.Strike(Key::Down);
    gallery.Strike(Key::Return);
    EXPECT_EQ(season->Caption()->Text(), "High summer");
    EXPECT_FALSE(season->IsOpen());
    gallery.Click("Nickname");
    gallery.Do({.What = InputEvent::Kind::Typed, .Text = "Anna"});
    EXPECT_EQ(gallery.Find<Label>("Echo")->Text(), "Anna");

    const Ref<ScrollView> list = gallery.Find("Apples")->GetComponentInParent<ScrollView>();
    gallery.Drag(gallery.At(list->GameObject()), gallery.At(list->GameObject()) + Vector2{0, 60});
    EXPECT_LT(list->NormalizedPosition().Y, 0.9f);
    list->NormalizedPosition({0, 1});
    // From the top, pulling down by 100 goes beyond the end and asks for a refresh, which shows
    // the indicator. Clicking the indicator finishes it.
    gallery.Drag(gallery.At(list->GameObject()), gallery.At(list->GameObject()) - Vector2{0, 100});
    EXPECT_TRUE(gallery.Find("Looking")->Active());
    gallery.Click("Looking");
    EXPECT_FALSE(gallery.Find("Looking")->Active());

    const Vector2 ball = gallery.At(gallery.Find("Ball"));
    gallery.Click("Roll");
    gallery.Run(1);
    EXPECT_GT(gallery.At(gallery.Find("Ball")).X, ball.X + 20);
    gallery.Click("Stop");

    // This button stands in the world and not on the screen, so its place goes through the main
    // camera before it can be clicked.
    const Vector2 button = WorldToScreenPoint(Camera::Main(), gallery.Find("Fly")->Transform()->Position());
    gallery.Board::Click(button);
    EXPECT_TRUE(gallery.Find<Animation>("Bird")->IsPlaying());
    EXPECT_THAT(gallery.Errors(), IsEmpty());
}

TEST(Gallery, FitsWindowsOfEveryShapeAndStandsStill) {
    for (auto [width, height] : {std::pair{512, 1024}, {1024, 512}, {768, 1024}, {320, 640}}) {
        SCOPED_TRACE(std::to_string(width) + "x" + std::to_string(height));
        Gallery gallery(width, height);
        for (const Ref<Label>& label : FindComponents<Label>()) {
            const Vector2 room = label->RectTransform()->Rect().Size();
            // Text that fits itself must not have shrunk to its smallest size, which would suggest
            // that it found no room. Other text must fit the height of its box within 2 units,
            // measured at the width of the box if it wraps.
            if (label->AutoSize()) EXPECT_GT(label->ShownFontSize(), label->MinFontSize()) << label->Text();
            else EXPECT_LE(label->PreferredSize(label->Wrap() ? room.X : 0).Y, room.Y + 2) << label->Text();
        }
        for (Transform* card : gallery.Find("Cards")->Transform()->Children()) {
            const auto corners = card->GameObject()->RectTransform()->WorldCorners();
            EXPECT_GE(corners[0].X, 0);
            EXPECT_LE(corners[2].X, width);
        }
        // A second without input must not change the picture, or the window would be repainted for
        // nothing.
        const std::uint64_t changes = Running::Now->PictureChanges;
        gallery.Run(1);
        EXPECT_EQ(Running::Now->PictureChanges, changes);
        EXPECT_THAT(gallery.Errors(), IsEmpty());
    }
}

/// What an author copies from the how-to has to work.
TEST(Interface, TheScreenOfTheHowToWorks) {
    TemporaryFolder content;
    std::ifstream file(PROJECT_FOLDER "/docs/interface.md");
    const std::string text(std::istreambuf_iterator<char>(file), {});
    // The opening fence with json and its line break is 8 characters long, so start is the first
    // character of the scene. The text up to the next fence becomes the scene file.
    const std::size_t start = text.find("```json\n") + 8;
    content.Write("Scenes/Welcome.json", text.substr(start, text.find("```", start) - start));

    // The folder is declared before the board and so is removed after it, when nothing reads from
    // it any more.
    Board board({.ContentRoots = {content.Path}});
    RegisterEngine();
    Drawing::Current().Screen(std::make_unique<Screen>(256, 512));
    LoadScene("Welcome");
    board.Frame();
    board.Click({128, 256});
    board.Do({.What = InputEvent::Kind::Typed, .Text = "Anna"});
    EXPECT_EQ(FindSceneObject("Greeting")->GetComponent<Label>()->Text(), "Anna");
    board.Click({128, 196});
    EXPECT_FALSE(FindSceneObject("Field"));
    EXPECT_THAT(board.Errors(), IsEmpty());
}

}  // namespace
}  // namespace Engine
