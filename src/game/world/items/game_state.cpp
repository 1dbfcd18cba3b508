#include "game/world/items/game_state.h"

#include "framework/core/log.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/rules/crafting_item.h"
#include "game/world/items/rules/item_roles.h"

namespace Tovrik::Wrenfold::Model {
namespace {

GameInventory::ItemList PlayersItems() {
    const auto belongings = GameInventory::OfPlayer();
    return belongings ? belongings->Items() : GameInventory::ItemList();
}

}  // namespace

void GameState::SaveInventoryItems() {
    // The empty ones too, or what they held at the start would be back after a load.
    for (const auto& inventory : WrenfoldRules::Get<GameInventory>())
        InventoryItems[inventory->Name()] = inventory->GetLastingItemCount();
}

void GameState::SaveCraftingProgress() {
    for (const auto& item : PlayersItems())
        if (const auto* craft = dynamic_cast<const CraftingItem*>(item.get()); craft && craft->Progress != 0)
            CraftingItemProgress[item->Name()] = craft->Progress;
}

void GameState::SaveSortableItems() {
    for (const auto& item : PlayersItems()) {
        const auto* sortable = dynamic_cast<const ISortableItem*>(item.get());
        if (!sortable || sortable->DayAcquired() == 0 || sortable->AcquiredNumberInDay() == 0) continue;
        SortableItemsAcquiredTime[item->Name()] = {sortable->DayAcquired(), sortable->AcquiredNumberInDay()};
    }
}

void GameState::LoadInventoryItems() const {
    for (const auto& [name, counts] : InventoryItems) {
        if (const auto inventory = WrenfoldRules::Get<GameInventory>(name)) inventory->OverrideInventory(counts);
        else
            Vantor::Log::Error("Storage",
                               "Was unable to find inventory " + name + " from WrenfoldRules, skipping populating it");
    }
}

void GameState::LoadCraftingProgress() const {
    for (const auto& item : PlayersItems()) {
        const auto saved = CraftingItemProgress.find(item->Name());
        if (saved == CraftingItemProgress.end()) continue;
        if (auto* craft = dynamic_cast<CraftingItem*>(item.get())) craft->SetProgress(saved->second);
        else
            Vantor::Log::Error(
                "Have recording of crafting item with progress value but unable to convert to CraftingItem");
    }
}

void GameState::LoadSortableItems() const {
    for (const auto& item : PlayersItems()) {
        const auto saved = SortableItemsAcquiredTime.find(item->Name());
        if (saved == SortableItemsAcquiredTime.end()) continue;
        auto* sortable = dynamic_cast<ISortableItem*>(item.get());
        if (!sortable) {
            Vantor::Log::Error("The saved item " + item->Name() + " is not sortable");
            continue;
        }
        sortable->DayAcquired(saved->second.DayAcquired);
        sortable->AcquiredNumberInDay(saved->second.AcquiredNumberInDay);
    }
}

}  // namespace Tovrik::Wrenfold::Model
