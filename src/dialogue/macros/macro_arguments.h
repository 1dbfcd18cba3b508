#pragma once

#include <stdexcept>
#include <string>

#include "dialogue/macros/macro.h"
#include "dialogue/script/script_errors.h"

/// What the macros share in reading their lines.
namespace Tovrik::Wrenfold::Macro {

using Vantor::ScriptError;

/// The category of errors that have none of their own.
inline constexpr std::string_view Plain = "GAME";

/// Throws for a line that is too short.
inline const std::string& Argument(const Tokens& tokens, std::size_t index) {
    if (index >= tokens.size()) throw std::invalid_argument("The line needs more words");
    return tokens[index];
}
inline std::string ArgumentOr(const Tokens& tokens, std::size_t index, std::string_view otherwise) {
    return index < tokens.size() ? tokens[index] : std::string(otherwise);
}
/// The first argument in lower case: "item" in "add Item Apple".
inline std::string SubKeyword(const Tokens& tokens) { return Vantor::StringExtensions::ToLower(Argument(tokens, 1)); }

}  // namespace Tovrik::Wrenfold::Macro
