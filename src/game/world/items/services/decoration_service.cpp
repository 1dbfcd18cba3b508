/*
 * Remembers when a decoration was placed and, whenever the day changes, takes old ones from the
 * player and offers the crafting item on the listed days. NotifyDecorationAdded writes the day
 * from which OnDayChanged later measures the age.
 */
#include "game/world/items/services/decoration_service.h"

#include <algorithm>

#include "framework/rules/properties/global_properties.h"
#include "game/day/time/game_time_service.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/spawning/spawn_game_item_utility.h"

namespace Tovrik::Wrenfold {

void DecorationService::NotifyDecorationAdded(const std::string& itemName) {
    const auto decoration =
        std::ranges::find(decorationSpawnInformationList, itemName, &DecorationSpawnInformation::GameItemName);
    // Names outside the list are ignored.
    if (decoration != decorationSpawnInformationList.end())
        Vantor::GlobalProperties::Set(decoration->DayPlacedPropertyName, Vantor::GameTimeService::Instance()->Day());
}

void DecorationService::OnGameLoaded() {
    Service::OnGameLoaded();
    Vantor::GlobalProperties::Register("Day", {this, &DecorationService::OnDayChanged});
}

void DecorationService::OnDayChanged() {
    const int today = Vantor::GameTimeService::Instance()->Day();
    const auto belongings = Model::GameInventory::OfPlayer();
    for (const DecorationSpawnInformation& decoration : decorationSpawnInformationList) {
        const bool isSpawnDay = std::ranges::count(decoration.SpawnDays, today) > 0;
        // With a limit of 1, a decoration placed on day 146 has age 0 that day and goes on day
        // 147. An unset property reads as day 0.
        const int age = today - Vantor::GlobalProperties::Get(decoration.DayPlacedPropertyName, 0);
        const auto held = belongings ? belongings->GetItem(decoration.GameItemName) : nullptr;
        // On a spawn day the old one goes whatever its age, before its crafting item is offered
        // again. If held is set, belongings is too.
        if (held && held->ItemType() == Model::ItemType::Decoration &&
            (isSpawnDay || age >= _removeDecorationAfterDays))
            belongings->RemoveItem(*held, false);
        if (isSpawnDay)
            SpawnGameItemUtility::TrySpawnItem(decoration.CraftingItemName, decoration.SpawnablePlacementName);
    }
}

}  // namespace Tovrik::Wrenfold
