/*
 * Hands the item classes to the engine's type registry in one call, so it has to run before rule
 * data that names these classes is read.
 */
#include "game/world/items/rules/register_item_rules.h"

#include "engine/types/type_builder.h"
#include "game/world/items/rules/clothing_item.h"
#include "game/world/items/rules/crafting_item.h"
#include "game/world/items/rules/document_item.h"
#include "game/world/items/rules/food_ingredient_item.h"
#include "game/world/items/rules/food_item.h"
#include "game/world/items/rules/hair_style_item.h"
#include "game/world/items/rules/pick_up_item.h"
#include "game/world/items/rules/picture_items.h"
#include "game/world/items/rules/plain_items.h"
#include "game/world/items/rules/wearable_item.h"

namespace Tovrik::Wrenfold {

void RegisterItemRules() {
    using namespace Model;
    // A new kind of item needs an entry here as well as in ItemType. PictureItem is left out: its
    // fields reach the three picture classes through their own Describe.
    Engine::Register<GameItem, BagItem, BathItem, CraftingItem, ClothingItem, DecorationItem, FoodItem,
                     FoodIngredientItem, PlayItem, BillItem, DocumentItem, PhotoItem, DrawingItem, FindableDrawingItem,
                     HairStyleItem, WearableItem, PickUpItem>();
}

}  // namespace Tovrik::Wrenfold
