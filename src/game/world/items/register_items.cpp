/*
 * Makes the item classes known to the engine through one call, RegisterItems. The item kinds go
 * through RegisterItemRules, and three further lists name the rest: the inventories with their
 * saved state and stockers, then the spawning classes and services, then the displays and buttons.
 * Nothing is created or returned here, and no state is kept.
 */
#include "game/world/items/register_items.h"

#include "engine/types/type_builder.h"
#include "game/world/items/displays/document_displays.h"
#include "game/world/items/displays/inventory_carousels.h"
#include "game/world/items/displays/item_counters.h"
#include "game/world/items/displays/item_display.h"
#include "game/world/items/displays/purchase_button.h"
#include "game/world/items/document_inventory.h"
#include "game/world/items/game_state.h"
#include "game/world/items/rules/register_item_rules.h"
#include "game/world/items/services/animal_service.h"
#include "game/world/items/services/decoration_service.h"
#include "game/world/items/services/game_item_stocker_service.h"
#include "game/world/items/services/pick_up_stocker_service.h"
#include "game/world/items/spawning/spawn_service.h"
#include "game/world/items/spawning/spawnable_placement.h"
#include "game/world/items/spawning/spawned_activities.h"
#include "game/world/items/stockers.h"

namespace Tovrik::Wrenfold {

// A new class of these groups has to be added to one of the lists by hand, because nothing here
// finds classes by itself. Names without Model:: or Inventory:: are looked up in Tovrik::Wrenfold.
void RegisterItems() {
    RegisterItemRules();
    Engine::Register<Model::GameInventory, Model::DocumentInventory, Model::GameState, GameItemStocker,
                     PickUpStocker>();
    Engine::Register<SpawnService, SpawnablePlacement, SpawnItemContainer, ActivityPickUp, DespawnActivityContainer,
                     GameItemStockerService, PickUpStockerService, DecorationService, AnimalService>();
    Engine::Register<ItemDisplay, Inventory::ItemSingleInventoryDisplay, Inventory::ItemTripleInventoryDisplay,
                     Inventory::ItemGroupInventoryDisplay, UpdateGameItemCounterDisplay, UpdateCartItemCountDisplay,
                     UpdateFoodPortionDisplay, DisplayInventoryCount, UpdateDocumentNonScratchedImage, TestForDocument,
                     HollinbyCloseupInfo, Model::PurchaseButton>();
}

}  // namespace Tovrik::Wrenfold
