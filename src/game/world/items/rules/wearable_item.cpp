/*
 * Shows or hides an accessory through named parameters of the child's model, and swaps it for
 * another item when it breaks. Equip and Unequip both end in Wear, which writes the parameters and
 * the flag, while OnPreProcess reports names that the model does not know.
 */
#include "game/world/items/rules/wearable_item.h"

#include "engine/types/text.h"
#include "framework/core/log.h"
#include "game/child/puppet/puppet_app_model.h"
#include "game/child/puppet/puppet_dictionary_mapping.h"
#include "game/child/puppet/puppet_manager.h"

namespace Tovrik::Wrenfold::Model {

void WearableItem::Wear(bool isWorn) {
    // A repeated call ends here, so the sound plays only on a real change.
    if (_isEquipped == isWorn) return;
    if (PuppetAppModel* child = PuppetManager::FindModel())
        for (const std::string& name : PuppetParamNames) child->UpdateNamedParam(name, isWorn ? 1 : 0);
    // The flag changes even when there is no model to update.
    _isEquipped = isWorn;
    PlayPickupSound();
}

void WearableItem::Break() {
    // Keeps the item alive, since the exchange may drop the last other reference while this method
    // still runs.
    const auto self = shared_from_this();
    Unequip();
    ExchangeFor(_breaksInto);
}

void WearableItem::OnPreProcess() {
    if (PuppetParamNames.empty() && Name() != "Flag")
        Vantor::Log::Error("GameItem", "Wearable " + Name() + " has blank name for Live2DParamName");
    const auto& known = PuppetDictionaryMapping::PuppetParameterDictionary();
    for (const std::string& name : PuppetParamNames) {
        // An unknown name is only logged and stays in the list.
        if (known.contains(name)) continue;
        const std::string closest(Engine::ClosestName(name, known, &PuppetDictionaryMapping::Table::value_type::first));
        Vantor::Log::Error("GameItem", "Wearable " + Name() + " Live2DParamName " + name +
                                           " is not a valid parameter in Live2DDictionaryMapping, closet match is " +
                                           closest);
    }
}

}  // namespace Tovrik::Wrenfold::Model
