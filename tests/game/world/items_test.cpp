/*
 * Runs the item rules and the inventories inside a started game and checks what is held
 * afterwards. A test builds its own WorldGame, adds items by name, calls methods on what is held,
 * and reads the outcome from the inventory, the global properties or the logged errors. game.Rule
 * gives the shared definition and game.Held the thing in the inventory, so a test that alters a
 * definition does so before adding the item. Tests about saving pass through SaveAndContinue and
 * then fetch their items anew.
 */
#include "engine/drawing/sprite.h"
#include "engine/resources/resources.h"
#include "game/world/items/document_inventory.h"
#include "game/world/items/rules/clothing_item.h"
#include "game/world/items/rules/crafting_item.h"
#include "game/world/items/rules/food_ingredient_item.h"
#include "game/world/items/rules/food_item.h"
#include "game/world/items/rules/pick_up_item.h"
#include "game/world/items/rules/picture_items.h"
#include "tests/game/world/world_game.h"

using namespace Tovrik::Wrenfold::Model;
using namespace testing;
using Tovrik::Wrenfold::WrenfoldRules;

namespace {

// A failed ASSERT_TRUE leaves only this function, so the calling test goes on after it.
void SaveAndContinue(WorldGame& game) {
    const Engine::TaskHandle saving = game.Loader()->StartTask(game.Loader()->StartAutosave());
    // The menu is entered only once the autosave task has ended, so that Continue does not read a
    // save still being written.
    ASSERT_TRUE(game.RunUntil([&] { return !saving.Running(); }));
    ASSERT_TRUE(game.BackToMenu() && game.Continue());
}

}  // namespace

TEST(Items, AllThatTheShippedOnesNameExists) {
    WorldGame game;
    for (const auto& item : WrenfoldRules::Get<GameItem>()) {
        WorldGame::Names pictures = {item->Resource}, others;
        // The first cast that succeeds decides. A breakable item that is also a FoodItem,
        // CraftingItem or PickUpItem does not have its BreaksInto checked here.
        if (const auto* dish = dynamic_cast<FoodItem*>(item.get())) {
            pictures.insert(pictures.end(),
                            {dish->RemainingResource, dish->EmptyPlateResource, dish->DraggingResource});
            others = {dish->FoodIngredient};
        } else if (const auto* craft = dynamic_cast<CraftingItem*>(item.get())) {
            pictures.insert(pictures.end(), craft->ProgressImageResources.begin(), craft->ProgressImageResources.end());
            others = Vantor::StringExtensions::SplitSafe(craft->Creates, ",");
        } else if (const auto* forage = dynamic_cast<PickUpItem*>(item.get())) {
            others = {forage->Creates};
        } else if (const auto* breakable = dynamic_cast<IBreakableItem*>(item.get())) {
            others = {breakable->BreaksInto()};
        }
        // An empty path passes, since an item may leave a picture unnamed; the same holds for the
        // names below.
        for (const std::string& path : pictures)
            EXPECT_TRUE(path.empty() || Engine::LoadResource<Engine::Sprite>(path)) << path;
        for (const std::string& name : others) EXPECT_TRUE(name.empty() || WrenfoldRules::Get<GameItem>(name)) << name;
        // The results of these two calls are ignored. They run so that trouble they log shows up
        // in the final look at Errors.
        item->PreProcess();
        item->GetTextsForLocalising();
    }
    EXPECT_THAT(game.Errors(), IsEmpty());
}

// One measure of oats bakes two portions of porridge. The second Baked comes when the oats are
// already gone, so the count has to stay at 2 and not reach 4.
TEST(Items, WhatIsBakedIsEatenPortionByPortion) {
    WorldGame game;
    const auto belongings = game.Inventory();
    belongings->AddItem("Oats", 1, false);
    const auto oats = game.Held<FoodIngredientItem>("Oats");
    oats->Baked();
    oats->Baked();
    EXPECT_FALSE(belongings->HaveItem("Oats"));
    EXPECT_EQ(belongings->NumItem("Porridge"), 2) << "oats that are gone bake nothing";

    const auto porridge = game.Held<FoodItem>("Porridge");
    porridge->Consume();
    EXPECT_FLOAT_EQ(WorldGame::Properties::Get<float>("StomachFull"), 0.7f);
    porridge->Consume();
    EXPECT_EQ(WorldGame::Properties::Get<int>("RepeatFoodCount"), 1);
    // With both portions eaten the dish is still in the inventory, showing its empty plate, until
    // RemoveMarkedItems clears it. The shared definition must stay unconsumed, or the next
    // porridge would start out eaten.
    EXPECT_EQ(belongings->GetItem("Porridge")->GetResource(), porridge->EmptyPlateResource);
    EXPECT_FALSE(game.Rule<FoodItem>("Porridge")->IsConsumed);
    belongings->RemoveMarkedItems();
    EXPECT_FALSE(belongings->HaveItem("Porridge"));
}

TEST(Items, ACraftUsesUpOneKitAndTheNextBeginsAfresh) {
    WorldGame game;
    // Three pictures mean two steps: the first IncrementProgress yields no WrenBox, the second
    // yields one and uses up one of the two kits. The kit that remains then starts at Progress 0.
    game.Rule<CraftingItem>("BoxKit")->ProgressImageResources.resize(3);
    game.Inventory()->AddItem("BoxKit", 2, false);
    game.Held<CraftingItem>("BoxKit")->IncrementProgress();
    EXPECT_FALSE(game.Inventory()->HaveItem("WrenBox"));
    game.Held<CraftingItem>("BoxKit")->IncrementProgress();
    EXPECT_EQ(game.Inventory()->NumItem("WrenBox"), 1);
    EXPECT_EQ(game.Inventory()->NumItem("BoxKit"), 1);
    EXPECT_EQ(game.Held<CraftingItem>("BoxKit")->Progress, 0);
}

TEST(Items, ACraftWithSeveralResultsMakesEachOnce) {
    WorldGame game;
    game.Rule<CraftingItem>("BoxKit")->Creates = "Swing,Coat,WoodBoat";
    game.Inventory()->AddItem("BoxKit", 3, false);
    // The kit keeps its shipped pictures here, and one step finishes it, so three steps turn three
    // kits into the three results, one apiece.
    for (int kit = 0; kit < 3; ++kit) game.Held<CraftingItem>("BoxKit")->IncrementProgress();
    for (const char* made : {"Swing", "Coat", "WoodBoat"}) EXPECT_EQ(game.Inventory()->NumItem(made), 1) << made;
    EXPECT_THAT(game.Errors(), ElementsAre(HasSubstr("Nothing left to craft")));
}

// The broken state has to survive the save, because the swap of StandardClothes for TornClothes is
// looked for only after RedClothes has been put on.
TEST(Items, ATornOutfitIsExchangedWhenItIsTakenOffEvenAfterASave) {
    WorldGame game;
    game.Inventory()->AddItem("RedClothes", 1, false);
    game.Held<ClothingItem>("StandardClothes")->Break();
    SaveAndContinue(game);
    game.Settle();
    game.Held<ClothingItem>("RedClothes")->Equip();
    EXPECT_FALSE(game.Inventory()->HaveItem("StandardClothes"));
    EXPECT_EQ(game.Inventory()->NumItem("TornClothes"), 1);
    EXPECT_FALSE(WorldGame::Properties::Get<bool>("ShowRippedClothing"));
    EXPECT_FALSE(game.Inventory()->HaveUnbrokenClothes());
}

TEST(Inventory, ASaveNeitherMakesNorLosesAnything) {
    WorldGame game;
    // With three pictures a single step leaves the kit unfinished at Progress 1, which gives the
    // save a half-done craft to keep.
    game.Rule<CraftingItem>("BoxKit")->ProgressImageResources.resize(3);
    for (const char* name : {"BoxKit", "Apple", "PondDrawing", "IvyDrawing"}) game.Inventory()->AddItem(name, 1, true);
    game.Inventory()->AddItem("Oats", 3, true);
    game.Held<CraftingItem>("BoxKit")->IncrementProgress();
    game.Held<FoodItem>("Apple")->Consume();
    game.Inventory("ShopInventory")->RemoveAllItems(true);
    SaveAndContinue(game);

    EXPECT_EQ(game.Inventory()->NumItem("Oats"), 3);
    EXPECT_EQ(game.Held<CraftingItem>("BoxKit")->Progress, 1);
    // IvyDrawing was added after PondDrawing, which makes it the second drawing of the day; the
    // number must not be counted afresh on loading.
    EXPECT_EQ(game.Held<DrawingItem>("IvyDrawing")->AcquiredNumberInDay(), 2);
    EXPECT_FALSE(game.Inventory()->HaveItem("Apple")) << "its core still lay on the plate";
    EXPECT_THAT(game.Inventory("ShopInventory")->Items(), IsEmpty());
}

// Taking out the first entry before adding a third exposes storage that refills the gap. Sorting
// by name would show too, as it would put MossDrawing ahead of PondDrawing.
TEST(Inventory, ASaveKeepsTheOrderInWhichThingsCame) {
    WorldGame game;
    for (const char* name : {"IvyDrawing", "PondDrawing"}) game.Inventory("FavoriteImages")->AddItem(name, 1, true);
    game.Inventory("FavoriteImages")->RemoveItem("IvyDrawing", false, false);
    game.Inventory("FavoriteImages")->AddItem("MossDrawing", 1, true);
    SaveAndContinue(game);
    EXPECT_THAT(game.NamesOf(game.Inventory("FavoriteImages")->Items()), ElementsAre("PondDrawing", "MossDrawing"));
}

TEST(Inventory, AnEmptyPlateThatWasTakenAwayCostsTheNextDishNothing) {
    WorldGame game;
    game.Inventory()->AddItem("Apple", 1, true);
    game.Held<FoodItem>("Apple")->Consume();
    // The plate goes before RemoveMarkedItems has run, and its mark must go with it. A mark left
    // under the name Apple would take one of the two new apples and leave 1.
    game.Inventory()->RemoveItem("Apple", false, true);
    game.Inventory()->AddItem("Apple", 2, true);
    game.Inventory()->RemoveMarkedItems();
    EXPECT_EQ(game.Inventory()->NumItem("Apple"), 2);
}

TEST(Inventory, WhatIsUnknownOrUsedUpIsNotHeld) {
    WorldGame game;
    // A count of 0 is not held, and the unknown Pear is logged and skipped while the rest is still
    // taken over.
    game.Inventory()->OverrideInventory({{"Apple", 0}, {"Pear", 2}, {"Oats", 2}});
    EXPECT_FALSE(game.Inventory()->AddItem("Plum", 1, false));
    // Names match regardless of case: OATS takes one of the two Oats.
    EXPECT_TRUE(game.Inventory()->RemoveItem("OATS", true, false));
    EXPECT_THAT(game.Inventory()->GetInventoryItemCount(), ElementsAre(Pair("Oats", 1)));
    EXPECT_THAT(game.NamesOf(game.Inventory()->Items()), ElementsAre("Oats"));
    EXPECT_THAT(game.Errors(), ElementsAre(HasSubstr("Pear"), HasSubstr("can't add the item: Plum")));
}

TEST(Inventory, RequiredItemsComeFirstAndHideTheOthersOfTheirKind) {
    WorldGame game;
    const auto belongings = game.Inventory();
    belongings->OverrideInventory({{"Apple", 1}, {"Oats", 1}, {"Porridge", 2}, {"FishSoup", 1}});
    belongings->RequireItem("Porridge");
    belongings->RequireItem("FishSoup");
    // The required dishes lead, though they were added after Apple and Oats, and FishSoup precedes
    // Porridge although it was required later.
    EXPECT_THAT(game.NamesOf(belongings->SortedItems()), ElementsAre("FishSoup", "Porridge", "Apple", "Oats"));
    belongings->RemoveItem("FishSoup", false, false);
    EXPECT_THAT(game.NamesOf(belongings->ItemsByType(ItemType::Food)), ElementsAre("Porridge"));
    // Removing one of the two portions settles the requirement, so the other portion is listed as
    // ordinary food beside Apple. Oats are not of this type and stay out.
    belongings->RemoveItem("Porridge", false, false);
    EXPECT_THAT(game.NamesOf(belongings->ItemsByType(ItemType::Food)), ElementsAre("Apple", "Porridge"));
}

TEST(Inventory, ALetterIsDueOnItsDayOnly) {
    WorldGame game;
    const auto papers = std::dynamic_pointer_cast<DocumentInventory>(game.Inventory("DocumentsInventory"));
    papers->AddItem("TansyLetter", 1, true);
    EXPECT_FALSE(papers->HaveDueDateDocuments());
    game.TurnDay(158);
    EXPECT_EQ(papers->GetFirstDueDocumentName(), "TansyLetter");
}
