#include "game/world/rooms/buttons/restriction_handlers.h"

#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/activity.h"
#include "game/day/activities/activity_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/books/historical_pages.h"
#include "game/world/items/game_inventory.h"

bool ActivityRestrictionsHandler::CanRun() {
    if (DisabledDuringOngoingActivity && Vantor::GlobalProperties::Get("IsOnGoingActivity", false)) return false;
    return Vantor::ActivityService::Instance()->CanRunActivity(activityRule, true);
}

bool SpareTimeHandler::CanRun() {
    const auto activities = Vantor::ActivityService::Instance();
    if (activities->MinorPeriodsFreeExcludingMandatoryActivities() > 0) return true;
    if (!activityRule.empty() && activities->CanRunActivity(activityRule, false)) return true;
    Tovrik::Wrenfold::Model::PromptActivity::AskToWait();
    return false;
}

bool HistoricalBookRestrictionsHandler::RestrictionPasses() {
    return !Tovrik::Wrenfold::HistoricalBook::ReadablePages().empty();
}

bool InventoryRestrictionsHandler::RestrictionPasses() {
    using namespace Tovrik::Wrenfold::Model;
    const auto inventory = Tovrik::Wrenfold::WrenfoldRules::Get<GameInventory>(InventoryRule);
    if (!inventory) return false;
    if (specificType == ItemType::Unspecified) return !inventory->Items().empty();
    return !inventory->ItemsByType(specificType).empty() || !inventory->ItemsByType(secondarySpecificType).empty();
}
