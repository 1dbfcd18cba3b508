/*
 * Loads a scene with one trigger volume at the origin and three tagged bodies along the X axis,
 * moves the bodies in and out, and compares the commands that ran with an expected list. LoadYard
 * wires the volume so that an entrance runs A and an exit runs C, and a test adds what else it
 * needs through the extra fields. Move then does one step: it places a body, runs a frame and
 * takes the notes. Taking the notes empties them, so an expectation covers just the time since the
 * notes were last taken.
 */
#include "framework/commands/triggers/area_trigger.h"
#include "framework/commands/triggers/gizmo_manager.h"
#include "framework/commands/triggers/range_handler.h"
#include "presentation/scenes/scene_service.h"
#include "tests/framework/commands/command_world.h"

using namespace Vantor;
using namespace testing;

namespace {

struct Volumes : Test, CommandWorld {
    Volumes() : CommandWorld({{"Bark", R"("Restrictions": [)" + Only("IsAwake", "true") + "]"}}) {
        // The event Bark is restricted to IsAwake being true, so the tests start with the
        // restriction met and switch it off themselves.
        GlobalProperties::Set("IsAwake", true);
    }

    /// The yard lies around the origin; two cats and a hen are far from it.
    void LoadYard(std::string_view type, const std::string& fields, std::string more = Object("Nothing", "")) {
        // Makes a sphere at (x, 0) with the given tag, which the volume compares with its own
        // "_onTag".
        auto body = [](const char* name, const char* tag, int x) {
            return Object(name, Component("SphereCollider"),
                          fmt::format(R"("Tag": "{}", "Transform": {{"Position": [{}, 0]}})", tag, x));
        };
        // The fields follow a trailing comma in the JSON, so they must not be empty.
        Load({Object("Yard",
                     Component("BoxCollider") + "," +
                         Component(type, R"("_onTag": "Cat", "_onEnterCommands": ["A"], "_onExitCommands": ["C"], )" +
                                             fields)),
              body("Tom", "Cat", 10), body("Tib", "Cat", 20), body("Hen", "Bird", 30), std::move(more)});
    }
    // One frame is enough for the volume to notice an entrance or an exit and to run the stay
    // commands as well.
    Notes Move(const char* name, float x) {
        Find(name)->Transform()->Position({x, 0});
        stage.Frame();
        return Noted();
    }
};

// Writes into the same book as the notes, so a test can check its order relative to the commands.
struct Dog : Engine::Component, IEnteredRange {
    void OnMessagePacket(EnteredRange packet) override { Note::Write("woof at " + packet.EnteringObject->Name()); }
    template <class Type>
    static void Describe(Type&) {}
};

}  // namespace

TEST_F(Volumes, RunCommandsForBodiesOfTheirTagAndKnowWhoIsInside) {
    LoadYard("AreaTrigger", R"("_onStayCommands": ["B"])");
    // The hen is tagged "Bird" and the yard asks for "Cat", so nothing runs.
    EXPECT_THAT(Move("Hen", 0), IsEmpty());
    EXPECT_THAT(Move("Tom", 0), ElementsAre("A for Tom", "B for Tom"));
    // The stay command runs for the latest arrival first: Tib, then Tom.
    EXPECT_THAT(Move("Tib", 0), ElementsAre("A for Tib", "B for Tib", "B for Tom"));
    // The exit comes before the stay commands, which then run just for Tib, who is still inside.
    EXPECT_THAT(Move("Tom", 10), ElementsAre("C for Tom", "B for Tib"));
    EXPECT_THAT(Game::Area("Yard")->GetObjects(), ElementsAre(Find("Tib")));

    // A body destroyed inside never moves out, so the area has to drop it without an exit.
    Engine::Destroy(Find("Tib"));
    stage.Run(0.2);
    EXPECT_FALSE(Game::Area("Yard")->HasObjects());
    EXPECT_THAT(stage.Errors(), IsEmpty());
}

TEST_F(Volumes, TakeNoNoticeWhileTheirConditionFails) {
    LoadYard("AreaTrigger",
             R"("_conditionName": "IsAwake", "_condition": "Equal", "_is": {"Type": "Boolean", "BoolVar": true})");
    Move("Tom", 0);
    GlobalProperties::Set("IsAwake", false);
    EXPECT_THAT(Move("Tib", 0), IsEmpty());
    EXPECT_THAT(Move("Tom", 10), IsEmpty());
    // With the condition failing, neither movement changed the list: Tom is still in it though he
    // stands at 10, and Tib is missing though he stands at 0.
    EXPECT_THAT(Game::Area("Yard")->GetObjects(), ElementsAre(Find("Tom")));
}

// Tom leaves while the yard or he himself is inactive. The exit command C does not run, but he is
// off the list after the next frame, so coming back counts as a new entrance and runs A again.
TEST_F(Volumes, ForgetWhoWentWhileOneOfThemWasOff) {
    for (const char* off : {"Yard", "Tom"}) {
        LoadYard("AreaTrigger", R"("_onStayCommands": ["B"])");
        Move("Tom", 0);
        Find(off)->Active(false);
        Move("Tom", 10);
        Find(off)->Active(true);
        stage.Frame();
        EXPECT_THAT(Noted(), IsEmpty()) << off;
        EXPECT_FALSE(Game::Area("Yard")->HasObjects()) << off;
        EXPECT_THAT(Move("Tom", 0), ElementsAre("A for Tom", "B for Tom")) << off;
        // Scenes are loaded additively, so without this the second pass would find two objects of
        // each name.
        for (const char* name : {"Yard", "Tom", "Tib", "Hen"}) Engine::Destroy(Find(name));
        stage.Frame();
    }
}

TEST_F(Volumes, DealWithAnEarlyEntranceOnce) {
    // While a session loads, the handler keeps the entrance back instead of running its commands.
    SceneService::IsLoadingSession(true);
    LoadYard("TriggerEventHandler", R"("_event": "Bark")");
    EXPECT_THAT(Move("Tom", 0), IsEmpty());
    // The first round deals with the waiting entrance, the second finds none left: one A and one
    // Bark in all.
    for (int game = 0; game < 2; ++game) {
        Get<TriggerHandler>("Yard")->GameLoaded();
        Get<TriggerHandler>("Yard")->PostGameReset();
    }
    EXPECT_THAT(Noted(), ElementsAre("A for Tom"));
    EXPECT_THAT(Heard(), ElementsAre("Bark"));

    Get<TriggerHandler>("Yard")->GameLoaded();
    // Now the restriction on Bark fails, and the handler's own command A is held back along with
    // the event.
    GlobalProperties::Set("IsAwake", false);
    EXPECT_THAT(Move("Tib", 0), IsEmpty());
}

TEST_F(Volumes, ARangeAlertsAllBelowAnObject) {
    // The scene names this type, so it has to be registered before the scene is loaded.
    Engine::Register<Dog>();
    LoadYard("RangeHandler", R"("_alertHierarchy": "Kennel")",
             Object("Kennel", "", R"("Children": [)" + Object("Rex", Component("Dog")) + "]"));
    // The range's own command runs first. Then the packet reaches Rex, a child of the kennel and
    // not the kennel itself.
    EXPECT_THAT(Move("Tom", 0), ElementsAre("A for Tom", "woof at Tom"));
}

TEST_F(Volumes, AreMarkedForAuthorsWhereTheyLieInTheWorld) {
    LoadYard("AreaTrigger", R"("_type": "Area")");
    for (const char* name : {"Yard", "Tom"}) Find(name)->Transform()->LocalScale({2, 3, 1});
    Get<Engine::SphereCollider>("Tom")->Center({1, 0, 0});
    Get<Engine::SphereCollider>("Tom")->Radius(1);
    Get<TriggerHandler>("Yard")->DrawEditorMarkers();
    GizmoManager::DrawBoxColliderGizmo(*Get<Engine::BoxCollider>("Yard"), Get<TriggerHandler>("Yard")->Color());
    GizmoManager::DrawSphereColliderGizmo(*Get<Engine::SphereCollider>("Tom"), {});
    const auto drawn = GizmoManager::TakeDrawn();
    // Stops the test on a wrong count, since the lines below index the list: the yard's box first,
    // Tom's sphere second.
    ASSERT_EQ(drawn.size(), 2u);
    EXPECT_EQ(drawn[0].Size, (Engine::Vector3{2, 3, 1}));
    EXPECT_GT(drawn[0].Color.A, 0);
    // The centre is the position plus the scaled offset, 10 + 1 * 2 = 12. The size is the diameter
    // times the largest scale, 2 * 1 * 3 = 6.
    EXPECT_EQ(std::pair(drawn[1].Center.X, drawn[1].Size.X), std::pair(12.f, 6.f));
}
