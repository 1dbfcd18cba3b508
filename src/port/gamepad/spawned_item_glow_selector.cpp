/*
 * Shows the glows whose item name matches and hides the others; an empty name changes nothing.
 */
#include "port/gamepad/spawned_item_glow_selector.h"

#include "port/gamepad/gamepad_controller.h"

void SpawnedItemGlowSelector::ShowGlowItem(const std::string& nameItem) {
    if (nameItem.empty()) return;
    for (const auto& [item, glow] : _spawnedToGlowList) Port::Show(glow, Engine::NameOf(item) == nameItem);
}
