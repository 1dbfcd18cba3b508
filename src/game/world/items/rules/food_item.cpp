/*
 * Lets the child eat a portion and, when the rules are loaded, ties each dish to its ingredient.
 * Consume feeds the child, records the diet in global properties and then uses up the portion. The
 * last portion leaves an empty plate that is marked for removal.
 */
#include "game/world/items/rules/food_item.h"

#include <algorithm>

#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/rules/food_ingredient_item.h"
#include "port/achievements/pl_stats_manager_base.h"
#include "port/core/pl_file_utils.h"

namespace Tovrik::Wrenfold::Model {

using Vantor::GlobalProperties;

void FoodItem::Consume() {
    const auto self = shared_from_this();
    Nourish();
    RecordDiet();
    // RecordDiet has to run before "LastEatenFood" is set below, or each meal would look like a
    // repeat.
    UseUpPortion();
    GlobalProperties::Set("LastEatenFood", Name(), true);
    RunPrompt("AteFood", true);
}

void FoodItem::Nourish() const {
    GlobalProperties::Add("StomachFull", Nourishment);
    if (GlobalProperties::Get("StomachFull", 0.f) >= 1) CountTowards(Port::Achievement::HealthyAppetite);
    if (Comfort > 0.01f) GlobalProperties::Add("Comfort", Comfort);
}

void FoodItem::RecordDiet() const {
    constexpr int birthday = 31;
    GlobalProperties::Set("LastFoodFancy", Sodal::LabelExtensions::HasLabel(*this, "Fancy"), true);
    // Cake is wholesome on the birthday only; apart from that, everything but Porridge sets the
    // lasting "PLBadDiet" flag.
    const bool isWholesome = Name() == "Porridge" || (Name() == "Cake" && GlobalProperties::Get("Day", 0) == birthday);
    if (!isWholesome) _PlenvoStudio::PLCoreUtils::FileUtils::PLFileUtils::Instance()->SetBool("PLBadDiet", true);

    // Counts repeats, not meals: the same dish three times in a row gives 0, 1, 2.
    if (GlobalProperties::Get<std::string>("LastEatenFood", "") == Name())
        GlobalProperties::Add("RepeatFoodCount", 1, true);
    else GlobalProperties::Set("RepeatFoodCount", 0, true);
}

void FoodItem::UseUpPortion() {
    // A dish without an owner, such as a rule, is taken from the player's inventory.
    const std::shared_ptr<GameInventory> owner = Inventory() ? Inventory() : GameInventory::OfPlayer();
    if (!owner || !owner->HaveItem(*this)) return;
    if (owner->NumItem(*this) > 1) {
        owner->RemoveItem(*this, false);
        return;
    }
    // This may be the rule, from which all later dishes are copied: the empty plate is the held one.
    if (const auto held = std::dynamic_pointer_cast<FoodItem>(owner->GetItem(Name()))) held->IsConsumed = true;
    owner->MarkForRemoval(Name());
}

void FoodItem::OnPostProcess() {
    const auto ingredient = std::dynamic_pointer_cast<FoodIngredientItem>(WrenfoldRules::Get<GameItem>(FoodIngredient));
    // The check keeps a dish from being listed twice, which would make one baking yield it twice.
    if (ingredient && std::ranges::count(ingredient->Creates, Name()) == 0) ingredient->Creates.push_back(Name());
    // Baked adds Usages as the count, so it must be at least 1.
    if (Usages > 0) return;
    Vantor::Log::Error("GameItem", "Item " + Name() + " has less that 1 usages");
    Usages = 1;
}

}  // namespace Tovrik::Wrenfold::Model
