/*
 * Compares the global property "Hardened" with its last known value at each change, and adds the
 * trait to the mood matrix when it rose.
 */
#include "game/child/hope/add_buff_when_hardened_service.h"

#include "framework/core/game.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/moods/character.h"
#include "game/child/moods/character_mood_matrix.h"

namespace Tovrik::Wrenfold {

void AddBuffWhenHardenedService::OnGameLoaded() {
    Service::OnGameLoaded();
    // Read before registering, so that the value present on loading is the baseline and not a
    // rise.
    _previousValue = Vantor::GlobalProperties::Get("Hardened", 0);
    Vantor::GlobalProperties::Register("Hardened", {this, &AddBuffWhenHardenedService::OnHardenedChanged});
}

void AddBuffWhenHardenedService::OnHardenedChanged() {
    const int value = Vantor::GlobalProperties::Get("Hardened", 0);
    // The exchange stores a fall as well, so the values 2, 1, 2 add the trait again at the last
    // step.
    if (value > std::exchange(_previousValue, value))
        Vantor::Game::Find<Character>()->MoodMatrix()->AddTrait("Hardened");
}

}  // namespace Tovrik::Wrenfold
