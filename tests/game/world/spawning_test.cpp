/*
 * Checks what is to be found in the rooms as days, seasons and games go by: spawned items, forage,
 * shop stock, a snowman, animals and pinecones. Items are spawned by name for a target, which may
 * be a room, a place in it or a group of rooms, and are read back with LyingIn once the player has
 * moved. Days are turned with TurnDay and seasons are set as a property, and their order matters
 * to some of the rules checked here.
 */
#include "game/world/items/displays/item_display.h"
#include "game/world/items/rules/crafting_item.h"
#include "game/world/items/services/animal_service.h"
#include "game/world/items/spawning/spawn_game_item_utility.h"
#include "game/world/items/spawning/spawnable_placement.h"
#include "game/world/rooms/panels/pinecone_activity_panel.h"
#include "tests/game/world/world_game.h"

using namespace Tovrik::Wrenfold;
using namespace testing;
using Spawner = SpawnGameItemUtility;

namespace {

// Asks for the valid placements of this one room, passed as a pointer and a count of 1, and names
// the item displayed under each. Empty placements add nothing, and two equal items give the name
// twice.
WorldGame::Names LyingIn(const std::string& room) {
    WorldGame::Names items;
    for (const auto& placement : Spawner::GetValidSpawnablePlacementOptions({&room, 1}, {}, nullptr))
        if (const auto display = placement->GameObject()->GetComponentInChildren<ItemDisplay>())
            items.push_back(display->GameItem()->Name());
    return items;
}

}  // namespace

TEST(Spawning, AnItemWaitsForItsRoomAndIsThereAtEachVisit) {
    // Both targets have to bring the box to SchoolYard, although the second does not carry that
    // name.
    for (const char* target : {"SchoolYard", "KitchenInWindow"}) {
        WorldGame game;
        Spawner::TrySpawnItem("WrenBox", target);
        // The second visit finds a box that was lost when the room was left, and also one that was
        // laid out twice.
        for (int visit = 0; visit < 2; ++visit) {
            game.GoTo("SchoolYard");
            EXPECT_THAT(LyingIn("SchoolYard"), ElementsAre("WrenBox")) << target;
            game.GoTo("Bed");
        }
        Spawner::DespawnItemByGameItemName("WrenBox");
        game.GoTo("SchoolYard");
        EXPECT_THAT(LyingIn("SchoolYard"), IsEmpty()) << target;
        EXPECT_THAT(game.Errors(), IsEmpty());
    }
}

TEST(Spawning, ARoomIsFoundThoughItsSceneHasAnotherName) {
    WorldGame game;
    game.GoTo("Livingroom");
    Engine::Destroy(game.Object("BedroomBed"));
    // Destroying the scene's object does not tell the room, so its flag is reset as well. Only
    // then does GoTo load BedroomBed again, with the drawing already waiting for it.
    game.Room("Bed")->SetAsUnloaded();
    Spawner::TrySpawnItem("MossDrawing", "Bed");
    game.GoTo("Bed");
    EXPECT_THAT(LyingIn("Bed"), ElementsAre("MossDrawing"));
}

TEST(Spawning, AGroupSparesTheRoomThatThePlayerIsIn) {
    WorldGame game;
    // Bed belongs to the group Inside, and the player starts there. The drawing may turn up in Bed
    // only after the player has left.
    Spawner::TrySpawnItem("MossDrawing", "Inside");
    EXPECT_THAT(LyingIn("Bed"), IsEmpty());
    game.GoTo("Livingroom");
    EXPECT_THAT(LyingIn("Bed"), ElementsAre("MossDrawing"));
}

TEST(Spawning, NothingOfAnOldGameLiesInTheNext) {
    WorldGame game;
    // Bed is loaded at this point and SchoolYard is not, so both an item that already lies there
    // and one that still waits have to be forgotten.
    Spawner::TrySpawnItem("MossDrawing", "BedBelowBed");
    Spawner::TrySpawnItem("WrenBox", "SchoolYard");
    ASSERT_TRUE(game.BackToMenu() && game.NewGame());
    game.GoTo("SchoolYard");
    EXPECT_THAT(LyingIn("Bed"), IsEmpty());
    EXPECT_THAT(LyingIn("SchoolYard"), IsEmpty());
}

TEST(Forage, FollowsTheSeasonWhetherThatTurnsBeforeTheDayOrAfter) {
    for (const bool isSeasonFirst : {true, false}) {
        WorldGame game;
        game.GoTo("Forest");
        EXPECT_THAT(LyingIn("Forest"), ElementsAre("Berries", "Berries"));
        game.GoTo("Bed");

        if (isSeasonFirst) WorldGame::Properties::Set("Season", "Spring", true);
        game.TurnDay(298);
        // In the first round this repeats what was set before the day turned and must change
        // nothing. In the second it is the only change, made after the day's forage was laid out.
        WorldGame::Properties::Set("Season", "Spring", true);
        game.GoTo("Forest");
        EXPECT_THAT(LyingIn("Forest"), AllOf(Contains("FlowerBouquet1").Times(1), Contains("PineTeaForageable"),
                                             Not(Contains("Berries"))));
    }
}

TEST(Stock, ComesAndGoesWithItsDays) {
    using ApplesOnDays = std::vector<std::pair<int, int>>;
    // Each pair is a day and the apples expected on it, with the days on both sides of each
    // change: none on 93, six from 94 to 159, none on 160. The second story jumps straight to 200,
    // past all of those days, and must not be given their apples.
    for (const auto& story : {ApplesOnDays{{93, 0}, {94, 6}, {159, 6}, {160, 0}}, ApplesOnDays{{200, 0}}}) {
        WorldGame game;
        for (const auto& [day, apples] : story) {
            game.TurnDay(day);
            EXPECT_EQ(game.Inventory("ShopInventory")->NumItem("Apple"), apples) << day;
        }
    }
}

TEST(Snowman, IsBuiltWhereItStandsAndMeltsOverNight) {
    WorldGame game;
    game.TurnDay(158);
    game.GoTo("Forest");
    const auto snow = std::dynamic_pointer_cast<Tovrik::Wrenfold::Model::CraftingItem>(
        game.Object("Snow")->GetComponentInChildren<ItemDisplay>()->GameItem());
    // One step is enough to finish the snowman. The item goes to the inventory and the progress
    // starts afresh, so IsFinished is false again.
    snow->IncrementProgress();
    EXPECT_TRUE(game.Inventory()->HaveItem("SnowManForest"));
    EXPECT_FALSE(snow->IsFinished()) << "the next one has to be built too";
    game.TurnDay(159);
    EXPECT_FALSE(game.Inventory()->HaveItem("SnowManForest"));
}

TEST(Animals, TheOneThatWasSeenLongestAgoComesUnlessItIsDrawn) {
    WorldGame game;
    const auto dayOf = [](const std::string& animal) { return WorldGame::Properties::Get<int>("DaySpawned" + animal); };
    WorldGame::Properties::Set("Day", 100, true);
    // Ducks get the new day while Squirrel keeps 94. Only the animal that came has its day
    // changed.
    AnimalService::Instance()->TrySpawnAnimal();
    EXPECT_EQ(dayOf("Ducks"), 100);
    EXPECT_EQ(dayOf("Squirrel"), 94);

    WorldGame::Properties::Set("Season", "Winter", true);
    // Owning DeerImage rules the deer out, so its day stays 0 although that is the smallest of
    // all.
    game.Inventory()->AddItem("DeerImage", 1, true);
    AnimalService::Instance()->TrySpawnAnimal();
    EXPECT_EQ(dayOf("Deer"), 0);
    EXPECT_EQ(dayOf("Squirrel"), 94);
}

TEST(Pinecone, ThereIsOneInEachSeason) {
    WorldGame game;
    game.GoTo("Forest");
    game.Object("Pine")->GetComponent<PineconeActivityPanel>()->ShakeTree();
    // The cone has to come down before it can be collected, and collecting it takes time too,
    // hence a wait after each call.
    game.Run(2.5);
    game.Object("Pine")->GetComponent<PineconeActivityPanel>()->CollectPinecone();
    game.Run(2.5);
    EXPECT_EQ(game.Inventory()->NumItem("PineconeCraftingItem"), 1);
    for (const auto& [season, hasCone] : {std::pair("Summer", false), {"Autumn", true}}) {
        // The season changes while the player is away, so the tree is judged afresh on entering
        // Forest. Summer has no cone, and Autumn has one although the first was collected.
        game.GoTo("Bed");
        WorldGame::Properties::Set("Season", season, true);
        game.GoTo("Forest");
        EXPECT_EQ(game.Object("Pine")->Active(), hasCone) << season;
    }
}
