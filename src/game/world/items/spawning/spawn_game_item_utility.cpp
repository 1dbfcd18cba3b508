/*
 * Finds placements for items and spawns them there, or leaves them with SpawnService when the
 * place is not loaded. TrySpawnItem resolves the name and then goes by room or group, or by a
 * single placement. Searches among several placements run through SpawnInOneOf, which picks a
 * valid one at random, and SpawnAt does the spawning. The despawn functions clear the live
 * placements and also tell SpawnService, which may still hold the item for later.
 */
#include "game/world/items/spawning/spawn_game_item_utility.h"

#include <algorithm>

#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/util/collections/collection_random.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/spawning/spawn_service.h"
#include "game/world/items/spawning/spawnable_placement.h"
#include "game/world/rooms/grouped_navigation.h"
#include "game/world/rooms/navigation.h"

namespace Tovrik::Wrenfold {
namespace {

// Shared by RoomsOf and the validation, so both report the same text.
std::string NeitherRoomNorGroup(const std::string& name) {
    return "INavigation " + name + " is neither Navigation or GroupedNavigation";
}

/// The room itself, or those of a group; empty for all else.
std::vector<std::string> RoomsOf(const std::string& navigationName) {
    if (Navigation::Find(navigationName)) return {navigationName};
    const auto group = std::dynamic_pointer_cast<GroupedNavigation>(WrenfoldRules::Get<INavigation>(navigationName));
    if (!group) Vantor::Log::Error(NeitherRoomNorGroup(navigationName));
    return group ? group->NavigationNames : std::vector<std::string>();
}

void DropPlayersRoom(std::vector<std::string>& rooms) {
    const auto here = Navigation::FindByScene(Vantor::GlobalProperties::Get<std::string>("Place"));
    // A single room is kept even if the player is in it, or a request for just that room would end
    // with no room at all. From a group of three that includes the player's room, two remain.
    if (here && rooms.size() > 1) std::erase(rooms, here->Name());
}

void SpawnAt(SpawnablePlacement& placement, const SpawnGameItemUtility::Item& item) {
    // Written before the spawn, so code that the spawn runs already sees the new room.
    Vantor::GlobalProperties::Set("LastSpawnableNavigation", placement.Navigation());
    placement.SpawnItemAndFixReferences(SpawnGameItemUtility::GetPrefabPathFromItemType(item->ItemType()), item);
}

// An empty list of rooms means no limit by room, not that there is nowhere to go. The result tells
// whether the item was spawned.
bool SpawnInOneOf(std::span<const std::string> rooms, const SpawnGameItemUtility::Item& item) {
    const auto options = SpawnGameItemUtility::GetValidSpawnablePlacementOptions(rooms, item->ItemType(), item.get());
    if (options.empty()) {
        Vantor::Log::Warn("Spawn", "Found no valid locations for GameItem " + item->Name() + " of type " +
                                       Engine::NameOf(item->ItemType()));
        return false;
    }
    SpawnAt(*CollectionExtension::Random(options), item);
    return true;
}

}  // namespace

void SpawnGameItemUtility::TrySpawnItem(const std::string& itemName, const std::string& target) {
    const Item item = WrenfoldRules::Get<Model::GameItem>(itemName);
    if (!item) return WrenfoldRules::Instance().LogMissingRuleError(Engine::TypeOf<Model::GameItem>(), itemName, false);
    // A target with no navigation rule is taken for the name of a placement.
    if (WrenfoldRules::Get<INavigation>(target)) SpawnItemAtNavigation(target, item, true);
    else SpawnItemAtSpawnablePlacement(target, item);
}

bool SpawnGameItemUtility::SpawnItemAtNavigation(const std::string& navigationName, const Item& item, bool store) {
    // A room that is not loaded has no placement to fill now, so the item is stored or given up.
    // The result is false in both cases: it tells only whether the item appeared.
    if (const auto room = Navigation::Find(navigationName); room && !room->IsLoaded()) {
        if (store) SpawnService::Instance()->StoreNavigationItem(navigationName, item->Name());
        return false;
    }
    std::vector<std::string> rooms = RoomsOf(navigationName);
    DropPlayersRoom(rooms);
    // An empty list has to stop here, because SpawnInOneOf would read it as permission to use
    // every room.
    if (rooms.empty()) return false;
    if (SpawnInOneOf(rooms, item)) return true;
    // A loaded room without a valid placement ends up here as well as a group.
    if (store) SpawnService::Instance()->StoreGroupNavigationItem(navigationName, item->Name());
    return false;
}

void SpawnGameItemUtility::SpawnItemAtSpawnablePlacement(const std::string& placementName, const Item& item) {
    // An unknown name falls back to any valid placement. A known placement that is not present now
    // gets the item stored for it, and one that is occupied keeps what it has while the new item
    // is dropped.
    if (!SpawnService::KnowsSpawnLocation(placementName)) return SpawnItemAtRandomValidPlacement(item);
    const auto placement = Vantor::Game::Find<SpawnablePlacement>(placementName);
    if (!placement) SpawnService::Instance()->StoreSpawnablePlacementItem(placementName, item->Name());
    else if (!placement->HasSpawnedItem()) SpawnAt(*placement, item);
}

// The empty list lifts the limit by room; if no placement is found, the warning in SpawnInOneOf is
// the only sign.
void SpawnGameItemUtility::SpawnItemAtRandomValidPlacement(const Item& item) { SpawnInOneOf({}, item); }

void SpawnGameItemUtility::DespawnItemByGameItemName(const std::string& itemName) {
    for (const auto& placement : GetAllSpawnablePlacements())
        if (placement->HasSpawnedGameItem(itemName)) placement->Despawn();
    SpawnService::Instance()->DespawnItemByGameItemName(itemName);
}

void SpawnGameItemUtility::DespawnItemByNavigation(const std::string& navigationName) {
    for (const std::string& room : RoomsOf(navigationName)) {
        // The empty type is ItemType::Unspecified, the first enumerator, which selects all
        // placements of a container and not just those for one kind. The span covers the single
        // room name without copying it.
        for (const auto& placement : GetValidSpawnablePlacementOptions({&room, 1}, {}, nullptr)) placement->Despawn();
        SpawnService::Instance()->DespawnItemByNavigation(room);
    }
    // Items can be stored under a group's name as well as a room's, so the name that was passed in
    // is cleared too. For a single room this repeats the call in the loop.
    SpawnService::Instance()->DespawnItemByNavigation(navigationName);
}

void SpawnGameItemUtility::DespawnItemBySpawnablePlacementName(const std::string& placementName) {
    for (const auto& placement : GetAllSpawnablePlacements())
        if (placement->Name() == placementName) placement->Despawn();
    SpawnService::Instance()->ClearReservedSpawnPlacement(placementName);
}

SpawnGameItemUtility::Placements SpawnGameItemUtility::GetValidSpawnablePlacementOptions(
    std::span<const std::string> rooms, Model::ItemType type, const Model::GameItem* item) {
    Placements options;
    for (const auto& container : Vantor::Game::FindAll<SpawnItemContainer>()) {
        // Inactive containers offer no placements, neither for spawning nor for despawning by
        // room.
        if (!container->GameObject()->ActiveInHierarchy()) continue;
        if (!rooms.empty() && std::ranges::count(rooms, container->Navigation()) == 0) continue;
        const Placements own = type == Model::ItemType::Unspecified ? container->GetAllChildren()
                                                                    : container->GetChildrenWithItemType(type, item);
        options.insert(options.end(), own.begin(), own.end());
    }
    return options;
}

std::string SpawnGameItemUtility::GetPrefabPathFromItemType(Model::ItemType type) {
    const std::string folder = "Prefabs/SpawnableItems/";
    if (type == Model::ItemType::Crafting) return folder + "CraftingActivityContainer";
    if (type == Model::ItemType::FindableDrawing) return folder + "FindableDrawingContainer";
    if (type == Model::ItemType::PickUpItem) return folder + "PickUpContainer";
    // Kinds without a prefab of their own share this one, so a new kind needs a line above only if
    // it has its own container.
    return folder + "DisplayItemContainer";
}

bool SpawnGameItemUtility::Validate_SpawnItem(std::span<const std::string> arguments, std::string& error) {
    error.clear();
    const std::string itemName = arguments.empty() ? std::string() : arguments[0];
    // A missing second argument gives no target. A name that is no navigation passes without an
    // error, since TrySpawnItem would take it for a placement.
    const auto target = arguments.size() > 1 ? WrenfoldRules::Get<INavigation>(arguments[1]) : nullptr;
    if (!WrenfoldRules::Get<Model::GameItem>(itemName)) error = "Unable to parse param " + itemName + " to GameItem";
    else if (target && !Navigation::Find(arguments[1]) && !std::dynamic_pointer_cast<GroupedNavigation>(target))
        error = NeitherRoomNorGroup(arguments[1]);
    return error.empty();
}

}  // namespace Tovrik::Wrenfold
