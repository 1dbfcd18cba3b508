#include "game/world/items/spawning/spawn_service.h"

#include <algorithm>
#include <array>

#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/rules/game_item.h"
#include "game/world/items/spawning/spawn_game_item_utility.h"
#include "game/world/rooms/navigation.h"

namespace Tovrik::Wrenfold {

using Vantor::GameEventService;

bool SpawnService::KnowsSpawnLocation(std::string_view placementName) {
    static constexpr std::array<std::string_view, 17> known = {"DisplayLivingRoom",
                                                               "BathroomBehindMirror",
                                                               "BedBelowBed",
                                                               "BedOnTeddy",
                                                               "BedUnderBook",
                                                               "ClosetLeftShelf",
                                                               "PickUpSpawner_01",
                                                               "PickUpSpawner_02",
                                                               "PickUpSpawner_03",
                                                               "KitchenInWindow",
                                                               "CounterRightSide",
                                                               "TableBelowFood",
                                                               "SpawnablePlacementSnowCastle",
                                                               "SpawnablePlacementSnowman",
                                                               "FlowerSpawnablePlacement1",
                                                               "FlowerSpawnablePlacement2",
                                                               "FlowerSpawnablePlacement3"};
    return std::ranges::count(known, placementName) > 0;
}

std::string SpawnService::GetReservedItemForSpawnablePlacement(const std::string& placementName) {
    std::string itemName = _reservedSpawnablePlacementItem[placementName].Item;
    ClearReservedSpawnPlacement(placementName);
    return itemName;
}

void SpawnService::DespawnItemByGameItemName(const std::string& itemName) {
    for (const auto& [placement, reserved] : _reservedSpawnablePlacementItem)
        if (reserved.Item == itemName) ClearReservedSpawnPlacement(placement);
    for (auto& [room, items] : _reservedNavigationItems) std::erase(items, itemName);
}

void SpawnService::DespawnItemByNavigation(const std::string& roomOrGroup) {
    _reservedNavigationItems.erase(roomOrGroup);
    _reservedGroupNavigationItems.erase(roomOrGroup);
    for (const auto& [placement, reserved] : _reservedSpawnablePlacementItem)
        if (reserved.Room == roomOrGroup) ClearReservedSpawnPlacement(placement);
}

void SpawnService::OnGameLoaded() {
    Service::OnGameLoaded();
    GameEventService::AddListener("Utility/PostChangeScene",
                                  GameEventService::Listener(this, &SpawnService::RetryReservations));
    RetryReservations();
}

void SpawnService::PreGameReset() {
    Service::PreGameReset();
    GameEventService::RemoveListener("Utility/PostChangeScene",
                                     GameEventService::Listener(this, &SpawnService::RetryReservations));
}

void SpawnService::PostGameReset() {
    Service::PostGameReset();
    _reservedNavigationItems.clear();
    _reservedGroupNavigationItems.clear();
    _reservedSpawnablePlacementItem.clear();
}

void SpawnService::RetryReservations() {
    if (const auto here = Navigation::FindByScene(Vantor::GlobalProperties::Get<std::string>("Place")))
        Retry(_reservedNavigationItems, here->Name());
    for (const auto& [target, items] : Reservations(_reservedGroupNavigationItems))
        Retry(_reservedGroupNavigationItems, target);
}

void SpawnService::Retry(Reservations& reservations, const std::string& target) {
    std::vector<std::string> waiting = std::move(reservations[target]);
    reservations.erase(target);
    // The latest first: where room is short, it is what the story has just asked for.
    for (auto i = std::ssize(waiting) - 1; i >= 0; --i) {
        const auto item = WrenfoldRules::Get<Model::GameItem>(waiting[i]);
        if (!item || SpawnGameItemUtility::SpawnItemAtNavigation(target, item, false))
            waiting.erase(waiting.begin() + i);
    }
    for (std::string& itemName : waiting) reservations[target].push_back(std::move(itemName));
}

}  // namespace Tovrik::Wrenfold
