#include "engine/drawing/drawing.h"
#include "engine/drawing/light.h"
#include "engine/drawing/screen.h"
#include "engine/motion/animator.h"
#include "engine/physics/nav_mesh_agent.h"
#include "framework/commands/goals/animator_goal.h"
#include "framework/commands/goals/gameplay_notifier.h"
#include "framework/commands/goals/light_commands.h"
#include "framework/commands/goals/view_interactions.h"
#include "tests/framework/commands/command_world.h"

using namespace Vantor;
using namespace testing;
using Engine::Vector3;

namespace {

struct Goals : Test, CommandWorld {
    Goals() : CommandWorld({{"Open", R"("Firing": "OneShot")"}}) { Engine::Register<Bake, Blink, Listener>(); }

    /// Takes a second of being not paused.
    struct Bake : GameplayNotifier {
        Engine::Task RunOverTime() override {
            Note::Write("baking");
            co_await PauseForSeconds(1);
            State(GoalState::Complete);
        }
        void InvokeMessageSend() override { SendMessage<Messages::GoalCompleted>(Name()); }
    };
    /// Is complete at once.
    struct Blink : Gameplay {
        void InvokeMessageSend() override { Dispatch<Messages::GoalCompleted>(Find("Day"), Name()); }
    };
    struct Listener : ManagedBehaviour, virtual IGoalCompleted {
        void GoalCompleted(const std::string& goalName) override { Note::Write(goalName); }
    };

    static std::string Oven(std::string_view tells) {
        return Object("Oven", Component("Bake", fmt::format(R"("_dispatchMessage": {{"DispatchTo": "Object",
                                                                "DispatchOnObject": "{}"}})",
                                                            tells)));
    }
};

MATCHER_P(IsAt, place, "") { return (arg - place).Length() < 0.01f; }

}  // namespace

TEST_F(Goals, AStackWaitsAtEachGoalAndCompletesWithItsLast) {
    Load({Oven("Day"), Object("Day", Component("GoalStack", R"("Command": ["A", "Oven", "B", "Oven"],
                                                               "_onCompleted": ["C"])"))});
    Start("Day", "C");
    EXPECT_THAT(Noted(), ElementsAre("A for C", "baking"));
    Get<IGoalCompleted>("Day")->GoalCompleted("Sweep");
    EXPECT_THAT(Noted(), IsEmpty());
    stage.Run(1.5);
    EXPECT_THAT(Noted(), ElementsAre("B for C", "baking"));
    Get<IGoalCompleted>("Day")->GoalCompleted("BAKE");
    EXPECT_THAT(Noted(), ElementsAre("C"));
}

TEST_F(Goals, AHandlerKeepsItsListAndCompletesOnlyWithoutOne) {
    const std::string list = R"("Command": ["A", "Oven", "B"], "_onCompleted": ["C"])";
    Load({Oven("InTurn"), Object("InTurn", Component("GoalHandler", list)),
          Object("AtOnce", Component("GoalHandler", list + R"(, "_executionMode": "InParallel")")),
          Object("Empty", Component("GoalHandler", R"("_onCompleted": ["C"])"))});
    for (int round = 0; round < 2; ++round) {
        Start("InTurn");
        stage.Run(1.5);
        EXPECT_THAT(Noted(), ElementsAre("A", "baking", "B"));
    }
    Start("AtOnce");
    Start("Empty");
    EXPECT_THAT(Noted(), ElementsAre("A", "baking", "B", "C"));
}

TEST_F(Goals, AreAddedByTheirMode) {
    Load({Object("Day", Component("GoalStack"))});
    const auto day = Get<GoalStack>("Day");
    day->AddGoal<Bake>(GoalAggregationMode::Replace);
    EXPECT_FALSE(day->HasFirst());

    const auto first = day->FindOrAddGoal<Bake>(GoalAggregationMode::Append);
    EXPECT_EQ(day->Transform()->ChildCount(), 1u);
    day->StartOnRun(*first);
    day->AddGoal<Bake>(GoalAggregationMode::Replace);
    EXPECT_EQ(first->State(), GoalState::Inactive);
    EXPECT_EQ(day->Commands().size(), 2u);
}

TEST_F(Goals, ActionsArePausedResumedAndCancelledByCommands) {
    Load({Oven("Ear"), Object("Ear", Component("Listener")),
          Object("Cook", Table("FrameworkCommand", "None", R"("_action": "Oven")"))});
    for (const char* key : {"Action/Run", "Action/Run", "Action/Pause", "Action/Pause"}) RunKey("Cook", key);
    stage.Run(2);
    EXPECT_THAT(Noted(), ElementsAre("baking"));
    RunKey("Cook", "Action/Resume");
    stage.Run(2);
    EXPECT_THAT(Noted(), ElementsAre("Bake"));

    for (const char* key : {"Action/Run", "Action/Cancel"}) RunKey("Cook", key);
    stage.Run(2);
    EXPECT_THAT(Noted(), ElementsAre("baking"));
}

TEST_F(Goals, AnAnimatorGoalIsCompleteWhenItsStateEnds) {
    const std::string goal = Table("AnimatorGoal", "Animator/Triggerable/TriggerWithCallback",
                                   R"("_animator": ".", "_variableName": "Jump", "_animatorState": "Fly")");
    Load(
        {Object("Above", Component("GoalStack", R"("Command": ["Above/Cat:AnimatorGoal", "B"], "_onCompleted": ["C"])"),
                R"("Children": [)" +
                    Object("Cat", Component("Animator") + "," + Component("DebugCommand") + "," + goal) + "]"),
         Object("Alone", Component("Animator") + "," + goal)});
    auto end = [](const char* cat, const char* state) {
        Get<IAnimationCompleted>(cat)->AnimationCompleted(Get<Engine::Animator>(cat), {0, Engine::AnimatorHash(state)});
    };
    Start("Above");
    end("Cat", "Sit");
    EXPECT_THAT(Noted(), IsEmpty());
    end("Cat", "Fly");
    EXPECT_THAT(Noted(), ElementsAre("B"));

    Get<Commands::AnimatorGoal>("Alone")->Run();
    end("Alone", "Fly");
    EXPECT_EQ(Get<IGoal>("Alone")->State(), GoalState::Complete);
    EXPECT_THAT(stage.Errors(), Contains(HasSubstr("Parent goal handler was self")));
}

TEST_F(Goals, ThatAreDoneAtOnceMayFormAListOfAnyLength) {
    std::string list, blinks;
    for (int i = 0; i < 40; ++i) list += fmt::format(R"("Eye{}", )", i);
    std::vector<std::string> objects = {Object("Day", Component("GoalStack", R"("Command": [)" + list + R"("A"])"))};
    for (int i = 0; i < 40; ++i) objects.push_back(Object(fmt::format("Eye{}", i), Component("Blink")));
    Load(objects);
    Start("Day");
    EXPECT_THAT(Noted(), ElementsAre("A"));
}

TEST_F(Goals, AViewStartsItsInteractionWhileTheEventCanFire) {
    Load({Object("Chest", Component("InteractableHandler", R"("_eventName": "Open", "_onCompleted": ["A"])") + "," +
                              Component("AbstractViewInteraction"))});
    for (int click = 0; click < 2; ++click) Get<Engine::IPointerClick>("Chest")->PointerClicked({});
    EXPECT_THAT(Noted(), ElementsAre("A"));
    EXPECT_THAT(Heard(), ElementsAre("Open"));
}

TEST_F(Goals, EveryMovementArrivesAndReports) {
    Load({Object("Mark", "", R"("Transform": {"Position": [4, 0], "Rotation": [0, 0, 90], "Scale": [3, 3, 3]})"),
          Object("Told", Component("GoalCompletedHandler", R"("_goalName": "MovementScale", "Command": ["A"])")),
          Object("Above", Component("Listener"),
                 R"("Children": [)" + Object("Cart", Table("MovementCommand", "None", R"(
              "_destination": "Mark", "_time": 1, "_speed": 4, "_callbackTargets": ["Told"],
              "_destinationPosition": [0, 2], "_destinationRotation": [0, 0, 40], "_destinationScale": [2, 2, 2])")) +
                     "]")});
    // x, y, the angle and the size.
    using Pose = std::array<float, 4>;
    const std::tuple<const char*, Pose, Notes> cases[] = {
        {"Transform/Position", {4, 0, 0, 1}, {"MovementPosition"}},
        {"Transform/Speed/Position", {4, 0, 0, 1}, {"MovementPositionSpeed"}},
        {"Transform/Rotation", {0, 0, 90, 1}, {"MovementRotation"}},
        {"Transform/PositionAndRotation", {4, 0, 90, 1}, {"MovementPositionAndRotation"}},
        {"Transform/Scale", {0, 0, 0, 3}, {"MovementScale", "A for Cart"}},
        {"Vector3/Position", {0, 2, 0, 1}, {"MovementPosition"}},
        {"Vector3/Rotation", {0, 0, 40, 1}, {"MovementRotation"}},
        {"Vector3/Scale", {0, 0, 0, 2}, {"MovementScale", "A for Cart"}}};
    const auto cart = Find("Cart")->Transform();
    auto pose = [&] {
        return Pose{cart->Position().X, cart->Position().Y, cart->EulerAngles().Z, cart->LocalScale().X};
    };
    for (const auto& [key, end, notes] : cases) {
        cart->Position({});
        cart->EulerAngles({});
        cart->LocalScale({1, 1, 1});
        RunKey("Cart", key);
        stage.Run(0.4);
        EXPECT_THAT(pose(), Pointwise(FloatNear(0.01f), Pose{end[0] / 2, end[1] / 2, end[2] / 2, (end[3] + 1) / 2}))
            << key;
        stage.Run(1);
        EXPECT_THAT(pose(), Pointwise(FloatNear(0.01f), end)) << key;
        EXPECT_EQ(Noted(), notes) << key;
    }
}

TEST_F(Goals, AMarkOnACanvasIsMetInAWindowOfAnySize) {
    const auto screen = [](int width, int height) { Engine::Drawing::Current().Screen().Resize(width, height); };
    screen(100, 100);
    Load(
        {R"({"Name": "Board", "RectTransform": {}, "Components": [{"$type": "Canvas", "ReferenceSize": [100, 100]}], "Children": [
        {"Name": "Mark", "RectTransform": {"AnchoredPosition": [40, 10]}}, {"Name": "Cart", "RectTransform": {}, "Components": [
          {"$type": "MovementCommand", "_destination": "../Mark", "_time": 1, "_speed": 40}]}]})"});
    const auto cart = Find("Cart")->Transform(), mark = Find("Mark")->Transform();
    for (const char* key : {"Transform/Position", "Transform/PositionAndRotation", "Transform/Speed/Position"})
        for (int size : {100, 300, 50}) {
            cart->LocalPosition({});
            RunKey("Cart", key);
            stage.Run(0.5);
            screen(size, size);
            stage.Run(1);
            EXPECT_THAT(cart->Position(), IsAt(mark->Position())) << key << " at " << size;
        }
}

TEST_F(Goals, AMovementKeepsToItsWayWhateverTheCurveAndEndsWithItsObject) {
    Load({Object("Push", Table("MovementCommand", "Vector3/Position", R"("_time": 1, "_destinationPosition": [4, 0],
        "_useAnimationCurve": true, "_movementSpeedByCurve": {"Keys": [{"Time": 0, "Value": 5}]})"))});
    Start("Push", "A");
    EXPECT_THAT(Find("A")->Transform()->Position(), IsAt(Vector3(4, 0)));
    Engine::Destroy(Find("A"));
    stage.Run(2);
    EXPECT_THAT(stage.Errors(), IsEmpty());
}

TEST_F(Goals, ThingsAreSnappedAndWarped) {
    Load({Object("Mark", "", R"("Transform": {"Position": [4, 1]})"), Object("Hen", Component("NavMeshAgent")),
          Object("Snap", Table("TransformCommand", "Snap", R"("_gameObject": "A", "_targetTransform": "Mark")")),
          Object("Follow", Table("TransformCommand", "Triggerable/Snap", R"("_targetTransform": "Mark")")),
          Object("Move",
                 Table("MovementCommand", "Transform/Snap", R"("_gameObjectToMove": "C", "_destination": "Mark")")),
          Object("Warp", Table("NavMeshAgentCommand", "Triggerable/Teleport", R"("_destinationTransform": "Mark")")),
          Object("Switch", Table("NavMeshAgentCommand", "Triggerable/Disable", R"("_gameObject": "Hen")"))});
    Start("Switch");
    Start("Warp", "Hen");
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("FAILED teleporting NavMeshAgent Hen")));

    RunKey("Switch", "Triggerable/Enable");
    Start("Warp", "Hen");
    Start("Snap", "B");
    Start("Follow", "B");
    Start("Move");
    for (const char* name : {"Hen", "A", "B", "C"})
        EXPECT_THAT(Find(name)->Transform()->Position(), IsAt(Vector3(4, 1)));
}

TEST_F(Goals, LightsFadeAndFlickerAndCanDoSoAgain) {
    const auto ear = stage.Add<Listener>();
    const auto light = stage.Add<Engine::Light>();
    using namespace Commands;
    const std::tuple<std::shared_ptr<AbstractCommand>, float, float> cases[] = {
        {std::make_shared<FadeLightIntensityCommand>(ear, light, 3, 1), 2, 3},
        {std::make_shared<FadeLightColorCommand>(ear, light, Engine::Color::Black(), 1), 1, 1},
        {std::make_shared<LightFadePrecent>(ear, light, 1, 1, Engine::Vector2{0, 4}), 2.5f, 4},
        {std::make_shared<LightFadePrecent>(ear, light, 1, 1, Engine::Vector2{0, 0}), 0, 0},
        {std::make_shared<LightFlickerStructured>(ear, light, Engine::Vector2{5, 5}, 1, 0.1f), 5, 5}};
    for (int round = 0; round < 2; ++round)
        for (const auto& [command, halfway, end] : cases) {
            light->Intensity(1);
            command->Run();
            stage.Run(0.4);
            EXPECT_NEAR(light->Intensity(), halfway, 0.01) << command->ClassName();
            stage.Run(1);
            EXPECT_NEAR(light->Intensity(), end, 0.01) << command->ClassName();
            EXPECT_THAT(Noted(), ElementsAre(command->ClassName()));
        }
    EXPECT_EQ(light->Color(), Engine::Color::Black());
}

TEST_F(Goals, AnActionThatWasCancelledInAPauseRunsAgain) {
    Load({Oven("A")});
    Get<Gameplay>("Oven")->Run();
    Get<Gameplay>("Oven")->PauseCoroutine();
    Get<Gameplay>("Oven")->Cancel();
    Get<Gameplay>("Oven")->Run();
    stage.Run(1.5);
    EXPECT_FALSE(Get<Gameplay>("Oven")->IsRunning());
}
