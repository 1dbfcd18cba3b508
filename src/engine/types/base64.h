#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Engine {

/// Bytes as text, in the standard alphabet and with padding.
std::string ToBase64(std::string_view bytes);
/// None for a text of any other form.
std::optional<std::string> FromBase64(std::string_view text);

}  // namespace Engine
