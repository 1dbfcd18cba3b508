/*
 * Loads events from JSON records into a world, fires them by name and checks what follows:
 * restrictions, properties, targets, goals, delays, children, triggers and scenes. world.Fire
 * starts an event, stage.Run or Frame lets delayed and waiting ones come due, and world.Heard
 * hands over the names heard since it was last asked. Children that are not delayed are heard
 * before the event that names them. Refusals show as a missing name and, where a cause is
 * reported, as a line in stage.Errors.
 */
#include "framework/events/game_events/game_event.h"

#include <gmock/gmock.h>

#include "engine/motion/animator.h"
#include "framework/commands/i_goal.h"
#include "framework/commands/i_target_component.h"
#include "framework/events/game_events/event_type_trigger.h"
#include "framework/events/game_events/game_event_extensions.h"
#include "tests/framework/events/game_event_world.h"

using namespace Vantor;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

class Goal : public ManagedBehaviour, public virtual IGoal {
  public:
    const std::string& Name() const override { return GoalName; }
    void Name(std::string name) override { GoalName = std::move(name); }
    void PreProcess() override {}
    void Process() override {}
    void PostProcess() override {}
    void Run() override { ++Runs; }
    std::string GoalName;
    int Runs = 0;
};

// Aim stays empty until a test sets it, which gives the case of a pointer without a target.
class Pointer : public ManagedBehaviour, public virtual ITargetComponent {
  public:
    Engine::Ref<Engine::Component> TargetComponent() const override { return Aim; }
    Engine::Ref<Engine::Component> Aim;
};

}  // namespace

TEST(GameEvent, FiresAsItsRecordSays) {
    GameEventWorld world({{"Greet", R"(
                              "Restrictions": [{"Name": "Day", "Value": 2, "Type": "int", "Operator": "MoreThanOrEqual"}],
                              "Set": [{"Name": "HasGreeted", "Value": true, "Type": "bool"}],
                              "Add": [{"Name": "Day", "Value": 10, "Type": "int"}],
                              "Toggle": ["DoorOpen"],
                              "Children": ["ShowPanel", "Nowhere"])"},
                          {"ShowPanel", ""}});
    world.Fire("Greet");
    EXPECT_THAT(world.stage.Errors(), ElementsAre(HasSubstr("No property exists with name 'Day'")));
    GlobalProperties::Set("Day", 1);
    // Day is 1 and at least 2 is required, so the event is refused without an error, and none of
    // its changes to properties is made.
    world.Fire("Greet");
    EXPECT_FALSE(GameEventService::CanFire("Greet"));
    EXPECT_THAT(world.Heard(), IsEmpty());
    EXPECT_FALSE(GlobalProperties::Contains("HasGreeted"));

    GlobalProperties::Set("Day", 2);
    world.Fire("Greet");
    EXPECT_THAT(world.Heard(), ElementsAre("ShowPanel", "Greet"));
    EXPECT_TRUE(GlobalProperties::Get<bool>("HasGreeted"));
    EXPECT_TRUE(GlobalProperties::Get<bool>("DoorOpen"));
    // Restrictions were checked against 2 before 10 was added, so the second firing sees 12 and
    // passes as well. DoorOpen did not exist, and the first toggle made it true.
    EXPECT_EQ(GlobalProperties::Get<int>("Day"), 12);
    world.Fire("Greet");
    EXPECT_FALSE(GlobalProperties::Get<bool>("DoorOpen"));
    EXPECT_EQ(world.Event("Greet").InvocationCount(), 2);
    world.Fire("greet");
    EXPECT_EQ(world.Event("Greet").InvocationCount(), 2) << "names are exact";
    // The one error is the missing Day from the start: neither the unknown child Nowhere nor the
    // misspelt greet adds another here.
    EXPECT_EQ(world.stage.Errors().size(), 1u);
}

TEST(GameEvent, FiresOnceInASessionWhenItIsOneShot) {
    // The count in the record must not pass for firings of this session, or the event could not
    // fire even once.
    GameEventWorld world({{"Birth", R"("Firing": "OneShot", "InvocationCount": 3)"}});
    world.Fire("Birth");
    world.Fire("Birth");
    EXPECT_THAT(world.Heard(), ElementsAre("Birth"));
}

TEST(GameEvent, ActsOnWhatItAimsAt) {
    GameEventWorld world({{"Wave", R"("Targetting": "Invoker", "Goals": ["hop", "skip"])"},
                          {"Toggle", R"("$type": "Vantor.ToggleBehaviourEvent", "Targetting": "Target")"},
                          {"ToggleNothing", R"("$type": "Vantor.ToggleBehaviourEvent")"}});
    auto goal = world.stage.Add<Goal>("Child");
    goal->GoalName = "Hop";
    // The record says hop and the goal is called Hop: the match ignores case. The missing skip is
    // reported, but the event is still heard.
    world.Fire("Wave", goal);
    EXPECT_EQ(goal->Runs, 1);
    EXPECT_THAT(world.stage.Errors(),
                ElementsAre(EndsWith("Could not find goal 'skip' on the invoking gameobject 'Child'")));

    auto pointer = world.stage.Add<Pointer>("Finger");
    pointer->Aim = goal;
    world.Fire("Toggle", pointer);
    EXPECT_FALSE(goal->Enabled());
    EXPECT_EQ(world.Event("Toggle").Target(), goal);
    EXPECT_THAT(world.Heard(), ElementsAre("Wave", "Toggle"));
}

TEST(GameEvent, RefusesWhoCannotFireIt) {
    GameEventWorld world({{"Wave", R"("Targetting": "Invoker")"},
                          {"Point", R"("Targetting": "Target")"},
                          {"Sleep", R"("Goals": ["hop"])"},
                          {"ToggleNothing", R"("$type": "Vantor.ToggleBehaviourEvent")"}});
    auto goal = world.stage.Add<Goal>("Child");
    auto pointer = world.stage.Add<Pointer>("Finger");
    world.Fire("Wave");
    world.Fire("Wave", goal->Transform());
    world.Fire("Point", goal);
    world.Fire("Point", pointer);
    world.Fire("ToggleNothing");
    EXPECT_THAT(world.Heard(), IsEmpty());
    // The five firings leave eight lines: one for each Wave, then two for each of the others,
    // first the cause and then the failure that follows from it.
    EXPECT_THAT(
        world.stage.Errors(),
        ElementsAre(HasSubstr("since the invoker was null"), HasSubstr("got type: 'Engine.Transform'"),
                    HasSubstr("Target did not implement the interface 'Vantor.ITargetComponent'"),
                    HasSubstr("a target could not be set"), HasSubstr("Target component's target property was null"),
                    HasSubstr("a target could not be set"), HasSubstr("Target was null! ToggleNothing"),
                    HasSubstr("Failed to invoke game event")));
    world.Fire("Sleep");
    EXPECT_THAT(world.Heard(), ElementsAre("Sleep"));
    EXPECT_THAT(world.stage.Errors().back(), HasSubstr("Goals can only be run from the invoking behaviour"));
}

TEST(GameEvent, WaitsForItsDelay) {
    GameEventWorld world(
        {{"Dinner",
          R"("Delay": 2, "Children": ["Wash"], "ChildDelay": 1, "DelayedChildren": [{"Name": "Bed", "Delay": 3}])"},
         {"Wash", ""},
         {"Bed", ""},
         {"Call", R"("Delay": 1, "Targetting": "Invoker")"}});
    auto caller = world.stage.Add<Pointer>("Caller");
    world.stage.Frame();
    world.Fire("Dinner");
    world.Fire("Call", caller);
    // Call would come due after 1 second; with its invoker gone it is dropped, and no error is
    // logged for it.
    Engine::Destroy(caller->GameObject());
    world.stage.Run(1.8);
    EXPECT_THAT(world.Heard(), IsEmpty()) << "and nobody is there to call";

    // Delays follow the scaled clock: these 5 seconds count for nothing, so 1.8 + 0.4 = 2.2 s
    // brings Dinner, due at 2.
    world.stage.App.Clock.TimeScale(0);
    world.stage.Run(5);
    world.stage.App.Clock.TimeScale(1);
    EXPECT_THAT(world.Heard(), IsEmpty()) << "the game was paused";
    world.stage.Run(0.4);
    EXPECT_THAT(world.Heard(), ElementsAre("Dinner"));
    // This leads to 3.2 s: Wash was due at 2 + 1 = 3, while Bed, due at 2 + 3 = 5, is still
    // waiting.
    world.stage.Run(1);
    EXPECT_THAT(world.Heard(), ElementsAre("Wash"));
    world.Service->PreGameReset();
    // Fired between the two halves of the reset, Wash is thrown away, and so is the waiting Bed;
    // the 3 seconds that follow reach 6.2 s, past its time.
    world.Fire("Wash");
    world.Service->PostGameReset();
    world.stage.Run(3);
    EXPECT_THAT(world.Heard(), IsEmpty()) << "the session was closed";
    world.Fire("Wash");
    EXPECT_THAT(world.Heard(), ElementsAre("Wash"));
    EXPECT_THAT(world.stage.Errors(), IsEmpty());
}

TEST(GameEvent, FiresAsSoonAsPossible) {
    GameEventWorld world({{"Rain", "\"Restrictions\": [" + Only("Clouds", "true") + "]"},
                          {"Hail", "\"Restrictions\": [" + Only("Clouds", "true") + "]"},
                          {"Sun", ""}});
    GlobalProperties::Set("Clouds", false);
    std::vector<std::string> told;
    GameEventService::NamedListener tell([&](const std::string& name) { told.push_back(name); });
    // True means fired at once, false that it has to wait or is waiting already.
    EXPECT_TRUE(GameEventService::FireASAP("Sun", nullptr, tell));
    EXPECT_FALSE(GameEventService::FireASAP("Rain", nullptr, tell));
    EXPECT_FALSE(GameEventService::FireASAP("Hail", nullptr));
    EXPECT_FALSE(GameEventService::FireASAP("Rain", nullptr, tell)) << "it waits already";
    world.stage.Run(0.5);
    EXPECT_THAT(world.Heard(), ElementsAre("Sun"));
    GlobalProperties::Set("Clouds", true);
    world.stage.Frame();
    EXPECT_THAT(world.Heard(), ElementsAre("Hail", "Rain")) << "the newest first, in this very frame";
    // Sun is missing because the caller learnt of it from the return value; Rain appears once
    // although it was asked for twice.
    EXPECT_THAT(told, ElementsAre("Rain"));
    world.stage.Run(0.5);
    EXPECT_THAT(world.Heard(), IsEmpty());

    Engine::RunState<RunningDialogueEvent>().Name = [] { return "Hail"; };
    GlobalProperties::Set("Clouds", false);
    GameEventService::FireASAP("Hail", nullptr);
    GlobalProperties::Set("Clouds", true);
    world.stage.Frame();
    EXPECT_THAT(world.Heard(), IsEmpty()) << "its dialogue is on the screen";
}

TEST(GameEvent, ReportsUnknownNamesOnce) {
    GameEventWorld world({{"Utility/Tickle", ""}});
    // Fire and FireASAP share one report for a name, and AddListener has one of its own, so three
    // rounds still give two lines.
    for (int i = 0; i < 3; ++i) {
        world.Fire("Utility/Tickel");
        EXPECT_FALSE(GameEventService::FireASAP("Utility/Tickel", nullptr));
        GameEventService::AddListener("Tickle", GameEventService::Listener([] {}));
        world.stage.Frame();
    }
    EXPECT_THAT(
        world.stage.Errors(),
        ElementsAre(EndsWith("EVENTS: No game event of name: 'Utility/Tickel', the closest is 'Utility/Tickle'"),
                    EndsWith("EVENT: Event 'Tickle' does not exist, the closest is 'Utility/Tickle'")));
}

TEST(GameEvent, ThatWaitsTellsWhyOnlyOnce) {
    // The condition has neither type nor operator. The waiting event is tried again during the
    // second that follows, and the complaint must not repeat each time.
    GameEventWorld world({{"Feast", R"("Restrictions": [{"Name": "Day", "Value": 3}])"}});
    GlobalProperties::Set("Day", 3);
    EXPECT_FALSE(GameEventService::FireASAP("Feast", nullptr));
    world.stage.Run(1);
    EXPECT_THAT(world.stage.Errors(), ElementsAre(HasSubstr("Not a valid condition")));
}

TEST(GameEvent, ThatIsDelayedNeedNotBeNamedLikeItsRule) {
    // The rule is called Story/Won, but the world hears AchievementUnlocked; a delay that looked
    // the event up by the announced name would not find it after 0.5 s.
    GameEventWorld world({{"Story/Won", R"("$type": "Vantor.Storage.AchievementEvent", "Delay": 0.5)"}});
    FrameworkRules::Instance().LoadDictionary<IGameEvent>();
    FrameworkRules::Instance().PostProcess();
    world.Fire("Story/Won");
    world.stage.Run(1);
    EXPECT_THAT(world.Heard(), ElementsAre("AchievementUnlocked"));
}

TEST(GameEvent, TellsItsListenersBeforeItsChildren) {
    GameEventWorld world(
        {{"Bell", R"("$type": "Tovrik.Wrenfold.Model.BasicEvent", "Children": ["Echo"])"}, {"Echo", ""}});
    std::vector<std::string> told;
    GameEventService::Listener plain([&] { told.push_back("plain"); });
    GameEventService::NamedListener named([&](const std::string& name) { told.push_back(name); });
    GameEventService::AddListener("Bell", named);
    GameEventService::AddListener("Bell", plain);
    world.Witness->OnEvent = [&](const std::string& name) { told.push_back("heard " + name); };
    world.Fire("Bell");
    // The named listener was added first, yet the plain one is told first: listeners without a
    // name parameter go before those with one, then come the children, and last the world hears
    // Bell.
    EXPECT_THAT(std::exchange(told, {}), ElementsAre("plain", "Bell", "heard Echo", "heard Bell"));
    GameEventService::RemoveListener("Bell", plain);
    world.Fire("Bell");
    EXPECT_THAT(told, ElementsAre("Bell", "heard Echo", "heard Bell"));
    GameEventService::AddListener("Echo", plain);
    EXPECT_THAT(world.stage.Errors(), ElementsAre(HasSubstr("Rule 'Echo' could not be cast to target")));
}

TEST(GameEvent, EndsWhenEventsNameEachOther) {
    // Hen leads to Egg, Egg to Hen, and Hen to itself, so the chain has no end of its own and must
    // be cut off.
    GameEventWorld world({{"Hen", R"("Children": ["Egg", "Egg", "Hen"])"}, {"Egg", R"("Children": ["Hen"])"}});
    world.Fire("Hen");
    EXPECT_THAT(world.stage.Errors(), ElementsAre(HasSubstr("events have followed from one")));
    world.Heard();
    world.Fire("Hen");
    EXPECT_EQ(world.Heard().size(), 1000u);
}

TEST(GameEvent, DoesNotMultiplyWithoutEndWhenDelayedOnesNameEachOther) {
    // Each event schedules two more 0.05 s later, so the tenth generation, half a second on, would
    // already be 1024 events. The limit must hold within a frame, since each firing here comes
    // from a delay and not from one long call.
    GameEventWorld world({{"Hen", R"("ChildDelay": 0.05, "Children": ["Egg", "Egg"])"},
                          {"Egg", R"("ChildDelay": 0.05, "Children": ["Hen", "Hen"])"}});
    world.Fire("Hen");
    world.stage.Run(1.2);
    world.Heard();
    world.stage.Frame();
    EXPECT_EQ(world.Heard().size(), 1000u);
    EXPECT_THAT(world.stage.Errors(), testing::Contains(HasSubstr("Do they name each other?")));
}

TEST(GameEvent, PicksOneChildThatCanFire) {
    GameEventWorld world({{"Play", R"("ChildHandling": "Random", "Children": ["Ball", "Kite", "Sledge", "Nothing"])"},
                          {"Ball", ""},
                          {"Kite", R"("Firing": "OneShot")"},
                          {"Sledge", "\"Restrictions\": [" + Only("Snow", "true") + "]"},
                          {"Quarrel", R"("ChildHandling": "Prioritised", "Children": ["Ball"])"}});
    GlobalProperties::Set("Snow", false);
    std::map<std::string, int> heard;
    // Each round gives two names, the child first. Kite is used up after one firing, Sledge fails
    // its restriction and Nothing does not exist, so the other 39 rounds must fall to Ball; a pick
    // among unfit children would leave a round with one name.
    for (int i = 0; i < 40; ++i) {
        world.Fire("Play");
        auto names = world.Heard();
        ASSERT_EQ(names.size(), 2u);
        ++heard[names[0]];
    }
    EXPECT_EQ(heard["Kite"], 1);
    EXPECT_EQ(heard["Ball"], 39);
    world.Fire("Quarrel");
    EXPECT_THAT(world.Heard(), IsEmpty());
    EXPECT_TRUE(world.Event("Quarrel").HasFired());
}

TEST(GameEvent, ChecksTheNamesInItsRecordWhenAllRulesAreThere) {
    GameEventWorld world(
        {{"A/Bell", R"("Children": ["A/Bel", "A/Bell"], "DelayedChildren": [{"Name": "B", "Delay": 1}])"}});
    // The names are checked in PostProcess, after the rules are loaded; before that a child might
    // just not have been read yet.
    FrameworkRules::Instance().LoadDictionary<IGameEvent>();
    FrameworkRules::Instance().PostProcess();
    EXPECT_THAT(
        world.stage.Errors(),
        ElementsAre(HasSubstr("Event 'A/Bell' names a child that does not exist: 'A/Bel', the closest is 'A/Bell'"),
                    HasSubstr("Event 'A/Bell' names itself as child"),
                    HasSubstr("Event 'A/Bell' names a delayed child that does not exist: 'B'")));
}

TEST(GameEvent, AddsAScene) {
    GameEventWorld world({{"GoToBarn", R"("$type": "Vantor.AddSceneEvent", "SceneName": "Locations/Barn",
                                          "OnReady": ["Arrived"], "Children": ["Depart"])"},
                          {"GoNowhere", R"("$type": "Vantor.AddSceneEvent", "SceneName": "Locations/Brn")"},
                          {"GoSomewhere", R"("$type": "Vantor.AddSceneEvent")"},
                          {"Depart", ""},
                          {"Arrived", ""}});
    world.Write("Scenes/Locations/Barn.json", R"({"Objects": [{"Name": "Hay"}]})");
    world.Fire("GoToBarn");
    EXPECT_THAT(world.Heard(), ElementsAre("Depart", "GoToBarn"));
    // Barn is still loading, so this firing fails and is not heard; it leaves the first of the
    // errors below.
    world.Fire("GoToBarn");
    world.stage.Run(0.5);
    EXPECT_THAT(world.Heard(), ElementsAre("Arrived")) << "only one load at a time";
    EXPECT_TRUE(Engine::FindSceneObject("Hay"));
    world.Fire("GoToBarn");
    // With no load to wait for, Arrived fires within the call, even before the child Depart.
    EXPECT_THAT(world.Heard(), ElementsAre("Arrived", "Depart", "GoToBarn")) << "it is there already";

    world.Fire("GoNowhere");
    world.stage.Run(0.5);
    world.Fire("GoSomewhere");
    EXPECT_THAT(world.stage.Errors(),
                ElementsAre(HasSubstr("could not load scene, because the service wasn't loaded yet"),
                            HasSubstr("the closest is \"Scenes/Locations/Barn"), HasSubstr("could not be loaded"),
                            HasSubstr("was not specified")));
    EXPECT_TRUE(Game::IsReady()) << "also after a scene that failed";
}

TEST(GameEvent, SurvivesASessionThatEndsWhileItFires) {
    GameEventWorld world({{"End", R"("Children": ["After"])"}, {"After", ""}});
    // After, the child, is heard first, so the session is reset and its rules are cleared while
    // End is still firing. End has to stay alive until its own turn is over.
    world.Witness->OnEvent = [&](const std::string&) {
        world.Service->PreGameReset();
        FrameworkRules::Instance().Clear();
        world.Service->PostGameReset();
    };
    world.Fire("End");
    EXPECT_THAT(world.Heard(), ElementsAre("After", "End"));
    EXPECT_FALSE(world.Event("End").HasFired()) << "the rules are fresh";
}

TEST(GameEvent, FiresByItsOwnTriggers) {
    GameEventWorld world(
        {{"Yawn", R"("Firing": "OneShot", "Delay": 5, "Triggers": [{"Conditions": [)" + Only("Tired", "true") + "]}]"},
         {"Silent", ""},
         {"Other", R"("$type": "Tovrik.Wrenfold.Model.BasicEvent", "Triggers": [{}])"}});
    // Other has a trigger too, but the controller gets a setting just for GameEvent, so Other is
    // not fired.
    Events::GameEventController controller(world.Service);
    controller.AddSetting(std::make_shared<Events::EventTypeTrigger<Events::GameEvent>>());
    GlobalProperties::Set("Tired", false);
    controller.ProcessEventTriggers();
    EXPECT_THAT(world.Heard(), IsEmpty());
    GlobalProperties::Set("Tired", true);
    // Yawn is heard without time passing, so a trigger does not wait for the Delay of 5. The
    // second call does nothing, since a one-shot event is completed by then.
    controller.ProcessEventTriggers();
    controller.ProcessEventTriggers();
    EXPECT_THAT(world.Heard(), ElementsAre("Yawn"));
    EXPECT_THAT(controller.CompletedEvents(), ElementsAre("Yawn"));
}

TEST(GameEventExtensions, ChooseFromLists) {
    GameEventWorld world({{"A", R"("Category": "Story")"},
                          {"B", ""},
                          {"C", R"("$type": "Tovrik.Wrenfold.Model.WrenfoldEvent", "Category": "story")"}});
    using namespace GameEventExtensions;
    auto all = FrameworkRules::GetAs<IGameEvent, Events::GameEvent>(true);
    auto names = [](auto&& events) {
        std::vector<std::string> found;
        for (const auto& event : events) found.push_back(event->Name());
        return found;
    };
    EXPECT_THAT(names(TakeEventsOfCategory(std::as_const(all), "STORY")), ElementsAre("A", "C"));
    // C was found by its category above, so the list does hold it, but its type is a derived one
    // and the match here is on the exact type.
    EXPECT_THAT(names(TakeEventsOfSpecificType(std::as_const(all), Engine::TypeOf<Events::GameEvent>())),
                ElementsAre("A", "B"));
    auto some = all;
    // Prune works on the list it is given and returns that same list, hence the copy; Take leaves
    // its source alone.
    EXPECT_EQ(&PruneEventsOfCategory(some, "story"), &some);
    EXPECT_THAT(names(some), ElementsAre("B"));
}
