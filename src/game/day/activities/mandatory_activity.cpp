#include "game/day/activities/mandatory_activity.h"

#include "framework/core/log.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/rules/food_item.h"

namespace Vantor {
namespace {

using Tovrik::Wrenfold::WrenfoldRules;
using Tovrik::Wrenfold::Model::FoodItem;
using Tovrik::Wrenfold::Model::GameInventory;
using Tovrik::Wrenfold::Model::GameItem;
using Tovrik::Wrenfold::Model::ItemType;

/// False when the player does not hold it.
bool RequireIfHeld(const std::string& item) {
    auto belongings = GameInventory::OfPlayer();
    if (!belongings || !belongings->HaveItem(item)) return false;
    belongings->RequireItem(item);
    return true;
}

void ProvideDocument(const GameItem& document) {
    auto documents = WrenfoldRules::Get<GameInventory>("DocumentsInventory");
    if (!documents) return Log::Error("Inventory", "Unable to retrieve DocumentsInventory for adding documents");
    if (!documents->HaveItem(document)) documents->AddItem(document.Name(), 1, false);
    documents->RequireItem(document.Name());
}

void ProvideFood(const GameItem& item) {
    const auto* food = dynamic_cast<const FoodItem*>(&item);
    if (!food) return Log::Error("GameItem", "Issue with casting to type as ItemType of item " + item.Name());
    if (food->FoodIngredient.empty() || RequireIfHeld(food->FoodIngredient)) return;
    auto shop = WrenfoldRules::Get<GameInventory>("ShopInventory");
    if (shop && !shop->HaveItem(item)) shop->AddItem(item.Name(), 1, false);
}

}  // namespace

std::shared_ptr<GameItem> MandatoryActivity::GetGameItemIfAny() const {
    return gameItemParam.empty() ? nullptr : WrenfoldRules::Get<GameItem>(gameItemParam);
}

void MandatoryActivity::HandleGameItemParameterActivity(bool isNext) const {
    const std::shared_ptr<GameItem> item = GetGameItemIfAny();
    if (!item || RequireIfHeld(item->Name())) return;
    if (item->ItemType() == ItemType::Document && isNext) ProvideDocument(*item);
    if (item->ItemType() == ItemType::Food) ProvideFood(*item);
}

void MandatoryActivity::ReleaseGameItem() const {
    const std::shared_ptr<GameItem> item = GetGameItemIfAny();
    if (!item) return;
    const auto food = std::dynamic_pointer_cast<FoodItem>(item);
    for (const auto& inventory : {GameInventory::OfPlayer(), WrenfoldRules::Get<GameInventory>("DocumentsInventory")}) {
        if (!inventory) continue;
        inventory->UnrequireItem(*item);
        if (food) inventory->UnrequireItem(food->FoodIngredient);
    }
}

}  // namespace Vantor
