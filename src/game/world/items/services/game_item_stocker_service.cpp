/*
 * Applies scheduled deliveries and removals to inventories as the day moves on, handling several
 * skipped days in one pass. Loading a game restores the last handled day and catches up at once;
 * later time changes call CatchUp again, which unstocks ended periods, stocks begun ones and
 * stores the day. A reset takes the listener off.
 */
#include "game/world/items/services/game_item_stocker_service.h"

#include <fmt/format.h>

#include "framework/core/log.h"
#include "framework/rules/collections/rule_util.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/stockers.h"

namespace Tovrik::Wrenfold {

using Vantor::GameTimeService;
using Vantor::Log;

namespace {

// Logs the closest known name when there is no such rule and returns null, so callers only have to
// skip.
template <class TRule>
std::shared_ptr<TRule> FindOrReport(const std::string& name, std::string_view kind) {
    std::shared_ptr<TRule> rule = WrenfoldRules::Get<TRule>(name);
    if (!rule)
        Log::Error(fmt::format("{} is not a valid {} name. Closest match is {}", name, kind,
                               Vantor::RuleUtil::FindClosestMatch(name, WrenfoldRules::GetKeys<TRule>())));
    return rule;
}

}  // namespace

void GameItemStockerService::OnGameLoaded() {
    Service::OnGameLoaded();
    GameTimeService::Instance()->OnGameTimeChanged.Renew({this, &GameItemStockerService::CatchUp});
    // This must be read before CatchUp, which would otherwise compare today with a day left from
    // the previous game.
    _previousDay = Vantor::GlobalProperties::Get("PreviousStockingDate", 0);
    CatchUp();
}

void GameItemStockerService::PreGameReset() {
    Service::PreGameReset();
    GameTimeService::Instance()->OnGameTimeChanged.Remove({this, &GameItemStockerService::CatchUp});
}

void GameItemStockerService::CatchUp() {
    const int today = GameTimeService::Instance()->Day();
    // Time changes within the same day end here.
    if (today == _previousDay) return;
    if (today < _previousDay)
        return Log::Error("GameItemStocker",
                          fmt::format("The day went back from {} to {}, which should not happen", _previousDay, today));
    // Going from day 3 to day 6, before is 3 and hasCome holds for 4, 5 and 6.
    const int before = std::exchange(_previousDay, today);
    const auto hasCome = [&](int day) { return before < day && day <= today; };
    // A period that began and ended since the last pass is skipped by both loops: going from day 3
    // to 10, a period from 5 to 8 neither stocks nor unstocks.
    for (const auto& stocker : WrenfoldRules::Get<GameItemStocker>()) {
        // What ends goes first, or it would take along what a later time has just brought.
        for (const auto& [start, end] : stocker->StartAndEndDates)
            if (hasCome(end) && !hasCome(start)) Unstock(*stocker);
        // The end day is exclusive, so a period from 5 to 8 still stocks on day 7 but not on day
        // 8.
        for (const auto& [start, end] : stocker->StartAndEndDates)
            if (hasCome(start) && today < end) Stock(*stocker, start);
    }
    Vantor::GlobalProperties::Set("PreviousStockingDate", today, true);
}

void GameItemStockerService::Stock(const GameItemStocker& stocker, int firstDay) {
    const auto inventory = FindOrReport<Model::GameInventory>(stocker.InventoryName, "Inventory");
    if (!inventory) return;
    // Quantities are keyed by the period's start and not by today, so a delivery that is caught up
    // late keeps its amount.
    const bool hasQuantity = stocker.StartAndQuantity.contains(firstDay);
    if (!hasQuantity)
        Log::Error("GameItemStocker",
                   fmt::format("{} has no quantity for day {}, and brings 1", stocker.Name(), firstDay));
    // A name without a rule is reported and skipped; the other items still arrive.
    for (const std::string& name : stocker.ItemNames)
        if (FindOrReport<Model::GameItem>(name, "GameItem"))
            inventory->AddItem(name, hasQuantity ? stocker.StartAndQuantity.at(firstDay) : 1, false);
}

void GameItemStockerService::Unstock(const GameItemStocker& stocker) {
    if (const auto inventory = FindOrReport<Model::GameInventory>(stocker.InventoryName, "Inventory"))
        for (const std::string& name : stocker.ItemNames) inventory->RemoveItem(name, false, true);
}

}  // namespace Tovrik::Wrenfold
