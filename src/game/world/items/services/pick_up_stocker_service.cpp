/*
 * Keeps the forest stocked with forage. Loading a game clears the known season, so the Grow that
 * follows sees a season change and renews the stock. Later calls from the time and season
 * listeners renew it again, add one item once the refresh interval has passed, or leave it alone.
 * Flowers for fixed days come at the end of Grow, once a day.
 */
#include "game/world/items/services/pick_up_stocker_service.h"

#include <array>

#include "framework/rules/properties/global_properties.h"
#include "framework/util/collections/collection_random.h"
#include "game/child/character_look.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/rules/pick_up_item.h"
#include "game/world/items/spawning/spawn_game_item_utility.h"
#include "game/world/items/stockers.h"

namespace Tovrik::Wrenfold {
namespace {

constexpr const char* Forest = "Forest";
constexpr std::array<std::pair<int, const char*>, 3> BouquetsByDay = {
    {{298, "FlowerBouquet1"}, {312, "FlowerBouquet2"}, {319, "FlowerBouquet3"}}};

}  // namespace

void PickUpStockerService::OnGameLoaded() {
    Service::OnGameLoaded();
    Vantor::GameTimeService::Instance()->OnGameTimeChanged.Renew({this, &PickUpStockerService::Grow});
    // The season may turn after this has heard of the new day.
    Vantor::GlobalProperties::Register("Season", {this, &PickUpStockerService::Grow});
    // Without this, a game loaded in the same season as the last one would get no fresh stock.
    _currentSeason.clear();
    Grow();
}

void PickUpStockerService::PreGameReset() {
    Service::PreGameReset();
    // Grow listens in two places, so both have to be undone.
    Vantor::GameTimeService::Instance()->OnGameTimeChanged.Remove({this, &PickUpStockerService::Grow});
    Vantor::GlobalProperties::Deregister("Season", {this, &PickUpStockerService::Grow});
}

void PickUpStockerService::Grow() {
    const int today = Vantor::GameTimeService::Instance()->Day();
    const std::string season = Engine::NameOf(Vantor::GlobalProperties::Get("Season", Season::Summer));
    if (season != _currentSeason) {
        RenewStock(season);
        _previousUpdateDay = today;
    } else if (_currentStocker && today - _previousUpdateDay > _currentStocker->StockRefresh) {
        // The interval must be exceeded: with a StockRefresh of 3 and the last update on day 10,
        // the next item comes on day 14, not 13.
        AddPickUp();
        _previousUpdateDay = today;
    }

    // Stores today and tests the former value in one step, so a second call on the same day leaves
    // here. The 0 set by RenewStock lets the day through once more.
    if (std::exchange(_previousFlowerUpdateDay, today) == today) return;
    for (const auto& [day, bouquet] : BouquetsByDay)
        if (day == today && WrenfoldRules::Contains<Model::GameItem>(bouquet))
            SpawnGameItemUtility::TrySpawnItem(bouquet, Forest);
}

void PickUpStockerService::RenewStock(std::string season) {
    // Clearing has to come first, or it would take the new stock too.
    SpawnGameItemUtility::DespawnItemByNavigation(Forest);
    // Today's flowers went with the rest.
    _previousFlowerUpdateDay = 0;
    _currentSeason = std::move(season);
    _currentStocker = CollectionExtension::FindWhere(
        WrenfoldRules::Get<PickUpStocker>(), [&](const auto& stocker) { return stocker->Season == _currentSeason; });
    // Without a stocker the loop ends at once, and Grow adds no forage until the season changes.
    for (int i = 0; _currentStocker && i < _currentStocker->InitialStockCount; ++i) AddPickUp();
}

void PickUpStockerService::AddPickUp() const {
    // Needs _currentStocker, which both callers test.
    const std::string name = CollectionExtension::Random(_currentStocker->ItemNames);
    // The cast gives null for a missing rule or another kind of item, and then nothing spawns.
    if (const auto forage = std::dynamic_pointer_cast<Model::PickUpItem>(WrenfoldRules::Get<Model::GameItem>(name)))
        SpawnGameItemUtility::TrySpawnItem(name, forage->Location);
}

}  // namespace Tovrik::Wrenfold
