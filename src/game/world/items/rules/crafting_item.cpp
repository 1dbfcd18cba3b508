/*
 * Carries a craft from its first step to the item it creates. IncrementProgress moves Progress on
 * and, at the last step, FinishCrafting uses the craft up, picks what was made and adds it to the
 * destination inventory. Progress doubles as the index into the pictures, so the length of
 * ProgressImageResources also sets the number of steps: four pictures make three steps.
 */
#include "game/world/items/rules/crafting_item.h"

#include <fmt/format.h>

#include <algorithm>

#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/util/collections/collection_random.h"
#include "framework/util/text/string_extensions.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"
#include "port/achievements/pl_stats_manager_base.h"
#include "port/core/pl_file_utils.h"

namespace Tovrik::Wrenfold::Model {

using Vantor::GlobalProperties;
using Vantor::Log;

// The start has its own picture in Resource or its alternate; later steps use the list. With four
// pictures, Progress 3 shows the last one, and anything beyond the list falls back to Resource.
const std::string& CraftingItem::GetResource() const {
    const bool isAlternate = !AlternateResource.empty() && IsGirlChosen();
    if (Progress == 0) return isAlternate ? AlternateResource : Resource;
    const auto& pictures = isAlternate ? AlternateProgressImageResources : ProgressImageResources;
    return Progress < std::ssize(pictures) ? pictures[Progress] : Resource;
}

const std::string& CraftingItem::GetResourceImageAt(int index) const {
    // Without pictures GetTotalSteps is -1, so each index ends up here and Resource is given
    // instead of reading an empty list.
    if (index < 0 || index > GetTotalSteps()) {
        Log::Error(fmt::format("Invalid index {} at CraftingItem {}", index, Name()));
        return ProgressImageResources.empty() ? Resource : ProgressImageResources.front();
    }
    const bool isAlternate = index < std::ssize(AlternateProgressImageResources) && IsGirlChosen();
    return (isAlternate ? AlternateProgressImageResources : ProgressImageResources)[index];
}

// The lower bound is applied last, so that a craft without pictures, whose total is -1, still gets
// 0. std::clamp would be undefined with such bounds.
void CraftingItem::SetProgress(int step) { Progress = std::max(0, std::min(step, GetTotalSteps())); }

void CraftingItem::IncrementProgress() {
    // FinishCrafting may remove this from its inventory and reads Name and Creates afterwards, so
    // a reference is held here.
    const auto self = shared_from_this();
    const std::shared_ptr<GameInventory> owner = Inventory();
    SetProgress(Progress + 1);
    if (!IsFinished()) {
        if (owner) owner->OnInventoryChanged();
        return;
    }
    if (!_destinationInventory.empty()) return FinishCrafting(_destinationInventory);
    FinishCrafting(owner ? owner->Name() : std::string(GameInventory::Player));
}

void CraftingItem::FinishCrafting(const std::string& inventoryName) {
    // Looked up before anything is used up: with an invalid name the craft stays where it is.
    const auto destination = WrenfoldRules::Get<GameInventory>(inventoryName);
    if (!destination)
        return Log::Error("Inventory name " + inventoryName + " is invalid, unable to finish crafting item " + Name());
    CountAsCrafted();
    // A craft that stands in a room is the rule itself, and must be new for the next time.
    if (const auto owner = Inventory()) owner->RemoveItem(*this, true);
    else Progress = 0;

    // A single name is taken as it stands. When the draw leaves nothing, no item is added and
    // "LastCraftedItem" becomes empty.
    const std::string made = CreatesMultipleItems() ? DrawCreation(*destination) : Creates;
    if (!made.empty()) destination->AddItem(made, 1, false);
    GlobalProperties::Set("LastCraftedIngredient", Name(), true);
    GlobalProperties::Set("LastCraftedItem", made, true);
}

void CraftingItem::CountAsCrafted() const {
    const auto store = _PlenvoStudio::PLCoreUtils::FileUtils::PLFileUtils::Instance();
    // The key holds the whole Creates text, so a craft with several possible results counts once
    // for the list and not once for each result.
    const std::string key = "PLCreateObject_" + Creates;
    if (!store->GetString(key).empty()) return;
    store->SetString(key, Creates);
    store->Save();
    CountTowards(Port::Achievement::Crafty);
}

std::string CraftingItem::DrawCreation(const GameInventory& destination) const {
    std::vector<std::string> choices = Vantor::StringExtensions::SplitSafe(Creates, ",");
    // Drops unknown names and items the destination already has. From "A,B,C" with B in the
    // destination, the draw is between A and C.
    std::erase_if(choices, [&](const std::string& choice) {
        if (WrenfoldRules::Get<GameItem>(choice)) return destination.HaveItem(choice);
        Log::Error("GameItem",
                   "Was unable to get valid GameItem by name " + choice + ", provided from crafting list of " + Name());
        return true;
    });
    if (choices.empty())
        Log::Error("GameItem", "Nothing left to craft for  " + Name() + ", all entries from (" + Creates +
                                   ") should exist in inventory or be invalid items");
    return CollectionExtension::Random(choices);
}

// A negative Progress would pass the upper check in GetResource and index before the start of the
// list.
void CraftingItem::OnInitialise() { Progress = std::max(Progress, 0); }

// Only reports; nothing is corrected. The two lists must be equally long because the same Progress
// indexes either of them.
void CraftingItem::OnProcess() {
    const std::size_t alternates = AlternateProgressImageResources.size();
    if (!AlternateResource.empty() && alternates == 0)
        Log::Error("CraftingItem " + Name() +
                   " has alternate resource, must fill out AlternateProgressImageResources as well");
    if (alternates != 0 && alternates != ProgressImageResources.size())
        Log::Error("CraftingItem " + Name() +
                   " doesn't have equal count of AlternateProgressImageResources as ProgressImageResources. Needs to "
                   "be either 0 (if no alternate) or equal amount");
}

}  // namespace Tovrik::Wrenfold::Model
