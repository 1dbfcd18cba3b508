/*
 * Puts a hairstyle on the child's puppet and tells whether it is the current one. The item keeps
 * no worn state; the puppet's own look decides.
 */
#include "game/world/items/rules/hair_style_item.h"

#include "framework/rules/properties/global_properties.h"
#include "game/child/puppet/puppet_app_model_proxy.h"
#include "game/child/puppet/puppet_manager.h"
#include "port/achievements/pl_stats_manager_base.h"

namespace Tovrik::Wrenfold::Model {

void HairStyleItem::Equip() {
    Vantor::GlobalProperties::Set("LastHairStyleEquipped", Name(), true);
    // Without a puppet the change is skipped, though the property above is already written.
    if (const auto child = PuppetManager::FindProxy()) child->ChangeHairstyle(Hairstyle);
    if (Name() == "HairVariety5")
        _PlenvoStudio::PLCoreUtils::Achievements::PLStatsManagerBase::Instance()->SetStat(Port::Achievement::Fancy, 1);
}

bool HairStyleItem::IsEquipped() const {
    const auto child = PuppetManager::FindProxy();
    return child && child->CurrentHairStyle() == Hairstyle;
}

}  // namespace Tovrik::Wrenfold::Model
