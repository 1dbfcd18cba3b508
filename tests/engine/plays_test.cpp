/*
 * Plays written lines such as "tap", "drag" and "expect" against a small interface and checks that
 * they act only as a player could. The fixture hangs two doors in a canvas and notes their
 * presses; a test adds things that cover, hide or follow. Stage::Play gives an empty string when
 * all lines went well, and otherwise the reason.
 */
#include <gmock/gmock.h>

#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/texture.h"
#include "engine/plays/targets.h"
#include "engine/register_engine.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "tests/stage.h"
#include "tests/temporary_folder.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct Carried : Component, IDrag {
    void Dragged(const PointerEvent& event) override { Transform()->Position(Vector3(event.Position)); }
};

/// A hall with two doors, each of which notes its presses.
class Hall : public testing::Test {
  protected:
    Hall() {
        RegisterEngine();
        hall = SceneObject::CreateRect("Hall");
        hall->AddComponent<Canvas>();
        left = Door("Left", -150);
        right = Door("Right", 150);
        // A frame passes first, so that the hall is in place before a line is played.
        stage.Frame();
    }
    Ref<SceneObject> Thing(const std::string& name, Vector2 place, Vector2 size = {100, 100}) {
        auto thing = SceneObject::CreateRect(name, hall->Transform());
        thing->RectTransform()->AnchoredPosition(place);
        thing->RectTransform()->Size(size);
        thing->AddComponent<Image>();
        return thing;
    }
    Ref<Button> Door(const std::string& name, float x) {
        auto button = Thing(name, {x, 0})->AddComponent<Button>();
        button->OnClick.Add([=, this] { pressed.push_back(name); });
        return button;
    }

    Stage stage;
    Ref<SceneObject> hall;
    Ref<Button> left, right;
    std::vector<std::string> pressed;
};

}  // namespace

TEST_F(Hall, APlaceInNumbersIsTheSameInAnyWindow) {
    Drawing::Current().Screen().Resize(1024, 2048);
    // The screen is now 1024 wide, and as its pixel 330 would lie left of the middle. Yet the
    // right door is pressed, so the numbers are not pixels of the resized screen.
    EXPECT_EQ(stage.Play("tap 330 512"), "");
    EXPECT_THAT(pressed, ElementsAre("Right"));
}

TEST_F(Hall, ATapWaitsUntilAFingerWouldMeetItsObject) {
    auto curtain = Thing("Curtain", {}, {512, 1024});
    // The curtain hangs over everything until then, so the first tap has to wait more than 5
    // seconds.
    left->CallAfter(5, [=] { curtain->Active(false); });
    // The coat covers the middle of the right door, from 110 to 190, and leaves a strip of 10 free
    // on each side, where the tap still finds the door.
    Thing("Coat", {150, 0}, {80, 200});
    EXPECT_EQ(stage.Play("tap Hall/Left\ntap Right"), "");
    EXPECT_THAT(pressed, ElementsAre("Left", "Right"));
    EXPECT_GT(stage.App.Clock.RealTime(), 5);
}

TEST_F(Hall, ALineAfterIfIsPlayedOnlyWhenItsConditionHolds) {
    // A condition that does not hold skips its line without a failure.
    EXPECT_EQ(stage.Play("if not shown Left: tap Left\nif shown Left: tap Right"), "");
    EXPECT_THAT(pressed, ElementsAre("Right"));
}

TEST_F(Hall, ALineThatFailsSaysWhatIsInTheWay) {
    // Larger than the left door and added later, so it leaves no strip to tap, unlike a narrower
    // cover.
    Thing("Wardrobe", {-150, 0}, {120, 120});
    right->Interactable(false);
    Thing("Ghost", {0, 300})->AddComponent<CanvasGroup>()->Alpha(0);
    Thing("Attic", {0, 900});
    Thing("Cellar", {0, -300})->Active(false);
    const std::pair<std::string, std::string> cases[] = {
        {"tap Left", "a finger meets Hall/Wardrobe"},
        {"tap Right", "Hall/Right is locked"},
        {"tap Rihgt", "the closest is \"Hall/Right\""},
        {"tap all/Right", "there is no"},
        {"until shown Ghost", "faded out"},
        {"expect shown Attic", "beside the screen"},
        {"expect shown Cellar", "switched off"},
        {"expect not shown Left", "it is so"},
        {"expect text Welcome", "no label"},
        {"expect shown", "no condition"},
        {"if shown Left tap Left", "a colon"},
        {"drag Wardrobe", "needs a path"},
        {"tap 1 2 3", "too much"},
    };
    for (const auto& [line, reason] : cases) EXPECT_THAT(stage.Play(line), HasSubstr(reason)) << line;
    EXPECT_THAT(pressed, ElementsAre());
    // With one door covered and the other locked, no target is left.
    EXPECT_THAT(Plays::Targets(), testing::IsEmpty());
}

TEST_F(Hall, APictureWaitsUntilAWindowWouldShowIt) {
    struct Room : Component {
        void EngineFirstFrame() override {
            Drawing::Current().KeepPicture(3);
            // A picture taken at once would show the earlier colour, so finding green proves that
            // it waited.
            CallAfter(0.05, [this] { GameObject()->GetComponent<Image>()->Color({0, 1, 0, 1}); });
        }
    };
    Thing("Kitchen", {}, {512, 1024})->AddComponent<Room>();
    const TemporaryFolder folder;
    EXPECT_EQ(stage.Play("picture " + folder.Path + "/kitchen.png"), "");
    // The mask drops the top eight bits. Green lies in the middle of the rest, so it reads the
    // same whether red or blue comes first.
    EXPECT_EQ(Drawing::Current().Screen().Picture()->Row(0)[0] & 0xffffff, 0x00ff00u);
}

TEST_F(Hall, ThingsAreDraggedAndTextsAreRead) {
    auto ball = Thing("Ball", {0, -300})->AddComponent<Carried>();
    auto sign = SceneObject::CreateRect("Sign", hall->Transform())->AddComponent<Label>();
    sign->Text("Wipe <b>your</b> feet");
    // The words are found across the markup and as a part of the whole text.
    EXPECT_EQ(stage.Play("drag Ball Right 1\nexpect text your feet\nexpect not text hands"), "");
    EXPECT_EQ(ball->Transform()->Position(), right->Transform()->Position());
    // Letting go over the door after a drag is not a press.
    EXPECT_THAT(pressed, ElementsAre());
}
