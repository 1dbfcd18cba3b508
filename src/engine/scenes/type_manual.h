#pragma once

#include <string>
#include <string_view>

namespace Engine {

/// For authors: what data may say of the registered types of that full or short name, as lines for the terminal. An
/// empty name lists all types. Throws for a name that none has.
std::string ManualOf(std::string_view typeName);

}  // namespace Engine
