#include "game/child/properties/display_property.h"

#include <fmt/core.h>

#include "engine/types/number_text.h"
#include "engine/ui/label.h"
#include "framework/rules/properties/global_properties.h"

namespace Tovrik::Wrenfold {
namespace {

std::string WithDigits(int value, std::ptrdiff_t digits) {
    return fmt::format("{:0{}}", value, std::clamp<std::ptrdiff_t>(digits, 1, 99) + (value < 0));
}

/// "-12,345"
std::string InThousands(std::string digits) {
    for (auto at = std::ssize(digits) - 3; at > (digits.front() == '-'); at -= 3) digits.insert(at, ",");
    return digits;
}

std::string Formatted(int value, std::string format) {
    if (format.starts_with('D') || format.starts_with('d'))
        if (const auto digits = Engine::ParseInteger(format.substr(1))) return WithDigits(value, *digits);
    const std::size_t first = format.find_first_of("0#");
    if (first == std::string::npos) return WithDigits(value, 1);
    // A comma counts only between places.
    const std::size_t last = format.find_last_of("0#", format.find_first_not_of("0#,", first));
    const std::string places = format.substr(first, last + 1 - first);
    const std::string digits = WithDigits(value, std::ranges::count(places, '0'));
    return format.replace(first, places.size(), std::ranges::count(places, ',') ? InThousands(digits) : digits);
}

}  // namespace

void DisplayProperty::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    Vantor::GlobalProperties::Register(_buttonStatePropertyName, {this, &DisplayProperty::Show});
    Show();
}

void DisplayProperty::Show() {
    if (!_textField) return;
    const auto property = Vantor::GlobalProperties::Instance()[_buttonStatePropertyName];
    if (!property || !property->Get(_value))
        Warn("Property", "Caught exception when trying to get value for " + _buttonStatePropertyName);
    _textField->Text(Formatted(_value, _displayFormat));
}

}  // namespace Tovrik::Wrenfold
