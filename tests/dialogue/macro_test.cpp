#include "dialogue/macros/macro.h"

#include "dialogue/vocabulary/game_dialogue_settings.h"
#include "framework/core/game.h"
#include "game/child/properties/wrenfold_property.h"
#include "game/child/puppet/puppet_app_model.h"
#include "game/child/puppet/puppet_app_model_proxy.h"
#include "game/child/puppet/puppet_controller.h"
#include "game/child/puppet/puppet_manager.h"
#include "game/day/activities/activity_service.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/rules/clothing_item.h"
#include "game/world/items/spawning/spawn_service.h"
#include "game/world/rooms/navigation.h"
#include "presentation/audio/middleware_audio_controller.h"
#include "tests/dialogue/talk.h"
#include "tests/shipped_game.h"

namespace Tovrik::Wrenfold {
namespace {

using testing::HasSubstr;
using Vantor::Dialogue;
using Vantor::GlobalProperties;

/// In the real game, by the table of scripts.
struct Macros : testing::Test, ShippedGame {
    void SetUp() override {
        ASSERT_TRUE(NewQuietGame());
        ASSERT_TRUE(RunUntil([] { return !Navigation::IsNavigationSwitchInProgress(); }));
    }
    static void Do(const std::string& line) {
        const auto presenter = Vantor::Game::Find<Vantor::DialogueImplementation>();
        presenter->StartTask(presenter->RunCommand(line));
    }
};

TEST_F(Macros, ChangeWhatConditionsThenSee) {
    GlobalProperties::Set("Trust", 0);
    GlobalProperties::Set("added-up", 0);
    GlobalProperties::Set("Word", "");
    GlobalProperties::Set("Share", 0.5f);
    const std::pair<const char*, const char*> cases[] = {
        {"set $Trust to -5", "$Trust -5"},
        {"set $Trust += 7", "$Trust 2"},
        {"set $Trust subtract 1", "$Trust 1"},
        {"set $Trust == 3", "$Trust 3"},
        {"ADD $Trust -1", "$Trust 2"},
        {"set $added-up = 5", "$added-up 5"},
        {"set $Word = Anna", "$Word Anna"},
        {"set $Word - belle", "$Word Annabelle"},
        {"set $Share - 0.25", "$Share 0.25"},
        {"set $ChildAwayState to in bed", "$ChildAwayState InBed"},
        {"set $ChildAwayState to 0", "$ChildAwayState Available"},
        {"add item Apple", "HasItem(Apple)"},
        {"remove item Apple", "!HasItem(Apple)"},
        {"silentAdd item Apple ShoppingCartInventory", "ShoppingCartInventory HasItem(Apple) && !HasItem(Apple)"},
        {"add buff Ashamed", "HasBuff(Ashamed) && HasAnyBuff(Grieving, Ashamed)"},
        {"remove buff Ashamed", "!HasBuff(Ashamed)"},
        {"unlockonly Counter", "$Navigation/Counter/IsAccessible && !$Navigation/Kitchen/IsAccessible"},
        {"unlock Table", "$Navigation/Kitchen/IsAccessible"},
        {"lock Kitchen", "!$Navigation/Kitchen/IsAccessible"},
        {"set $Word to StandardClothes", "$Word StandardClothes"},
        {"break Word", "$ShowRippedClothing"},
        {"equip RedClothes", "$LastClothingEquipped RedClothes"},
        {"major evening", "$PeriodOfDay Evening"},
    };
    for (const auto& [line, condition] : cases) {
        EXPECT_FALSE(Dialogue::Holds(condition)) << "before " << line;
        Do(line);
        EXPECT_TRUE(Dialogue::Holds(condition)) << line;
    }
}

TEST_F(Macros, ThatSetEachOtherOffAreCutShortAndNamed) {
    const auto outfit = [](const std::string& name) {
        const auto held = Model::GameInventory::OfPlayer()->GetItem(name);
        return std::dynamic_pointer_cast<Model::ClothingItem>(held);
    };
    for (const char* name : {"add item RedClothes", "add item StandardClothes"}) Do(name);
    Navigation::Find("Livingroom")->RunMacros = {"goto Livingroom", "goto Bedroom"};
    Navigation::Find("Bedroom")->RunMacros = {"goto Livingroom"};
    Navigation::Find("Livingroom")->InsideOnLockMacros = {"lock Livingroom"};
    outfit("RedClothes")->OnEquipMacros = {"equip StandardClothes"};
    outfit("StandardClothes")->OnEquipMacros = {"equip RedClothes"};
    outfit("StandardClothes")->OnBrokenMacros = {"break StandardClothes"};
    for (const auto& [line, named] : {std::pair("lock Livingroom", "lock Livingroom, lock Livingroom"),
                                      {"goto Livingroom", "goto Livingroom, goto Livingroom"},
                                      {"equip RedClothes", "equip RedClothes, equip StandardClothes, equip RedClothes"},
                                      {"break StandardClothes", "break StandardClothes, break StandardClothes"}}) {
        const std::size_t before = Errors().size();
        Do(line);
        ASSERT_EQ(Errors().size(), before + 1) << line;
        EXPECT_THAT(Errors().back(), HasSubstr(std::string("without end, and were cut short: ") + named));
    }
    Do("add item Apple");
    EXPECT_TRUE(Dialogue::Holds("HasItem(Apple)")) << "what comes later is none of it";
}

TEST_F(Macros, TakeOffWhatTheyPutOn) {
    Do("add item PaperHat");
    const auto hat =
        std::dynamic_pointer_cast<Model::IEquippableItem>(Model::GameInventory::OfPlayer()->GetItem("PaperHat"));
    Do("equip PaperHat");
    EXPECT_TRUE(hat->IsEquipped());
    Do("unequip PaperHat");
    EXPECT_FALSE(hat->IsEquipped());
}

TEST_F(Macros, ActOnRoomsPanelsTheModelAndTheMusic) {
    Do("goto Bedroom");
    EXPECT_TRUE(RunUntil([] { return Dialogue::Holds("$Place Bedroom"); }));

    const auto panel = Vantor::Game::Find<Vantor::AbstractNamedPanel>("DialoguePanel");
    for (const auto& [line, isShown] :
         {std::pair("show DialoguePanel", true), {"hide DialoguePanel", false}, {"toggle DialoguePanel", true}}) {
        Do(line);
        EXPECT_EQ(panel->TargetState(), isShown) << line;
    }

    Do("paramDirectly PARAM_TEARS 0.5");
    EXPECT_EQ(PuppetManager::FindModel()->Params().at("PARAM_TEARS"), 0.5f);

    EXPECT_TRUE(Dialogue::Holds("HasTime()"));
    Do("add activity PassTime");
    Do("add activity WatchWren");
    EXPECT_FALSE(Dialogue::Holds("HasTime()"));
    EXPECT_EQ(Vantor::ActivityService::Instance()->GetNextMandatoryActivity(), "PassTime");
    Do("remove activity PassTime");
    EXPECT_NE(Vantor::ActivityService::Instance()->GetNextMandatoryActivity(), "PassTime");

    const auto& sounds = Middleware::MiddlewareAudioController::Current();
    Do("play stinger Eleven");
    EXPECT_TRUE(sounds.IsMusicPlaying("Stinger/Eleven"));
    Do("stop stinger Eleven");
    EXPECT_FALSE(sounds.IsMusicPlaying("Stinger/Eleven"));
    Do("play music Credits");
    EXPECT_TRUE(sounds.IsMusicPlaying("Music/Credits"));
    Do("stop music Credits");
    Stage::Run(1.5);
    EXPECT_FALSE(sounds.IsMusicPlaying("Music/Credits"));
}

TEST_F(Macros, SpawnWaitsForItsPlacementUntilItIsTakenBack) {
    const auto waiting = [] {
        return SpawnService::Instance()->GetReservedItemForSpawnablePlacement("KitchenInWindow");
    };
    for (const char* despawn : {"despawn MossDrawing", "despawn KitchenInWindow"}) {
        Do("spawn MossDrawing KitchenInWindow");
        Do(despawn);
        EXPECT_EQ(waiting(), "") << despawn;
    }
    Do("spawn MossDrawing KitchenInWindow");
    EXPECT_EQ(waiting(), "MossDrawing");
}

TEST_F(Macros, BringFurtherDialogues) {
    const auto speaks = [](const char* node) {
        return Dialogue::Instance()->IsRunning() && Dialogue::Instance()->StartingNode() == node;
    };
    Do("goto Livingroom");
    Do("fireASAP Story_Day_001@Bag");
    EXPECT_TRUE(RunUntil([&] { return speaks("Bag"); }));
    Do("add dialogue Story_Day_001@Nests");
    Dialogue::Instance()->ForceStop();
    EXPECT_TRUE(RunUntil([&] { return speaks("Nests"); }));
    Do("prompt NotNow");
    Dialogue::Instance()->ForceStop();
    EXPECT_TRUE(RunUntil([&] { return speaks("NotNow"); }));
}

TEST_F(Macros, SetMotionWaitsForTheChildUnlessThatIsSwitchedOff) {
    Do("goto Livingroom");
    Stage::Run(2);
    const auto presenter = Vantor::Game::Find<Vantor::DialogueImplementation>();
    PuppetManager::FindProxy()->MotionQueueType(PuppetAppModelProxy::PuppetMotionQueueType::QueueLastOnly);
    for (const char* motion : {"Bored", "Cough"}) Do(std::string("set $Motion to ") + motion);
    ASSERT_TRUE(PuppetController::AreMotionsQueued());
    const Engine::TaskHandle waiting = presenter->StartTask(presenter->RunCommand("set Motion Nothing now"));
    EXPECT_TRUE(RunUntil([&] { return !waiting.Running(); }));
    EXPECT_FALSE(PuppetController::AreMotionsQueued());

    GameDialogueSettings::SetWaitForDialogue(false);
    EXPECT_FALSE(presenter->StartTask(presenter->RunCommand("set Motion Nothing now")).Running());
}

TEST_F(Macros, DirtSpreadsInTenths) {
    const struct {
        float Before;
        const char* Line;
        float Left;
    } cases[] = {{1, "add dirt 0.2", 2.4f},
                 {1, "add dirt 0.5", 2},
                 {0.8f, "add dirt 0.9", 0},
                 {0.3f, "add dirt 0.25", 0.15f},
                 {1, "add dirt much", 3}};
    for (const auto& [before, line, left] : cases) {
        Macro::MultiPurpose::UpdateCleanlinessValues(before, before, before);
        Do(line);
        EXPECT_NEAR(3 * WrenfoldProperty::Cleanliness(), left, 0.051) << line;
    }
}

TEST_F(Macros, SayWhatIsWrong) {
    const std::pair<const char*, const char*> cases[] = {
        {"add item Appel", "Closest match is 'Apple'"},
        {"add item Apple Pocket", "non existing Inventory - Pocket"},
        {"add Day many", "still not confgured for dialogue adding - Day"},
        {"remove item all", "The PlayerInventory can not be cleared of items"},
        {"remove hat Red", "still not confgured for dialogue removing - hat"},
        {"equip Apple", "since it's not a equippable gameitem"},
        {"break Day", "Unable to parse param Day to GameItem"},
        {"spawn Unicorn Forest", "Unable to parse param Unicorn to GameItem"},
        {"unlockonly Inside", "Can't run UnlockOnly on navigation of type"},
        {"hide Menu Pause", "No Panel named 'Pause_Menu' found"},
        {"toggle Narator", "closest match is 'Narrator'"},
        {"major Teatime", "Unable to parse \"Teatime\" to TimeOfDayPeriod"},
        {"major 20", "Unable to parse \"20\" to TimeOfDayPeriod"},
        {"major 0", "Unable to parse \"0\" to TimeOfDayPeriod"},
        {"achievementSet Bookworm -1", "unable to cast -1 to valid integer"},
        {"achievementUpdate Nothing 1", "unable to cast Nothing to valid achievement"},
        {"fade up sound", "not implemented for target: sound"},
        {"log error Look", "MACRO: Look"},
    };
    for (const auto& [line, error] : cases) {
        Do(line);
        EXPECT_THAT(Errors().back(), HasSubstr(error));
    }
}

TEST_F(Macros, ActivitiesHaveAShorterSet) {
    const auto activities = Vantor::ActivityService::Instance();
    EXPECT_TRUE(activities->FoundAndRunMacro("set Cash 3"));
    EXPECT_FALSE(activities->FoundAndRunMacro("set Cash to 4"));
    EXPECT_EQ(GlobalProperties::Get<int>("Cash"), 3);
}

}  // namespace
}  // namespace Tovrik::Wrenfold
