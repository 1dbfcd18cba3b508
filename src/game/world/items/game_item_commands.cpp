#include "game/world/items/game_item_commands.h"

#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"

namespace Tovrik::Wrenfold::Model {

void AddGameItem::RunInternal() {
    if (const auto inventory = WrenfoldRules::Get<GameInventory>(_inventory)) inventory->AddItem(_gameItem, 1, false);
}

void RemoveGameItem::RunInternal() {
    if (const auto inventory = WrenfoldRules::Get<GameInventory>(_inventory))
        inventory->RemoveItem(_gameItem, false, false);
}

}  // namespace Tovrik::Wrenfold::Model
