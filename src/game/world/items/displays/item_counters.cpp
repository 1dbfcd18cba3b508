/*
 * Writes counts into labels: one family counts a single item in a named inventory, and
 * DisplayInventoryCount counts the entries of a whole inventory. In the first, UpdateGameItem and
 * RemoveItem set the item, and UpdateDisplay asks the virtual Count for the number. In the second,
 * OnGameLoaded looks the inventory up and registers UpdateDisplay with it.
 */
#include "game/world/items/displays/item_counters.h"

#include "framework/core/log.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/rules/food_item.h"

using Tovrik::Wrenfold::WrenfoldRules;
using Tovrik::Wrenfold::Model::FoodItem;
using Tovrik::Wrenfold::Model::GameInventory;

void AbstractItemCounterDisplay::UpdateGameItem(ItemDisplay::Item item) {
    // Null is ignored and the earlier item stays; RemoveItem is the way to clear it.
    if (!item) return;
    _gameItem = std::move(item);
    UpdateDisplay();
}

void AbstractItemCounterDisplay::RemoveItem() {
    _gameItem = nullptr;
    UpdateDisplay();
}

void AbstractItemCounterDisplay::UpdateDisplay() {
    GameObject()->Active(_gameItem != nullptr);
    // Count may dereference the item, so it is asked only when there is one.
    if (_gameItem && portionDisplayText) portionDisplayText->Text(std::to_string(Count()));
}

int AbstractItemCounterDisplay::CountIn(std::string_view inventoryName) const {
    const auto inventory = WrenfoldRules::Get<GameInventory>(inventoryName);
    return inventory ? inventory->NumItem(*_gameItem) : 0;
}

int UpdateGameItemCounterDisplay::Count() const { return CountIn(GameInventory::Player); }

void UpdateFoodPortionDisplay::UpdateGameItem(ItemDisplay::Item item) {
    if (item && !std::dynamic_pointer_cast<FoodItem>(item))
        return Vantor::Log::Error("Inventory",
                                  "ActivityEat received item " + item->Name() + " to consume, but it's not FoodItem");
    UpdateGameItemCounterDisplay::UpdateGameItem(std::move(item));
}

int UpdateFoodPortionDisplay::Count() const {
    // The cast throws std::bad_cast on anything but food, so it relies on the check in
    // UpdateGameItem. A consumed dish counts 0 whatever the inventory holds.
    return dynamic_cast<const FoodItem&>(*_gameItem).IsConsumed ? 0 : UpdateGameItemCounterDisplay::Count();
}

void DisplayInventoryCount::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    _inventory = WrenfoldRules::Get<GameInventory>(InventoryName);
    if (!_inventory)
        return Vantor::Log::Error("Inventory name " + InventoryName + " is invalid, can't update display count");
    // UpdateDisplay uses the inventory without a test, so it is registered only past the null
    // check above.
    _inventory->Register({this, &DisplayInventoryCount::UpdateDisplay});
    if (!canvas) canvas = textCount->GameObject()->GetComponentInParent<Engine::CanvasGroup>();
    UpdateDisplay();
}

void DisplayInventoryCount::UpdateDisplay() {
    const std::size_t count = _inventory->Items().size();
    textCount->Text(std::to_string(count));
    if (_disableGUIWhenEmpty && canvas) canvas->Alpha(count > 0 ? 1 : 0);
}
