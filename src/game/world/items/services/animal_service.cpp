/*
 * Picks one animal and records today as its spawn day in a global property; that property is the
 * whole result. The table links each animal to a drawing item and to its property. The choice
 * drops animals of the wrong season, those whose drawing has no rule and those whose drawing the
 * player holds, then takes the oldest spawn day.
 */
#include "game/world/items/services/animal_service.h"

#include <algorithm>
#include <array>

#include "framework/rules/properties/global_properties.h"
#include "framework/util/collections/collection_random.h"
#include "game/child/character_look.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"

namespace Tovrik::Wrenfold {
namespace {

struct AnimalSpawnInformation {
    Animal AnimalName;
    std::string_view DrawingItemName, DaySpawnedPropertyName;
    bool IsSpawnedInWinter;

    // An animal without a recorded day counts as day 0, and so comes before those that have one.
    int DaySpawned() const { return Vantor::GlobalProperties::Get(DaySpawnedPropertyName, 0); }
};

constexpr std::array<AnimalSpawnInformation, 5> Animals = {{
    {Animal::Deer, "DeerImage", "DaySpawnedDeer", true},
    {Animal::Fox, "FoxImage", "DaySpawnedFox", false},
    {Animal::Squirrel, "SquirrelImage", "DaySpawnedSquirrel", false},
    {Animal::Ducks, "DucksImage", "DaySpawnedDucks", false},
    {Animal::Heron, "HeronImage", "DaySpawnedHeron", false},
}};

}  // namespace

void AnimalService::TrySpawnAnimal() {
    const bool isWinter = Vantor::GlobalProperties::Get("Season", Season::Summer) == Season::Winter;
    const auto belongings = PlayerInventory();
    std::vector<AnimalSpawnInformation> choices(Animals.begin(), Animals.end());
    std::erase_if(choices, [&](const AnimalSpawnInformation& animal) {
        // The flag has to equal the season: in winter only the deer can remain, and in other
        // seasons it is the one dropped. Without a player inventory, no animal is dropped for a
        // drawing already held.
        return animal.IsSpawnedInWinter != isWinter ||
               !WrenfoldRules::Contains<Model::GameItem>(animal.DrawingItemName) ||
               (belongings && belongings->HaveItem(animal.DrawingItemName));
    });
    if (choices.empty()) return;
    CollectionExtension::Shuffle(choices);
    // The minimum is the first of equal elements, so without the shuffle animals with days 0, 0
    // and 12 would always give the same one of the two zeros.
    const AnimalSpawnInformation chosen = std::ranges::min(choices, {}, &AnimalSpawnInformation::DaySpawned);
    Vantor::GlobalProperties::Set(chosen.DaySpawnedPropertyName, Vantor::GlobalProperties::Get("Day", 0));
}

std::shared_ptr<Model::GameInventory> AnimalService::PlayerInventory() const {
    return Model::GameInventory::OfPlayer();
}

}  // namespace Tovrik::Wrenfold
