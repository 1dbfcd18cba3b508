/*
 * Ends a shopping trip in one of two ways: the cart's goods go to the player, or back to the shop
 * with a refund. Both ways share EmptyCartInto for the goods and clear "ShoppingCart", which holds
 * the money already taken.
 */
#include "game/world/activities/study/shop_activity.h"

#include <algorithm>

#include "framework/core/game.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/game_manager.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/rules/food_item.h"
#include "port/achievements/pl_stats_manager_base.h"

using Tovrik::Wrenfold::WrenfoldRules;
using Tovrik::Wrenfold::Model::FoodItem;
using Tovrik::Wrenfold::Model::GameInventory;
using Tovrik::Wrenfold::Model::GameItem;
using Vantor::GlobalProperties;

namespace {

constexpr int HoardersBill = 300;

int PortionsOf(const GameItem& item) {
    const auto* food = dynamic_cast<const FoodItem*>(&item);
    // Food with no usages still counts as one portion, and so does anything that is not food.
    return food ? std::max(food->Usages, 1) : 1;
}

/// Gives the price of all that was moved.
int EmptyCartInto(std::string_view inventoryName, bool inPortions) {
    const auto cart = WrenfoldRules::Get<GameInventory>("ShoppingCartInventory");
    const auto target = WrenfoldRules::Get<GameInventory>(inventoryName);
    // Leaves before anything is moved, so no goods are lost when one inventory is missing.
    if (!cart || !target) return 0;
    int price = 0;
    for (const auto& item : cart->Items()) {
        for (int left = cart->NumItem(*item); left > 0; --left) {
            // A food with three usages arrives as three items in portions, yet its price is added
            // once.
            target->AddItem(*item, inPortions ? PortionsOf(*item) : 1);
            price += item->Price;
            cart->RemoveItem(*item, false);
        }
    }
    return price;
}

}  // namespace

void ShopActivity::PurchaseShoppingCart() {
    namespace Port = _PlenvoStudio::PLCoreUtils::Achievements;
    const int price = EmptyCartInto(GameInventory::Player, true);
    // The larger sum counts: 120 in the property and 100 in prices add 120 to the visit.
    accumulatedPurchaseThisVisit += std::max(GlobalProperties::Get("ShoppingCart", 0), price);
    if (accumulatedPurchaseThisVisit >= HoardersBill) Port::CountTowards(Port::Achievements::Hoarder);
    // Must be cleared, or the reset on leaving would refund goods that were bought.
    GlobalProperties::Set("ShoppingCart", 0);
}

void ShopActivity::ResetShoppingCart() {
    accumulatedPurchaseThisVisit = 0;
    EmptyCartInto("ShopInventory", false);
    // The refund comes from the property, not from the returned prices. Since it is cleared next,
    // a second reset, as when the room is left and then disabled, pays nothing.
    if (const int paid = GlobalProperties::Get("ShoppingCart", 0); paid > 0) GlobalProperties::Add("Cash", paid);
    GlobalProperties::Set("ShoppingCart", 0);
}

void ShopActivity::EngineDisabled() {
    ManagedBehaviour::EngineDisabled();
    // A game that is being closed has no rules left to put right.
    if (Tovrik::Wrenfold::GameManager::Instance() && Vantor::Game::Instance() &&
        !Vantor::Game::Instance()->IsClosingSession())
        ResetShoppingCart();
}
