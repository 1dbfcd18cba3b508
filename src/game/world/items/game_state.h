#pragma once

#include <string>
#include <vector>

#include "engine/core/ordered_map.h"

namespace Tovrik::Wrenfold::Model {

/// When a photo or drawing came into the player's inventory.
struct SortableGameItemData {
    int DayAcquired = 0;
    int AcquiredNumberInDay = 0;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("DayAcquired", &SortableGameItemData::DayAcquired)
            .Field("AcquiredNumberInDay", &SortableGameItemData::AcquiredNumberInDay);
    }
};

/// What a save holds of the items.
struct GameState {
    /// Of the player's crafts that are begun.
    Engine::OrderedMap<std::string, int> CraftingItemProgress;
    Engine::OrderedMap<std::string, SortableGameItemData> SortableItemsAcquiredTime;
    /// The counts in each inventory. One that is not listed keeps what its rule gives it.
    Engine::OrderedMap<std::string, Engine::OrderedMap<std::string, int>> InventoryItems;
    /// Of the historical book.
    std::vector<std::string> UnlockedPageRules;

    static GameState Default() { return {}; }

    // From the inventories as they are now.
    void SaveInventoryItems();
    void SaveCraftingProgress();
    void SaveSortableItems();

    // Back into them, the inventories first. What no longer exists is reported and left out.
    void LoadInventoryItems() const;
    void LoadCraftingProgress() const;
    void LoadSortableItems() const;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("CraftingItemProgress", &GameState::CraftingItemProgress)
            .Field("SortableItemsAcquiredTime", &GameState::SortableItemsAcquiredTime)
            .Field("InventoryItems", &GameState::InventoryItems)
            .Field("UnlockedPageRules", &GameState::UnlockedPageRules);
    }
};

}  // namespace Tovrik::Wrenfold::Model
