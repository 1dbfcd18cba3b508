/*
 * Changes the child's outfit and keeps the worn copy, the puppet and two global properties in
 * step. "LastClothingEquipped" names the outfit to take off at the next change, and
 * "ShowRippedClothing" tells whether the worn one is torn. A torn outfit stays on until Unequip
 * exchanges it for what it breaks into.
 */
#include "game/world/items/rules/clothing_item.h"

#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/puppet/puppet_app_model_proxy.h"
#include "game/child/puppet/puppet_manager.h"
#include "game/day/activities/activity_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"

namespace Tovrik::Wrenfold::Model {
namespace {

// Finds the outfit by its stored name among the player's belongings, since the rule of that name
// is not the worn copy. An empty name, or an outfit the player no longer holds, leaves nothing to
// do.
void TakeOffLastOutfit() {
    const auto name = Vantor::GlobalProperties::Get<std::string>("LastClothingEquipped", "");
    if (name.empty()) return;
    if (!WrenfoldRules::Contains<GameItem>(name))
        return Vantor::Log::Error("Trying to unequip clothing but " + name + " is not a GameItem");
    const auto belongings = GameInventory::OfPlayer();
    const std::shared_ptr<GameItem> held = belongings ? belongings->GetItem(name) : nullptr;
    if (const auto outfit = std::dynamic_pointer_cast<ClothingItem>(held)) outfit->Unequip();
    else if (held) Vantor::Log::Error("GameItem " + name + " is not ClothingItem. Unable to unequip");
}

}  // namespace

void ClothingItem::Equip() {
    if (_isEquipped) return;
    const auto self = shared_from_this();
    // Must come before "LastClothingEquipped" is overwritten below, which is where the old name is
    // read from.
    TakeOffLastOutfit();
    if (const auto child = PuppetManager::FindProxy()) child->ChangeClothes(ClothingType);
    Vantor::GlobalProperties::Set("LastClothingEquipped", Name(), true);
    Vantor::GlobalProperties::Set("ShowRippedClothing", IsBroken);
    Vantor::ActivityService::Instance()->FoundAndRunMacros(OnEquipMacros);
    _isEquipped = true;
    if (IsBroken) Vantor::ActivityService::Instance()->FoundAndRunMacros(OnBrokenMacros);
    PlayPickupSound();
}

void ClothingItem::Unequip() {
    if (!_isEquipped) return;
    // The exchange below removes this from its inventory while _breaksInto is still in use, so a
    // reference is held until the end.
    const auto self = shared_from_this();
    Vantor::ActivityService::Instance()->FoundAndRunMacros(OnUnequipMacros);
    _isEquipped = false;
    if (!IsBroken) return;
    PlayPickupSound();
    ExchangeFor(_breaksInto);
}

void ClothingItem::MarkAsEquipped() {
    _isEquipped = true;
    // Either source is enough: a copy already torn stays torn even when the property is false.
    IsBroken |= Vantor::GlobalProperties::Get("ShowRippedClothing", false);
}

void ClothingItem::Break() {
    const auto self = shared_from_this();
    IsBroken = true;
    Vantor::ActivityService::Instance()->FoundAndRunMacros(OnBrokenMacros);
    Vantor::GlobalProperties::Set("ShowRippedClothing", true);
}

}  // namespace Tovrik::Wrenfold::Model
