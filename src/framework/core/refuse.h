#pragma once

#include <fmt/core.h>

#include "framework/core/log.h"

namespace Vantor {

/// Reports an error and gives false: `return Refuse("Events", "No game event of name: '{}'", name);`
template <class... Arguments>
bool Refuse(std::string_view category, fmt::format_string<Arguments...> format, Arguments&&... arguments) {
    Log::Error(category, fmt::format(format, std::forward<Arguments>(arguments)...));
    return false;
}

}  // namespace Vantor
