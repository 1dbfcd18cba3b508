/*
 * Checks the tables that turn a key such as "GameObject/Disable" into a command, and what those
 * commands do to objects, events, panels, sounds, animators, scenes and properties. A test loads
 * objects whose handler holds a key, starts them or runs another key on them, lets time pass where
 * the effect needs it, and compares states, notes, heard events or logged errors. Noted() and
 * Heard() give only what came in since they were last read. The objects "A", "B" and "C" come with
 * the world and serve as targets.
 */
#include "engine/motion/animator.h"
#include "framework/commands/properties/property_commands.h"
#include "framework/core/actors/player.h"
#include "framework/core/service_manager.h"
#include "presentation/panels/abstract_panel.h"
#include "presentation/scenes/scene_service.h"
#include "tests/framework/commands/command_world.h"
#include "tests/framework/commands/noting_controller.h"

using namespace Vantor;
using namespace testing;

namespace {

struct Tables : Test, CommandWorld {
    Tables() : CommandWorld({{"Knock", ""}}) {}

    /// "A", "B" and "C": + for active, - for not, x for gone.
    std::string States() {
        // Deletions take effect with the frame, so without this a destroyed object could still be
        // found.
        stage.Frame();
        std::string states;
        for (const char* name : {"A", "B", "C"}) states += !Find(name) ? 'x' : Find(name)->Active() ? '+' : '-';
        return states;
    }
};

class SlowWork : public Commands::CoroutineBehaviour {
  public:
    // The callback is taken by value, so it is kept with the suspended coroutine; a reference
    // could dangle by the time the second is over.
    Engine::Task Run(Engine::Callback<void()> callback) override {
        co_await Engine::Seconds(1);
        callback();
    }
    void Resume() override {}
    void Pause() override {}
    void Cancel() override {}
};

/// Writes down what its command acts on.
class Finger : public Commands::AbstractCommandHandler {
    struct Point : Commands::AbstractTriggerableCommand {
        // Notes the object that the handler chose as the target for this run, which makes that
        // choice visible to the test.
        void RunInternal() override { Note::Write(gameObject->Name()); }
    };
    CommandTable CreateCommandList() override {
        CommandTable table;
        table.Add<Point>("Point");
        return table;
    }
};

}  // namespace

TEST_F(Tables, ReportAnUnknownKeyWithThePathAndTheClosest) {
    // The lamp sits inside the hall so that the logged context has to show the whole path. The
    // misspelt key runs nothing, so the lamp stays active.
    Load({Object("Hall", "",
                 R"("Children": [)" + Object("Lamp", Table("GameObjectCommand", "GameObject/Disabel")) + "]")});
    Start("Lamp");
    EXPECT_TRUE(Find("Lamp")->Active());
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("'GameObject/Disabel', the closest is 'GameObject/Disable'")));
    EXPECT_EQ(stage.App.Log.Entries().back().Context, "Hall/Lamp:GameObjectCommand");
}

// Without the settings they act on, the special handlers offer "None" alone. The general one gains
// the behaviour keys from its _behaviour, but an _event does not give it the event keys.
TEST_F(Tables, HaveOnlyTheKeysThatTheirSettingsAllow) {
    Load({Object("Sound", Table("AudioCommand", "None")), Object("Panel", Table("UICommand", "None")),
          Object("Event", Table("EventCommand", "None")),
          Object("Plain", Table("FrameworkCommand", "None", R"("_event": "Knock", "_behaviour": "A:Transform")"))});
    for (const char* name : {"Sound", "Panel", "Event"})
        EXPECT_THAT(Get<Commands::ICommandHandler>(name)->Commands(), ElementsAre("None")) << name;
    EXPECT_THAT(Get<Commands::ICommandHandler>("Plain")->Commands(),
                AllOf(Contains("Behaviour/Toggle"), Not(Contains("Event/FireEvent"))));
}

TEST(ObjectTables, SwitchRecycleAndDestroy) {
    // The two characters are the states expected of "On", which starts active, and "Off", which
    // does not; x means it can no longer be found. So "Toggle" gives "-+".
    const std::pair<const char*, const char*> actions[] = {
        {"Enable", "++"}, {"Disable", "--"}, {"Toggle", "-+"}, {"Pool", "xx"}, {"Destroy", "xx"}};
    for (const std::string group : {"GameObject", "GameObjects", "Children"})
        for (const auto& [action, expected] : actions) {
            // Every pair of group and action gets its own world, since several of them remove the
            // objects.
            CommandWorld world;
            world.Load({world.Object("Doer",
                                     world.Table("GameObjectCommand", group + "/" + action,
                                                 R"("_gameObject": "./On", "_gameObjects": ["./On", "./Off"])"),
                                     R"("Children": [{"Name": "On"}, {"Name": "Off", "Active": false}])")});
            world.Start("Doer");
            world.stage.Frame();
            std::string states;
            for (const char* name : {"On", "Off"})
                states += !world.Find(name) ? 'x' : world.Find(name)->Active() ? '+' : '-';
            // The "GameObject" group touches only "On", so "Off" keeps its '-':
            // "GameObject/Enable" gives "+-" where the others give "++". The braces matter, as
            // parentheses would read the first character as a count.
            EXPECT_EQ(states, (std::string{expected[0], group == "GameObject" ? '-' : expected[1]}))
                << group << "/" << action;
            EXPECT_THAT(world.stage.Errors(), IsEmpty());
        }
}

// For "Open", the object that triggers it takes the place of the configured "A" and stays the
// target for later starts without one, so "B" goes off twice. "Fixed" keeps to its own "C"
// although "A" triggers it.
TEST_F(Tables, ATriggeringObjectStaysTheTargetUnlessTheHandlerInsists) {
    Load({Object("Open", Table("FrameworkCommand", "GameObject/Disable", R"("_gameObject": "A")")),
          Object("Fixed", Table("GameObjectCommand", "GameObject/Disable", R"("_gameObject": "C")"))});
    Start("Open", "B");
    Find("B")->Active(true);
    Start("Open");
    EXPECT_EQ(States(), "+-+");
    Start("Fixed", "A");
    EXPECT_EQ(States(), "+--");
}

// The target is the handler's own object at first, then the last one that triggered it, and its
// own again once that one is deleted.
TEST_F(Tables, WithoutATargetReturnToTheirOwnObjectWhenTheTriggeringOneIsGone) {
    Engine::Register<Finger>();
    Load({Object("Finger", Table("Finger", "Point"))});
    Start("Finger");
    Start("Finger", "A");
    Start("Finger");
    Engine::Destroy(Find("A"));
    stage.Frame();
    Start("Finger");
    EXPECT_THAT(Noted(), ElementsAre("Finger", "A", "A", "Finger"));
}

// The second start finds its target deleted. It must fail with a logged error, for falling back to
// its own object would destroy "Doer".
TEST_F(Tables, NeverTurnOnTheirOwnObjectWhenTheTargetIsGone) {
    Load({Object("Doer", Table("GameObjectCommand", "GameObject/Destroy", R"("_gameObject": "A")"))});
    Start("Doer");
    stage.Frame();
    Start("Doer");
    EXPECT_EQ(States(), "x++");
    EXPECT_TRUE(Find("Doer"));
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("Caught exception in command: ")));
}

TEST_F(Tables, FireEventsAtOnceAfterADelayAndAfterWork) {
    Engine::Register<SlowWork>();
    Load({Object("Door", Table("EventCommand", "Event/FireEvent",
                               R"("_event": "Knock", "_delay": 1, "_coroutineBehaviour": ".")") +
                             "," + Component("SlowWork"))});
    Start("Door");
    EXPECT_THAT(Heard(), ElementsAre("Knock"));
    // The work and the delay both last one second, so nothing may be heard after 0.8 seconds and
    // the event must be there after 1.3.
    for (const char* key : {"Event/FireAfterCoroutine", "Event/FireDelayed"}) {
        RunKey("Door", key);
        stage.Run(0.8);
        EXPECT_THAT(Heard(), IsEmpty()) << key;
        stage.Run(0.5);
        EXPECT_THAT(Heard(), ElementsAre("Knock")) << key;
    }
}

TEST_F(Tables, ShowPanelsAndSwitchComponents) {
    Engine::Register<AbstractPanel>();
    Load({Object("Sheet", Component("CanvasGroup") + "," + Component("AbstractPanel"), R"("RectTransform": {})"),
          Object("Panel", Table("UICommand", "None", R"("_panel": "Sheet")")),
          Object("Any", Table("FrameworkCommand", "None", R"("_panel": "Sheet", "_behaviour": "A:Note")"))});
    // The steps build on one another: each expects the opposite of the step before, so a key
    // without effect is noticed.
    const std::tuple<const char*, const char*, bool> steps[] = {{"Panel", "Panel/EnableInstant", true},
                                                                {"Panel", "Panel/Disable", false},
                                                                {"Panel", "Panel/Enable", true},
                                                                {"Panel", "Panel/DisableInstant", false},
                                                                {"Any", "UI/Enable", true},
                                                                {"Any", "UI/Disable", false},
                                                                {"Any", "UI/Toggle", true}};
    for (const auto& [handler, key, isShown] : steps) {
        RunKey(handler, key);
        // Leaves time for the keys that are not instant to finish before the state is read.
        stage.Run(2);
        EXPECT_EQ(Find("Sheet")->Active(), isShown) << key;
    }
    for (const auto& [key, isOn] :
         {std::pair("Behaviour/Disable", false), {"Behaviour/Enable", true}, {"Behaviour/Toggle", false}}) {
        RunKey("Any", key);
        EXPECT_EQ(Get("A")->Enabled(), isOn) << key;
    }
    EXPECT_THAT(stage.Errors(), IsEmpty());
}

// Before FinishedPulse, the plain key stays silent and only the menu key is heard, which accounts
// for the single note.
TEST_F(Tables, PlaySoundsButOnlyThoseOfMenusBeforeTheFirstDay) {
    Engine::Register<NotingController>();
    Load({Object("Bell", Table("AudioCommand", "Audio/PlayGlobal", R"("_audioName": "Ding")"))});
    Start("Bell");
    RunKey("Bell", "Audio/PlayGlobalMenu");
    EXPECT_THAT(Noted(), ElementsAre("play Ding"));

    ServiceManager::Instance()->FinishedPulse(true);
    // Runs every key in the order of the table, so adding or moving an audio key changes the list
    // expected below.
    for (const std::string& key : Get<Commands::ICommandHandler>("Bell")->Commands()) RunKey("Bell", key);
    EXPECT_THAT(Noted(), ElementsAre("play Ding", "play Ding", "restart Ding", "Ding at Bell", "stop Ding", "stop Ding",
                                     "restart Ding", "stop Ding", "no music Ding", "music Ding"));
}

TEST_F(Tables, SetAnimatorParameters) {
    // The controller has to be written before Load. "Sit" goes over to "Fly" on "Jump", so the
    // trigger can be seen in the current state.
    Write("Cat.json", R"({"Parameters": [{"Name": "Awake", "Kind": "Bool"}, {"Name": "Lives", "Kind": "Int"},
        {"Name": "Purr", "Kind": "Float"}, {"Name": "Jump", "Kind": "Trigger"}],
        "Layers": [{"States": [{"Name": "Sit", "Transitions": [{"To": "Fly", "When": [{"Parameter": "Jump"}]}]},
                               {"Name": "Fly"}]}]})");
    // The object is named after the parameter it sets. All three values are given each time, and
    // the key decides which one is used.
    auto setter = [&](const char* name, const char* key) {
        return Object(name, Table("AnimatorCommand", key,
                                  fmt::format(R"("_animator": "Cat", "_variableName": "{}", "_setBool": true,
                                                 "_setInt": -9, "_setFloat": 0.5)",
                                              name)));
    };
    Load({Object("Cat", Component("Animator", R"("Controller": "Cat")")), setter("Awake", "Animator/SetBool"),
          setter("Lives", "Animator/SetInt"), setter("Purr", "Animator/SetFloat"),
          setter("Jump", "Animator/ActivateTrigger")});
    for (const char* name : {"Awake", "Lives", "Purr", "Jump"}) Start(name);
    stage.Run(0.5);
    const auto cat = Get<Engine::Animator>("Cat");
    // Comparing floats exactly is fine here, since 0.5 has an exact binary form.
    EXPECT_EQ(std::tuple(cat->GetBool("Awake"), cat->GetInt("Lives"), cat->GetFloat("Purr")),
              std::tuple(true, -9, 0.5f));
    EXPECT_TRUE(cat->CurrentState().IsName("Fly"));
    EXPECT_THAT(stage.Errors(), IsEmpty());

    // This key looks for an Animator on the target object and not in _animator. "Jump" has none,
    // so the error names it.
    RunKey("Jump", "Animator/Triggerable/Trigger");
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("could not find the Animator on gameobject: Jump")));
}

// "Down" lives in the scene that it unloads, so its command has to finish although its own object
// goes away. The second visit shows that the scene can be loaded again afterwards.
TEST_F(Tables, AScenesOwnCommandUnloadsItAndItCanComeBack) {
    Write("Scenes/Attic.json",
          R"({"Objects": [)" +
              Object("Down", Table("SceneCommand", "Load Scenes", R"("_mode": "Subtract", "_scenes": ["Attic"])")) +
              "]}");
    Load({Object("Up", Table("SceneCommand", "Load Scenes", R"("_scenes": ["Attic"])"))});
    for (int visit = 0; visit < 2; ++visit) {
        Start("Up");
        stage.Run(1);
        // Ends the test here if the scene did not load, as the next line needs the object.
        ASSERT_TRUE(Find("Down"));
        Start("Down");
        stage.Run(1);
        EXPECT_FALSE(Find("Down"));
    }
}

TEST_F(Tables, PropertyCommandsKeepTheirOperandOutOfTheStore) {
    // Three runs must give 1 + 1 + 1 = 3. If the store shared the operand, the operand would grow
    // with the sum: 1, 2, 4.
    Commands::AddGamePropertyCommand add(std::make_shared<GameProperty>("Eggs", 1));
    Commands::SetGamePropertyCommand set(std::make_shared<GameProperty>("Hens", 5));
    for (int i = 0; i < 3; ++i) add.Run();
    set.Run();
    // Changing the stored value must not reach the operand, so the next run brings back 5.
    GlobalProperties::Set("Hens", 2);
    set.Run();
    // No property "Fox" was set up before this, and the command logs an error instead of passing
    // over it in silence.
    Commands::SetBoolPropertyCommand("Fox", true).Run();

    EXPECT_EQ(GlobalProperties::Get<int>("Eggs"), 3);
    EXPECT_EQ(GlobalProperties::Get<int>("Hens"), 5);
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("Can't set property Fox")));
}
