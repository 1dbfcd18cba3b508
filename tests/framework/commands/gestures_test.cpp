#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/input/input.h"
#include "engine/ui/events/pointer_trigger.h"
#include "framework/commands/gestures/goal_activity_command.h"
#include "game/commands/register_commands.h"
#include "port/gamepad/controller_selector.h"
#include "tests/framework/commands/command_world.h"

using namespace Vantor;
using namespace testing;
using Kind = Engine::InputEvent::Kind;

namespace {

/// A spoon, a mouth, a bowl and a corner, in windows of several sizes. Each proc is a bite and notes "A", each miss
/// notes "B"; the child is full after three.
struct Gestures : TestWithParam<std::pair<int, int>>, CommandWorld {
    static std::string AfterBites(int bites) {
        return fmt::format(R"("Restrictions": [{{"Name": "Bites", "Operator": "MoreThanOrEqual", "Value": {}}}])",
                           bites);
    }

    Gestures()
        : CommandWorld({{"Bite", R"("Add": [{"Name": "Bites", "Value": 1}])"},
                        {"Full", AfterBites(3)},
                        {"Sick", R"("Restrictions": [)" + Only("IsSick", "true") + "]"}}) {
        Tovrik::Wrenfold::RegisterGameCommands();
        Engine::Register<ControllerSelector>();
        Engine::Drawing::Current().Screen(std::make_unique<Engine::Screen>(GetParam().first, GetParam().second));
        GlobalProperties::Set("Bites", 0);
        GlobalProperties::Set("IsSick", false);
    }

    /// Pressing the spoon toggles the gesture, and for some letting go does too.
    void LoadGesture(const char* key, const std::string& goal, const std::string& fields = "") {
        auto thing = [](const char* name, int x, int y, const std::string& components = "") {
            return Object(name, components, fmt::format(R"("RectTransform": {{"AnchoredPosition": [{}, {}]}})", x, y));
        };
        const std::string toggle = R"([{"Target": "..:GoalActivityCommand", "Call": "Run"}])";
        const bool endsByItself = std::string_view(key).ends_with("Drop") || key == std::string("TapOnObject");
        const std::string spoon =
            Component("Image") + "," +
            Component("PointerTrigger", R"("OnDown": )" + toggle + (endsByItself ? "" : R"(, "OnUp": )" + toggle));
        const std::string meal =
            Table("GoalActivityCommand", key, fields + R"(
                "_dragObject": "./Spoon", "_hitTestAgainstObject": "./Mouth", "_slideStartObject": "./Start",
                "MultiTargetsAndCommands": [{"gameobject": "./Mouth"}, {"gameobject": "./Bowl", "commandBehaviour": "C"}],
                "ProcEvent": ["Bite"], "ProcCommand": ["A"], "FailedProcCommand": ["B"],
                "SuccessRestriction": ["Full"], "FailureRestriction": ["Sick"],
                "OnActivityCanceled": [{"Target": "Cancelled:Note", "Call": "Run"}])") +
            "," + Component("GoalCompletedHandler", R"("Command": ["Done"], "_goalName": ")" + goal + "\"") + "," +
            Component("GoalFailedHandler", R"("Command": ["Failed"], "_goalName": ")" + goal + "\"");
        const std::string things = thing("Start", 0, -300) + "," + thing("Mouth", 0, 300) + "," +
                                   thing("Bowl", 200, 0) + "," + thing("Corner", -200, -450) + "," +
                                   thing("Spoon", 0, -300, spoon);
        Load({Object("Selector", Component("ControllerSelector")), Object("Done", Component("Note")),
              Object("Failed", Component("Note")), Object("Cancelled", Component("Note")),
              Object("Canvas", Component("Canvas", R"("ReferenceSize": [512, 1024])"),
                     R"("RectTransform": {}, "Children": [)" +
                         Object("Meal", meal, R"("RectTransform": "Fill", "Children": [)" + things + "]") + "]")});
        stage.Frame();
        _idleTasks = stage.App.Tasks.Count();
    }

    static Engine::Vector2 PlaceOf(const char* name) { return Find(name)->Transform()->Position().XY(); }
    static bool SpoonIsAt(const char* name) { return (PlaceOf("Spoon") - PlaceOf(name)).Length() < 0.1f; }

    /// A frame is longer than a gesture waits between two checks.
    Notes Frames(int count) {
        for (int i = 0; i < count; ++i) stage.Frame(0.11);
        return Noted();
    }
    Notes Point(Kind what, const char* at, int frames = 1) {
        Engine::RunState<Engine::Input>().Feed({what, PlaceOf(at)});
        return Frames(frames);
    }
    void Grab() { Point(Kind::PointerDown, "Spoon"); }
    Notes MoveTo(const char* name, int frames = 1) { return Point(Kind::PointerMoved, name, frames); }
    Notes Release(const char* at) { return Point(Kind::PointerUp, at, 2); }
    Notes Carry(const char* to) {
        Grab();
        MoveTo(to);
        return Release(to);
    }
    Notes Tap(const char* at) {
        Notes notes = Point(Kind::PointerDown, at);
        Release(at);
        return notes;
    }
    void Cancel() { Get<Tovrik::Wrenfold::Model::GoalActivityCommand>("Meal")->Cancel(); }
    bool IsIdle() { return stage.App.Tasks.Count() == _idleTasks; }

    // Losing the focus pauses the sound, of which this world has none.
    void TearDown() override { EXPECT_THAT(stage.Errors(), Each(HasSubstr("No audio controllers"))); }

  private:
    std::size_t _idleTasks = 0;
};

INSTANTIATE_TEST_SUITE_P(Windows, Gestures, Values(std::pair(512, 1024), std::pair(900, 400)));

}  // namespace

TEST_P(Gestures, HoldingFeedsUntilTheChildIsFull) {
    LoadGesture("DragAndHold", "DragAndHoldGoalCommand");
    Grab();
    EXPECT_THAT(MoveTo("Bowl", 2), ElementsAre("B", "B"));
    EXPECT_TRUE(SpoonIsAt("Bowl"));
    EXPECT_THAT(MoveTo("Mouth", 6), ElementsAre("A", "A", "A", "Done"));
    EXPECT_THAT(Release("Mouth"), ElementsAre("Cancelled"));

    GlobalProperties::Set("IsSick", true);
    Point(Kind::PointerDown, "Spoon", 4);
    EXPECT_EQ(GlobalProperties::Get<int>("Bites"), 4);
    EXPECT_TRUE(IsIdle());
}

TEST_P(Gestures, HoldingCanGoOnAndIgnoreWhatWasDoneBefore) {
    LoadGesture("DragAndHold", "DragAndHoldGoalCommand",
                R"("StopActivityOnSuccess": false, "IgnoreSuccessOnStart": true,)");
    Grab();
    EXPECT_THAT(MoveTo("Mouth", 5), ElementsAre("A", "A", "A", "Done", "A", "A"));
    MoveTo("Bowl");
    Release("Bowl");
    Grab();
    EXPECT_THAT(MoveTo("Mouth", 2), ElementsAre("A", "A"));
}

TEST_P(Gestures, EachPassOverTheTargetCounts) {
    LoadGesture("DragOver", "DragOverGoalCommand");
    Grab();
    for (int pass = 0; pass < 2; ++pass) {
        EXPECT_THAT(MoveTo("Mouth", 3), IsEmpty());
        EXPECT_THAT(MoveTo("Bowl", 2), ElementsAre("A", "Done", "B"));
    }
    EXPECT_THAT(Release("Bowl"), IsEmpty());
    EXPECT_TRUE(IsIdle());
}

TEST_P(Gestures, ADropHitsMissesIsRefusedOrCancelled) {
    LoadGesture("DragAndDrop", "DragAndDropGoalCommand");
    EXPECT_THAT(Carry("Bowl"), ElementsAre("Cancelled", "Failed"));
    EXPECT_THAT(Carry("Mouth"), ElementsAre("A", "Done"));
    EXPECT_TRUE(SpoonIsAt("Mouth"));
    GlobalProperties::Set("IsSick", true);
    EXPECT_THAT(Carry("Mouth"), ElementsAre("Failed"));
    Grab();
    Cancel();
    EXPECT_THAT(Release("Bowl"), IsEmpty());
}

TEST_P(Gestures, SeveralDropsCompleteWithTheLastTarget) {
    LoadGesture("MultiDragAndDrop", "MultiDragAndDropGoalCommand");
    EXPECT_THAT(Carry("Mouth"), ElementsAre("A", "B"));
    EXPECT_THAT(Carry("Mouth"), ElementsAre("B"));
    EXPECT_THAT(Carry("Corner"), ElementsAre("B"));
    Grab();
    Cancel();
    EXPECT_THAT(Release("Bowl"), IsEmpty());
    EXPECT_THAT(Carry("Bowl"), ElementsAre("C", "A", "B", "Done"));
    EXPECT_THAT(Carry("Mouth"), ElementsAre("A", "B"));
}

TEST_P(Gestures, TapsCountOnTheTargetUntilSuccessFailureOrCancel) {
    LoadGesture("TapOnObject", "ClickOnObjectGoalCommand");
    Start("Meal");
    EXPECT_THAT(Tap("Bowl"), IsEmpty());
    for (const Notes& notes : {Notes{"A"}, {"A"}, {"A", "Done"}, {}}) EXPECT_EQ(Tap("Mouth"), notes);

    Start("Meal");
    Start("Meal");
    EXPECT_THAT(Tap("Mouth"), IsEmpty());

    GlobalProperties::Set("IsSick", true);
    Start("Meal");
    for (const Notes& notes : {Notes{"A"}, {}}) EXPECT_EQ(Tap("Mouth"), notes);
}

TEST_P(Gestures, ASlideKeepsToItsRail) {
    LoadGesture("SlideAndDrop", "");
    Find("Corner")->RectTransform()->AnchoredPosition({60, 450});
    Grab();
    MoveTo("Meal");
    EXPECT_TRUE(SpoonIsAt("Meal"));
    MoveTo("Corner");
    EXPECT_TRUE(SpoonIsAt("Mouth"));
    EXPECT_THAT(Release("Corner"), IsEmpty());
    MoveTo("Start");
    EXPECT_TRUE(SpoonIsAt("Mouth"));

    Grab();
    Cancel();
    MoveTo("Start");
    EXPECT_TRUE(SpoonIsAt("Mouth"));
    Release("Start");

    // A rail without a length.
    Find("Start")->Transform()->Position(Find("Mouth")->Transform()->Position());
    Carry("Bowl");
    EXPECT_TRUE(SpoonIsAt("Mouth"));
}

TEST_P(Gestures, AGamepadDropsWhereTheObjectIs) {
    LoadGesture("DragAndDrop", "DragAndDropGoalCommand");
    ControllerSelector::instance()->useController(true);
    Start("Meal");
    EXPECT_THAT(MoveTo("Mouth", 2), IsEmpty());
    Find("Spoon")->Transform()->Position(Find("Mouth")->Transform()->Position());
    EXPECT_THAT(Frames(5), ElementsAre("A", "Done", "A", "Done", "A", "Done"));
}

TEST_P(Gestures, NothingIsStuckAfterAnInterruption) {
    LoadGesture("DragAndHold", "DragAndDropGoalCommand");
    const auto meal = Get<Tovrik::Wrenfold::Model::GoalActivityCommand>("Meal");
    const auto trigger = Get<Engine::PointerTrigger>("Spoon");
    const std::vector<Engine::Callback<void()>> toggle = trigger->OnDown.Wired();
    const std::pair<const char*, std::function<void()>> interruptions[] = {
        {"focus", [&] { stage.App.Focus(false), Frames(1), stage.App.Focus(true); }},
        {"room", [&] { Find("Canvas")->Active(false), Release("Mouth"), Find("Canvas")->Active(true); }},
        {"game", [&] { meal->PreGameReset(), Release("Mouth"); }}};

    for (const std::string key : {"DragAndHold", "DragOver", "DragAndDrop", "MultiDragAndDrop", "SlideAndDrop"})
        for (const auto& [what, interrupt] : interruptions) {
            SCOPED_TRACE(key + " loses its " + what);
            meal->RunCommand(key);
            trigger->OnUp.ClearWired();
            if (!key.ends_with("Drop")) trigger->OnUp.Wire(toggle.front());
            GlobalProperties::Set("Bites", -100);
            Grab();
            MoveTo("Mouth");
            // Also tells that the interruption before has left the toggle in step.
            EXPECT_FALSE(IsIdle());

            const int bites = GlobalProperties::Get<int>("Bites");
            interrupt();
            Frames(2);
            EXPECT_TRUE(IsIdle());
            EXPECT_EQ(GlobalProperties::Get<int>("Bites"), bites);
        }

    Grab();
    Engine::Destroy(Find("Canvas"));
    Frames(2);
    EXPECT_TRUE(IsIdle());
}

TEST_P(Gestures, TappingGoesOnAfterTheFocusWasLostButNotAfterTheRoomWasLeft) {
    LoadGesture("TapOnObject", "ClickOnObjectGoalCommand");
    Start("Meal");
    stage.App.Focus(false);
    Frames(1);
    stage.App.Focus(true);
    EXPECT_THAT(Tap("Mouth"), ElementsAre("A"));

    Find("Canvas")->Active(false);
    EXPECT_THAT(Tap("Mouth"), IsEmpty());
    Find("Canvas")->Active(true);
    Start("Meal");
    EXPECT_THAT(Tap("Mouth"), ElementsAre("A"));
}

TEST_P(Gestures, AButtonRunsItsCommandButNotBecauseTheFocusIsLost) {
    const std::string button =
        Component("Image") + "," + Component("Button", R"("OnClick": [{"Target": "A:Note", "Call": "Run"}])");
    Load({Object("Canvas", Component("Canvas"),
                 R"("RectTransform": {}, "Children": [)" + Object("Bell", button, R"("RectTransform": {})") + "]")});
    Point(Kind::PointerDown, "Bell");
    EXPECT_THAT(Release("Bell"), ElementsAre("A"));
    Point(Kind::PointerDown, "Bell");
    stage.App.Focus(false);
    EXPECT_THAT(Release("Bell"), IsEmpty());
}
