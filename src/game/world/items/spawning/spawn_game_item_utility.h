#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/core/ref.h"
#include "game/world/items/rules/item_type.h"

namespace Tovrik::Wrenfold {

class SpawnablePlacement;
namespace Model {
class GameItem;
}

/// Puts items into rooms, and takes them out. What is meant for a room that is not loaded waits with the
/// `SpawnService`.
struct SpawnGameItemUtility {
    using Item = std::shared_ptr<Model::GameItem>;
    using Placements = std::vector<Engine::Ref<SpawnablePlacement>>;

    /// The target is a room, a group of rooms or a placement. An unknown item is reported.
    static void TrySpawnItem(const std::string& itemName, const std::string& target);
    /// At any free placement that takes it; of a group, not where the player looks on. False when there is none now:
    /// with `store` the item then waits for one.
    static bool SpawnItemAtNavigation(const std::string& navigationName, const Item& item, bool store);
    /// Nothing happens when that is taken. A name that no placement has means anywhere.
    static void SpawnItemAtSpawnablePlacement(const std::string& placementName, const Item& item);
    static void SpawnItemAtRandomValidPlacement(const Item& item);

    // Each also cancels what waits.
    static void DespawnItemByGameItemName(const std::string& itemName);
    static void DespawnItemByNavigation(const std::string& navigationName);
    static void DespawnItemBySpawnablePlacementName(const std::string& placementName);

    /// Without rooms, in all; without a kind, taken or not.
    static Placements GetValidSpawnablePlacementOptions(std::span<const std::string> rooms, Model::ItemType type,
                                                        const Model::GameItem* item);
    static Placements GetAllSpawnablePlacements() { return GetValidSpawnablePlacementOptions({}, {}, nullptr); }
    static std::string GetPrefabPathFromItemType(Model::ItemType type);
    /// For tools: the arguments are an item, and perhaps a target.
    static bool Validate_SpawnItem(std::span<const std::string> arguments, std::string& error);
};

}  // namespace Tovrik::Wrenfold
