#include "framework/commands/properties/link_progress_to_game_property.h"

#include <algorithm>

#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"

namespace Vantor {
namespace {

constexpr float NearlyFull = 0.99f, NearlyEmpty = 0.01f;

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
    ManagedBehaviour::OnGameLoaded();
    if (_propertyName.empty() || !GlobalProperties::Contains(_propertyName))
        return GiveUp("Property", "There was no game property named: '" + _propertyName + "'");
    if (!_progressComponent) return GiveUp("Utils", "Progress component was not specified");
    _progress = dynamic_cast<IProgressController*>(_progressComponent.Get());
    if (!_progress) return GiveUp("Utils", "Specified Progress component did not implement the IProgress interface");
    GlobalProperties::Register(_propertyName, {this, &LinkProgressToGameProperty::PropertyUpdated});
}

void LinkProgressToGameProperty::GiveUp(std::string_view category, std::string_view reason) {
    Log::Error(category, reason, GameObject());
    Enabled(false);
}

void LinkProgressToGameProperty::PropertyUpdated(GameProperty& property) {
    const float amount = _invertValue ? 1 - AmountOf(property) : AmountOf(property);
    if (amount >= NearlyFull) OnMaxValue();
    else if (amount <= NearlyEmpty) OnMinValue();
    _progress->SetProgress(offset == 1 ? 0 : maxValue * std::max(amount - offset, 0.f) / (1 - offset));
}

}  // namespace Vantor
