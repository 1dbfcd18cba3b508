#include "framework/commands/properties/link_progress_to_game_property.h"

#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"

namespace Vantor {
namespace {

float AmountOf(const GameProperty& property) {
    const PropertyValue& value = property.Value();
    if (const auto* number = value.As<float>()) return *number;
    if (const auto* number = value.As<std::int32_t>()) return *number < 1 ? 0 : 1;
    if (const auto* truth = value.As<bool>()) return *truth ? 1 : 0;
    Log::Error(fmt::format("Unsupported type {} of property {} for LinkProgressToGameProperty",
                           property.Type() ? property.Type()->Name() : "", property.Name()));
    return 0;
}

}  // namespace

void LinkProgressToGameProperty::OnGameLoaded() {
    AbstractProgressLink::OnGameLoaded();
    if (_propertyName.empty() || !GlobalProperties::Contains(_propertyName))
        return GiveUp("Property", "There was no game property named: '" + _propertyName + "'");
    if (FindDisplay()) GlobalProperties::Register(_propertyName, {this, &LinkProgressToGameProperty::PropertyUpdated});
}

void LinkProgressToGameProperty::PropertyUpdated(GameProperty& property) { Show(AmountOf(property)); }

}  // namespace Vantor
