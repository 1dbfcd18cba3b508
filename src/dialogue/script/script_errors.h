#pragma once

#include <fmt/core.h>

#include <string>
#include <string_view>

namespace Vantor {

/// Logs an error. Inside a step of a dialogue it ends with the file, the node and the line that is being run.
void LogScriptError(std::string_view category, std::string message);

/// For all that a script can call; gives false: `return ScriptError("Macro", "No item named '{}'", name);`
template <class... Arguments>
bool ScriptError(std::string_view category, fmt::format_string<Arguments...> format, Arguments&&... arguments) {
    LogScriptError(category, fmt::format(format, std::forward<Arguments>(arguments)...));
    return false;
}

}  // namespace Vantor
