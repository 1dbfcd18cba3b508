#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

/// Values in text that people and data write: the same on every device, blanks around them allowed.
namespace Engine {

/// "True" or "false" in any letter case.
std::optional<bool> ParseBool(std::string_view text);
/// An optional sign and digits.
std::optional<std::int32_t> ParseInteger(std::string_view text);
/// "-1,000.5e3", "Infinity", "-Infinity" or "NaN". What is too large becomes infinite.
std::optional<double> ParseReal(std::string_view text);

}  // namespace Engine
