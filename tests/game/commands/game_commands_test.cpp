#include <filesystem>

#include "engine/drawing/drawing.h"
#include "engine/drawing/particle_system.h"
#include "engine/drawing/screen.h"
#include "engine/ui/controls/button.h"
#include "framework/rules/properties/global_properties.h"
#include "game/commands/game_item_command.h"
#include "game/commands/navigation_commands.h"
#include "game/commands/register_commands.h"
#include "game/commands/rule_commands.h"
#include "game/commands/tween_handlers.h"
#include "game/day/activities/activity.h"
#include "game/day/activities/activity_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/tweens/abstract_tween.h"
#include "game/world/items/displays/item_display.h"
#include "game/world/items/game_inventory.h"
#include "game/world/rooms/navigation.h"
#include "tests/framework/commands/command_world.h"
#include "tests/shipped_game.h"

using namespace Tovrik::Wrenfold;
using namespace testing;
using Vantor::GlobalProperties;

namespace {

const std::string WhileSunny = R"("_condition": "Equal", "_is": {"Type": "Boolean", "BoolVar": true})";

struct GameCommands : Test, CommandWorld {
    GameCommands()
        : CommandWorld({{"Knock", R"("$type": "Tovrik.Wrenfold.Model.BasicEvent")"},
                        {"TooDark", R"("Restrictions": [)" + Only("IsSunny", "false") + "]"}}) {
        RegisterGameCommands();
        GlobalProperties::Set("IsSunny", true);
    }
};

/// On the first day of the real game.
struct PlayedCommands : Test, Wiring {
    void SetUp() override { ASSERT_TRUE(game.NewQuietGame()); }
    void Load(std::vector<std::string> objects) { LoadInto(game, content, std::move(objects)); }

    TemporaryFolder content;
    ShippedGame game{{.Content = content.Path}};
};

class Wink : public AbstractTween {
  public:
    void RunTween(Finished onFinished) override { CallAfter(1, std::move(onFinished)); }

  private:
    void StoreTweenObjectValues() override {}
    void ResetTweenObjectValues() override {}
};

}  // namespace

TEST_F(GameCommands, ToggleableOnesPickTheirEntryAndDoNothingWithoutACondition) {
    Load(
        {Object("Out",
                Component("Button") + "," +
                    Table("ButtonCommand", "Button/Interactable",
                          R"("_falseRunCommand": "Button/NonInteractable", "_name": "IsSunny", )" + WhileSunny),
                R"("RectTransform": {})"),
         Object("Shade", Table("GameObjectExtendedCommand", "GameObject/Enable",
                               R"("_falseRunCommand": "GameObject/Disable", "_gameObject": "A", "_name": "IsSunny", )" +
                                   WhileSunny)),
         Object("Idle", Table("GameObjectExtendedCommand", "GameObject/Disable"))});
    for (bool isSunny : {false, true}) {
        GlobalProperties::Set("IsSunny", isSunny);
        for (const char* name : {"Out", "Shade", "Idle"}) Start(name);
        EXPECT_EQ(Get<Engine::Button>("Out")->Interactable(), isSunny);
        EXPECT_EQ(Find("A")->Active(), isSunny);
    }
    EXPECT_TRUE(Find("Idle")->Active());
}

TEST_F(GameCommands, HandlersBranchByPropertiesAndRestrictions) {
    Load({Object("Logic",
                 Component("LogicHandler",
                           R"("Command": ["A"], "FalseCommand": ["B"], "_propertyName": "IsSunny", )" + WhileSunny)),
          Object("Idle", Component("LogicHandler", R"("Command": ["A"], "FalseCommand": ["B"])")),
          Object("Walk", Component("RestrictionsHandler",
                                   R"("Command": ["A"], "RestrictedCommand": ["C"], "RestrictionList": ["TooDark"])")),
          Object("Ear", Component("ObserableEventFiredHandler", R"("Command": ["C"], "_eventName": "Knock")"))});
    for (const char* name : {"Logic", "Idle", "Walk"}) Start(name);
    EXPECT_THAT(Noted(), ElementsAre("A", "A"));
    GlobalProperties::Set("IsSunny", false);
    for (const char* name : {"Logic", "Idle", "Walk"}) Start(name);
    EXPECT_THAT(Noted(), ElementsAre("B", "C"));
    EXPECT_THAT(Heard(), ElementsAre("TooDark"));

    Find("Ear")->Active(false);
    Fire("Knock");
    EXPECT_THAT(Noted(), ElementsAre("C"));
}

TEST_F(GameCommands, RepeatedRunsAreThinnedOut) {
    const std::pair<const char*, const char*> cases[] = {
        {R"("_numTimesActivatedBeforeExecuting": 3)", "0010000"},
        {R"("_numTimesActivatedBeforeExecuting": 3, "_resetCounterAfterExecution": true)", "0010010"},
        {R"("UseTimeRepeatDelay": true)", "1001001"}};
    std::vector<std::string> objects;
    for (const auto& [fields, runs] : cases)
        objects.push_back(
            Object(runs, Component("RepeatActivationDelayHandler", std::string(R"("Command": ["A"], )") + fields)));
    Load(objects);
    for (const auto& [fields, expected] : cases) {
        std::string runs;
        while (runs.size() < 7) {
            stage.Run(0.4);
            Start(expected);
            runs += std::to_string(Noted().size());
        }
        EXPECT_EQ(runs, expected) << fields;
    }
}

TEST_F(GameCommands, TweenHandlersGoOnAfterEachTween) {
    Engine::Register<Wink>();
    const std::string after = R"("PostTweenEvents": [{"Target": "B:Note", "Call": "Run"}])";
    Load({Object("Eye", Component("Wink")),
          Object("Twice", Component("TweenCommand", R"("TweensToFire": ["Eye", "Eye"], "Command": ["A"])")),
          Object("Once", Component("TweenEventHandler", R"("TweensToFire": ["Eye"], )" + after)),
          Object("Now", Component("TweenEventHandler", after))});
    Start("Twice");
    for (const char* name : {"Once", "Now"}) Get<Tovrik::Wrenfold::Model::TweenEventHandler>(name)->Run();
    EXPECT_THAT(Noted(), ElementsAre("B"));
    stage.Run(1.5);
    EXPECT_THAT(Noted(), ElementsAre("A", "A", "B"));
}

TEST_F(GameCommands, AThingGoesBackToItsPlaceAlsoWhenItsShelfHasMoved) {
    Load({Object("Shelf", "",
                 R"("Children": [)" +
                     Object("Cup", Table("GameObjectPositionCommand", "GameObject/ResetToStartPosition"),
                            R"("Transform": {"Position": [1, 2]})") +
                     "]")});
    Find("Shelf")->Transform()->Position({10, 0});
    Find("Cup")->Transform()->Position({});
    Start("Cup");
    EXPECT_EQ(Find("Cup")->Transform()->Position(), Engine::Vector3(11, 2));
}

TEST_F(GameCommands, AThingThatIsPutBackBeforeItWasEverShownKeepsItsPlace) {
    Load({Object("Cup", Table("GameObjectPositionCommand", "GameObject/ResetToStartPosition"),
                 R"("Active": false, "Transform": {"Position": [1, 2]})")});
    const auto cup = Engine::FindSceneObject("Cup", Engine::Search::WithInactive);
    const auto command = cup->GetComponent<Vantor::Commands::AbstractCommandHandler>();
    for (const bool isShown : {false, true}) {
        cup->Active(isShown);
        stage.Frame();
        if (isShown) cup->Transform()->Position({});
        command->Run();
        EXPECT_EQ(cup->Transform()->Position(), Engine::Vector3(1, 2)) << isShown;
    }
}

TEST_F(GameCommands, AThingAtAnEdgeGoesBackThereInAWindowOfAnotherShape) {
    Load({Object(
        "Canvas", Component("Canvas"),
        R"("RectTransform": {}, "Children": [)" +
            Object("Cup", Table("GameObjectPositionCommand", "GameObject/ResetToStartPosition"),
                   R"("RectTransform": {"AnchorMin": [1, 0], "AnchorMax": [1, 0], "AnchoredPosition": [-40, 30]})") +
            "]")});
    Engine::Drawing::Current().Screen().Resize(900, 400);
    Find("Cup")->Transform()->Position({});
    Start("Cup");
    EXPECT_EQ(Find("Cup")->RectTransform()->AnchoredPosition(), Engine::Vector2(-40, 30));
}

TEST_F(GameCommands, ParticlesWakeEmitAndPlay) {
    Load(
        {Object("Steam",
                Component("ParticleSystem", R"("PlaysAtStart": false, "Bursts": [{"MinCount": 2, "MaxCount": 5}])"),
                R"("Active": false)"),
         Object("Puff", Table("ParticlesCommand", "ParticleSystem/Emit",
                              R"("_particleSystem": "Steam", "_emitNumber": 3, "_emitBasedOnParticleSystem": true)"))});
    Start("Puff");
    EXPECT_THAT(Get<Engine::ParticleSystem>("Steam")->ParticleCount(), AllOf(Ge(5), Le(7)));
    RunKey("Puff", "ParticleSystem/Play");
    EXPECT_TRUE(Get<Engine::ParticleSystem>("Steam")->IsPlaying());
}

TEST_F(PlayedCommands, ItemsComeAndGoAndAHandlerFollows) {
    const auto oats = WrenfoldRules::Get<Tovrik::Wrenfold::Model::GameItem>("Oats");
    Tovrik::Wrenfold::Model::GameInventory::OfPlayer()->RemoveAllItems(false);
    Load({Object("Sack", Table("GameItemCommand", "GameItem/Add", R"("_inventory": "PlayerInventory")")),
          Object("Pantry",
                 Component("Canvas") + ", " + Component("Image") + ", " +
                     Component("ItemDisplay",
                               R"("OnItemUpdated": [{"Target": "Sack:GameItemCommand", "Call": "UpdateGameItem"}])")),
          Object("Eye", Component("InventoryLogicHandler", R"("_inventory": "PlayerInventory", "_item": "Oats",
              "_inventoryLogic": "HaveSpecificItem", "Command": ["A"], "FalseCommand": ["B"])"))});
    Get<ItemDisplay>("Pantry")->GameItem(oats);
    Start("Sack");
    RunKey("Sack", "GameItem/Remove");
    EXPECT_THAT(Noted(), ElementsAre("B", "A", "B"));
}

TEST_F(PlayedCommands, WhoHasOatsGetsMoreOfThemButNotForEver) {
    const std::string oats = R"("_inventory": "PlayerInventory", )";
    std::string giver = Component("InventoryLogicHandler", oats + R"("_inventoryLogic": "HaveSpecificItem",
        "_item": "Oats", "Command": [":GameItemCommand", ":GameItemCommand[1]", ":GameItemCommand[2]"])");
    for (int i = 0; i < 3; ++i)
        giver += ", " + Table("GameItemCommand", "GameItem/Add", oats + R"("_gameItem": "Oats")");
    Load({Object("Aunt", giver), Object("Uncle", giver), Object("Gran", giver), Object("Grandad", giver)});
    const auto belongings = Tovrik::Wrenfold::Model::GameInventory::OfPlayer();
    belongings->AddItem("Oats", 1, true);
    EXPECT_THAT(belongings->NumItem("Oats"), AllOf(Gt(3), Lt(1000)));
    EXPECT_THAT(game.Errors(), AllOf(Not(IsEmpty()), Each(HasSubstr("keeps running itself"))));
}

TEST_F(PlayedCommands, RunActivitiesAndTickThemOff) {
    Load({Object("Wait", Table("ActivityCommand", "Activity", R"("activityType": "PassTime")"))});
    EXPECT_THAT(Get<Vantor::Commands::ICommandHandler>("Wait")->Commands(),
                ElementsAre("None", "Activity", "RemoveNext"));
    const auto activities = Vantor::ActivityService::Instance();
    activities->ClearMandatoryActivities();
    Start("Wait");
    EXPECT_THAT(activities->GetActivityLogInCurrentPeriod(), Contains("PassTime"));

    for (const auto& [next, stays] : {std::pair("PassTime", false), {"AnyActivity", false}, {"WatchWren", true}}) {
        activities->ClearMandatoryActivities();
        activities->AddMandatoryActivity(next, true);
        RunKey("Wait", "RemoveNext");
        EXPECT_EQ(activities->AnyMandatoryActivities(), stays) << next;
    }
}

TEST_F(PlayedCommands, LockRoomsPutTheChildToSleepAndQuit) {
    Load({Object("Lullaby", Table("InteractionStateCommand", "None", R"("_state": "Sleeping")")),
          Object("Exit", Table("QuitApp", "ApplicationQuit"))});

    Tovrik::Wrenfold::Model::LockNavigationCommand(nullptr, "Kitchen").Run();
    EXPECT_FALSE(Navigation::Find("Kitchen")->IsUnlocked());
    Tovrik::Wrenfold::Model::UnlockNavigationCommand(nullptr, "Kitchen").Run();
    EXPECT_TRUE(Navigation::Find("Kitchen")->IsUnlocked());
    Tovrik::Wrenfold::Model::LockNavigationCommand(nullptr, "Kichen").Run();
    EXPECT_THAT(game.Errors(), Contains(HasSubstr("the closest is \"Kitchen\"")));

    Start("Lullaby");
    EXPECT_EQ(GlobalProperties::Instance()["ChildInteractionState"]->Value().ToString(), "Sleeping");
    Start("Exit");
    EXPECT_TRUE(game.App.IsQuitting());
}

TEST_F(PlayedCommands, SwitchTheNavigationButtons) {
    ASSERT_TRUE(game.RunUntil([] { return bool(Vantor::Game::Find<NavigationPanel>()); }));
    const auto button = Vantor::Game::Find<NavigationPanel>()->GameObject()->GetComponentInChildren<NavigationButton>(
        Engine::Search::WithInactive);
    Tovrik::Wrenfold::Model::DisableNavigationCommand().Run();
    EXPECT_FALSE(button->CurrentState());
    Tovrik::Wrenfold::Model::EnableNavigationCommand().Run();
    EXPECT_TRUE(button->CurrentState());
}

// Else a misspelt key would show only when a player gets there.
TEST_F(PlayedCommands, EveryKeyOfTheShippedScenesExists) {
    const std::filesystem::path rooms = PROJECT_FOLDER "/content/Scenes/Locations";
    if (std::filesystem::exists(rooms))
        for (const auto& file : std::filesystem::directory_iterator(rooms))
            Engine::LoadScene("Locations/" + file.path().stem().string(), Engine::LoadMode::Additive);
    game.Run(1);
    for (const auto& handler :
         Engine::FindComponents<Vantor::Commands::AbstractCommandHandler>(Engine::Search::WithInactive))
        EXPECT_THAT(handler->Commands(), Contains(handler->RunCommand())) << Engine::PathOf(handler.Get());
}
