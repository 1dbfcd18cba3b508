#pragma once

#include <optional>
#include <span>
#include <string>

#include "framework/rules/properties/property_value.h"

namespace Tovrik::Wrenfold::Macro {

enum class Change { Add, Subtract, Set };

/// What the "set" of a script does to a property.
struct Assignment {
    Change What;
    std::string Name;
    Vantor::PropertyValue Value;
};

/// Of the words behind the keyword; none without an operator.
std::optional<Assignment> ReadAssignment(std::span<const std::string> words);

}  // namespace Tovrik::Wrenfold::Macro
