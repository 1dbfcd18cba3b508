/*
 * Writes the kinds of value that the TextForm template hands on from the header: truth values,
 * floating-point numbers and std::any.
 */
#include "framework/util/text/text_form.h"

#include <fmt/format.h>

namespace Vantor::TextForms {

std::string Of(bool value) { return value ? "True" : "False"; }
std::string Of(double value) { return fmt::format("{}", value); }
std::string Of(float value) { return fmt::format("{}", value); }

std::string Of(const std::any& value) {
    if (!value.has_value()) return {};
    std::string text;
    const auto take = [&]<class T>(const T* held) { return held && (text = TextForm(*held), true); };
    // The fold stops at the first type that the any holds exactly; nothing is converted.
    const auto isOneOf = [&]<class... T>() { return (take(std::any_cast<T>(&value)) || ...); };
    if (isOneOf.operator()<std::string, std::string_view, const char*, bool, int, unsigned, std::int64_t, std::size_t,
                           float, double>())
        return text;
    // Anything else is told by its type's name, not its content.
    return Engine::Types().Of(value.type()).Name();
}

}  // namespace Vantor::TextForms
