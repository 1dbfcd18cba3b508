#include "game/world/items/register_items.h"

#include "engine/types/type_builder.h"
#include "game/world/items/document_inventory.h"
#include "game/world/items/game_state.h"
#include "game/world/items/rules/register_item_rules.h"
#include "game/world/items/stockers.h"

namespace Tovrik::Wrenfold {

void RegisterItems() {
    RegisterItemRules();
    Engine::Register<Model::GameInventory, Model::DocumentInventory, Model::GameState, GameItemStocker,
                     PickUpStocker>();
}

}  // namespace Tovrik::Wrenfold
