/*
 * Bakes one ingredient into each dish in Creates, a list that FoodItem::OnPostProcess fills. The
 * dishes go to the inventory that held the ingredient.
 */
#include "game/world/items/rules/food_ingredient_item.h"

#include "framework/rules/properties/global_properties.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/rules/food_item.h"
#include "port/achievements/pl_stats_manager_base.h"
#include "port/achievements/trackers.h"

namespace Tovrik::Wrenfold::Model {

void FoodIngredientItem::Baked() {
    // Removal can drop the inventory's reference while Creates and Name are still needed.
    const auto self = shared_from_this();
    const std::shared_ptr<GameInventory> owner = Inventory();
    if (!owner || !owner->RemoveItem(*this, false)) return;
    for (const std::string& name : Creates) {
        const auto dish = std::dynamic_pointer_cast<FoodItem>(WrenfoldRules::Get<GameItem>(name));
        // The count of a dish is its portions: Usages of 4 adds 4. Other items come singly.
        owner->AddItem(name, dish ? dish->Usages : 1, false);
        Vantor::GlobalProperties::Set("LastBakedFood", name, true);
        PLStatsRecipeBookAchievement::WithInstance(&PLStatsRecipeBookAchievement::AddRecipe, name);
    }
    CountTowards(Port::Achievement::TopChef);
    Vantor::GlobalProperties::Set("LastBakedIngredient", Name(), true);
}

}  // namespace Tovrik::Wrenfold::Model
