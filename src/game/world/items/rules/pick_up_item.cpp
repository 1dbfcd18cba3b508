/*
 * Turns the picking of forage into its effects: a season record for food, the created item in the
 * named inventory, a property with the name of what was picked, and a prompt. The table of known
 * forage decides about the record and the prompt; an item outside it still gives its product and
 * sets the property.
 */
#include "game/world/items/rules/pick_up_item.h"

#include <algorithm>
#include <array>

#include "framework/rules/properties/global_properties.h"
#include "game/child/character_look.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"
#include "port/achievements/pl_stats_manager_base.h"
#include "port/core/pl_file_utils.h"

namespace Tovrik::Wrenfold::Model {
namespace {

struct Forage {
    std::string_view Name;
    const char* Prompt;
    bool IsFood;
};
constexpr std::array<Forage, 6> KnownForage = {{
    {"Berries", "PickFood", true},
    {"Mushrooms", "PickFood", true},
    {"PineTeaForageable", "ForagingPineNeedles", true},
    {"FlowerBouquet1", "PickingFlowers", false},
    {"FlowerBouquet2", "PickingFlowers", false},
    {"FlowerBouquet3", "PickingFlowers", false},
}};

/// Food from the woods in all four seasons is an achievement.
void RecordForagingSeason() {
    const auto store = _PlenvoStudio::PLCoreUtils::FileUtils::PLFileUtils::Instance();
    const auto keyOf = [](Season season) { return "PL" + Engine::NameOf(season) + "Achievement"; };
    // The current season is stored before the check, so the pick that completes the fourth season
    // counts at once.
    store->SetBool(keyOf(Vantor::GlobalProperties::Get("Season", Season::Summer)), true);
    constexpr std::array seasons = {Season::Summer, Season::Autumn, Season::Winter, Season::Spring};
    if (std::ranges::all_of(seasons, [&](Season season) { return store->GetBool(keyOf(season)); }))
        CountTowards(Port::Achievement::Survivalist);
}

}  // namespace

void PickUpItem::PickedUp(const std::string& inventoryName) {
    // "FlowerBouquet2" is found with IsFood false, so it skips the season record but still runs
    // "PickingFlowers".
    const auto forage = std::ranges::find(KnownForage, Name(), &Forage::Name);
    if (forage != KnownForage.end() && forage->IsFood) RecordForagingSeason();
    // If the inventory is not found, only the new item is lost; the property and the prompt still
    // follow.
    if (const auto inventory = WrenfoldRules::Get<GameInventory>(inventoryName)) inventory->AddItem(Creates, 1, false);
    Vantor::GlobalProperties::Set("LastPickUpIngredient", Name(), true);
    if (forage != KnownForage.end()) RunPrompt(forage->Prompt, false);
}

}  // namespace Tovrik::Wrenfold::Model
