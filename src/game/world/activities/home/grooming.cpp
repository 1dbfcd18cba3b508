/*
 * Advances the child's hair style with each combing, and raises the cleanliness properties when
 * washing. Combing finds the last style by its stored name, moves on to the next that may be worn,
 * then stores and equips that, so the property carries the turn from one call to the next. The
 * washing commands only add an increment, which is itself a property.
 */
#include "game/world/activities/home/grooming.h"

#include <algorithm>

#include "framework/rules/properties/global_properties.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/rules/hair_style_item.h"
#include "port/achievements/trackers.h"

using Vantor::GlobalProperties;

namespace Tovrik::Wrenfold {
namespace {

struct StyleWithAccessory {
    std::string_view Style, Accessory;
};
/// Checked in this order, each once.
constexpr StyleWithAccessory StylesWithAccessory[] = {{"HairVariety4", "Glasses"}, {"HairVariety5", "PaperHat"}};
constexpr int FirstDayWithoutAccessories = 329;

// From day 329 on this is false, whatever the family owns.
bool CanWear(std::string_view accessory) {
    const auto belongings = Model::GameInventory::OfPlayer();
    return belongings && belongings->HaveItem(accessory) &&
           Vantor::GameTimeService::Instance()->Day() < FirstDayWithoutAccessories;
}

}  // namespace

void ActivityComb::CombHair() {
    const auto styles = WrenfoldRules::GetAs<Model::GameItem, Model::HairStyleItem>(true);
    // Also keeps the remainders below from dividing by zero.
    if (styles.empty()) return;
    const auto lastName = GlobalProperties::Get<std::string>("LastHairStyleEquipped");
    const auto last = std::ranges::find_if(styles, [&](const auto& style) { return style->Name() == lastName; });
    // A name that is not in the list starts at the first style. With 6 styles, the last at index 5
    // gives (5 + 1) % 6 = 0, so the turn begins again.
    std::size_t next = last == styles.end() ? 0 : (last - styles.begin() + 1) % styles.size();
    for (const auto& [style, accessory] : StylesWithAccessory)
        if (styles[next]->Name() == style && !CanWear(accessory)) next = (next + 1) % styles.size();

    Model::HairStyleItem& chosen = *styles[next];
    GlobalProperties::Set("LastHairStyleEquipped", chosen.Name(), true);
    chosen.Equip();
    PLStatsHairStylistAchievement::WithInstance(&PLStatsHairStylistAchievement::SetHairStyle, chosen);
}

}  // namespace Tovrik::Wrenfold

void CleanSinkActivity::Run() {
    GlobalProperties::Add("CleanlinessFace", GlobalProperties::Get("CleaningInSinkIncrement", 0.03f));
}

void CleanTubActivity::Run() {
    for (const char* part : {"CleanlinessFace", "CleanlinessBody"})
        GlobalProperties::Add(part, GlobalProperties::Get("CleaningInTubIncrement", 0.06f));
}
