#include "engine/ui/label.h"
#include "game/world/items/displays/document_displays.h"
#include "game/world/items/displays/inventory_carousels.h"
#include "game/world/items/displays/purchase_button.h"
#include "game/world/items/rules/document_item.h"
#include "game/world/items/rules/food_item.h"
#include "presentation/localisation/localisation_service.h"
#include "tests/game/world/world_game.h"

using namespace Tovrik::Wrenfold::Inventory;
using namespace Tovrik::Wrenfold::Model;
using namespace testing;

namespace {

WorldGame::Names Shown(const Engine::Ref<ItemInventoryDisplay>& display) {
    WorldGame::Names names;
    for (const auto& slot : display->ItemDisplayList())
        names.push_back(slot->Image()->Enabled() ? slot->GameItem()->Name() : "");
    return names;
}

}  // namespace

TEST(Carousel, GoesRoundAndNeverShowsWhatIsGone) {
    WorldGame game;
    game.Inventory()->OverrideInventory({{"Apple", 1}, {"Oats", 1}, {"Porridge", 1}, {"FishSoup", 1}});
    const auto table = game.Put<ItemInventoryDisplay>("Table");
    EXPECT_THAT(Shown(table), ElementsAre("FishSoup", "Apple", "Porridge"));
    table->Previous();
    EXPECT_THAT(Shown(table), ElementsAre("Porridge", "FishSoup", "Apple"));
    game.Inventory()->RemoveItem("FishSoup", false, false);
    EXPECT_THAT(Shown(table), ElementsAre("", "Apple", "Porridge"));
    game.Inventory()->RemoveAllItems(true);
    EXPECT_THAT(Shown(table), Each(""));
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Carousel, CountsThePortionsAndClearsTheEmptyPlateWhenItCloses) {
    WorldGame game;
    game.Inventory()->AddItem("Porridge", 2, true);
    const auto table = game.Put<ItemInventoryDisplay>("Table");
    const auto portions = game.Object("Portions");
    for (const char* left : {"1", "0"}) {
        game.Held<FoodItem>("Porridge")->Consume();
        EXPECT_EQ(portions->GetComponent<Engine::Label>()->Text(), left);
        EXPECT_TRUE(portions->Active());
    }
    table->ExternalOnDisable();
    EXPECT_FALSE(game.Inventory()->HaveItem("Porridge"));
    EXPECT_FALSE(portions->Active());
}

TEST(Shelf, TurnsPageByPage) {
    WorldGame game;
    game.Inventory("ShopInventory")->AddItem("Apple", 1, true);
    const auto shelf = game.Put<ItemInventoryDisplay>("Stall");
    shelf->Previous();
    EXPECT_THAT(Shown(shelf), ElementsAre("Apple", ""));
    game.Inventory("ShopInventory")->RemoveItem("Apple", false, false);
    EXPECT_THAT(Shown(shelf), ElementsAre("Oats", "WoodBoat"));
}

TEST(Shelf, GoesBackToTheStartWhenItsLastPageIsEmpty) {
    WorldGame game;
    game.Inventory("ShopInventory")
        ->OverrideInventory({{"Apple", 1}, {"Oats", 1}, {"WoodBoat", 1}, {"Scarf", 1}, {"Porridge", 1}});
    const auto shelf = game.Put<ItemInventoryDisplay>("Stall");
    const WorldGame::Names start = Shown(shelf);
    shelf->Next();
    shelf->Next();
    const WorldGame::Names end = Shown(shelf);
    EXPECT_THAT(end, ElementsAre(Not(""), ""));
    game.Inventory("ShopInventory")->RemoveItem(end.front(), false, false);
    EXPECT_EQ(Shown(shelf), start);
}

TEST(Purchase, MovesGoodsAndMoneyTogetherOrNeither) {
    struct Case {
        const char* What;
        GameInventory::ItemCounts Shelf, Basket;
        int Cash, Bought;
    };
    WorldGame game;
    const auto button = game.Put<PurchaseButton>("Stall");
    const auto shelf = game.Inventory("ShopInventory"), basket = game.Inventory("ShoppingCartInventory");
    for (const Case& each : std::vector<Case>{
             {"until the money is gone", {{"Oats", 9}}, {}, 5, 2},
             {"until the shelf is empty", {{"Oats", 1}}, {}, 10, 1},
             {"a full basket", {{"Oats", 9}}, {{"Apple", 1}, {"Coat", 1}}, 10, 0},
             {"more of what a full basket has", {{"Oats", 9}}, {{"Apple", 1}, {"Oats", 1}}, 10, 3},
         }) {
        shelf->OverrideInventory(each.Shelf);
        shelf->RefreshInventory();
        basket->OverrideInventory(each.Basket);
        const int before = basket->NumItem("Oats");
        WorldGame::Properties::Set("Cash", each.Cash);
        WorldGame::Properties::Set("ShoppingCart", 0);
        for (int press = 0; press < 3; ++press) button->OnClick();

        EXPECT_EQ(basket->NumItem("Oats") - before, each.Bought) << each.What;
        EXPECT_EQ(each.Shelf.at("Oats") - shelf->NumItem("Oats"), each.Bought) << each.What;
        EXPECT_EQ(WorldGame::Properties::Get<int>("Cash"), each.Cash - 2 * each.Bought) << each.What;
        EXPECT_EQ(WorldGame::Properties::Get<int>("ShoppingCart"), 2 * each.Bought) << each.What;
    }
}

TEST(Document, IsReadOnInTheLanguageThatWasChosenMeanwhile) {
    WorldGame game;
    const auto paper = game.Put<Tovrik::Wrenfold::HollinbyCloseupInfo>("Paper");
    const auto body = paper->GameObject()->GetComponent<Engine::Label>();
    paper->UpdatedDocumentItem(game.Rule<DocumentItem>("Newspaper1"));
    EXPECT_THAT(body->Text(), HasSubstr("same marrow"));
    Vantor::LocalisationService::Instance()->ChangeLanguageFull("French");
    game.Settle();
    EXPECT_THAT(body->Text(), HasSubstr("la même courge"));
}
