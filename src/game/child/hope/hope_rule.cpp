/*
 * Switches a rule on or off, mirrors that in a global property and runs the matching macros.
 */
#include "game/child/hope/hope_rule.h"

#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/activity_service.h"

namespace Tovrik::Wrenfold {

void HopeRule::HasEntered(bool hasEntered) {
    if (_hasEntered == hasEntered) return;
    _hasEntered = hasEntered;
    // Set before the macros run, so that they find the new state.
    Vantor::GlobalProperties::Set(IsActiveAndEnabledPropertyName(), hasEntered, true);
    Vantor::ActivityService::Instance()->FoundAndRunMacros(hasEntered ? _enterMacros : _exitMacros);
}

void HopeRule::Resume(std::string_view heading) {
    const std::string property = IsActiveAndEnabledPropertyName();
    // Writes the field directly and not through HasEntered, so that taking up a saved state does
    // not run the enter macros again.
    if (Vantor::GlobalProperties::Has(property)) _hasEntered = Vantor::GlobalProperties::Get<bool>(property);
    else Vantor::GlobalProperties::Set(property, std::string(heading) + "/" + property, _hasEntered, true);
}

}  // namespace Tovrik::Wrenfold
