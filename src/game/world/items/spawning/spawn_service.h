#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"
#include "framework/core/service.h"

namespace Tovrik::Wrenfold {

/// Keeps the items that wait for a room or a placement, and tries them again after each change of room. They are not
/// saved, and end with their game.
class SpawnService : public Vantor::Service<SpawnService> {
  public:
    /// Whether items can be sent there by name.
    static bool KnowsSpawnLocation(std::string_view placementName);

    /// Until the player enters that room.
    void StoreNavigationItem(const std::string& room, const std::string& itemName) {
        _reservedNavigationItems[room].push_back(itemName);
    }
    /// Until a placement in that room or group is free.
    void StoreGroupNavigationItem(const std::string& roomOrGroup, const std::string& itemName) {
        _reservedGroupNavigationItems[roomOrGroup].push_back(itemName);
    }
    /// Until the placement is there; it takes the place of what waited before. With a room, emptying that cancels it.
    void StoreSpawnablePlacementItem(const std::string& placementName, const std::string& itemName,
                                     const std::string& room = {}) {
        _reservedSpawnablePlacementItem[placementName] = {itemName, room};
    }
    /// Takes it; empty when nothing waits.
    std::string GetReservedItemForSpawnablePlacement(const std::string& placementName);

    // These cancel what waits.
    void ClearReservedSpawnPlacement(const std::string& placementName) {
        _reservedSpawnablePlacementItem.erase(placementName);
    }
    /// But not where it waits for a free placement.
    void DespawnItemByGameItemName(const std::string& itemName);
    void DespawnItemByNavigation(const std::string& roomOrGroup);

    void PreGameReset() override;
    void PostGameReset() override;

  protected:
    void OnGameLoaded() override;

  private:
    using Reservations = Engine::OrderedMap<std::string, std::vector<std::string>>;
    struct PlacedItem {
        std::string Item, Room;
    };

    void RetryReservations();
    static void Retry(Reservations& reservations, const std::string& target);

    Reservations _reservedNavigationItems, _reservedGroupNavigationItems;
    Engine::OrderedMap<std::string, PlacedItem> _reservedSpawnablePlacementItem;
};

}  // namespace Tovrik::Wrenfold
