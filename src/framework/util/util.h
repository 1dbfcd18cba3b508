#pragma once

#include <string_view>

#include "engine/types/type_info.h"

/// Members of enumerations by their exact names; numbers are no names.
namespace Vantor::Util {

/// The member with the number 0 where there is none of that name.
template <Engine::Enumeration T>
bool TryParseEnum(std::string_view str, T& value) {
    auto number = Engine::Described<T>().FindEnumerator(str);
    value = static_cast<T>(number.value_or(0));
    return number.has_value();
}
/// For a type that is known only while the game runs. Without a member of that name the value is the lowest one, and
/// for what is no enumeration it has no type.
inline bool TryParseEnum(std::string_view str, const Engine::TypeInfo& type, Engine::EnumValue& value) {
    value = {};
    if (type.Enumerators().empty()) return false;
    auto number = type.FindEnumerator(str);
    value = {&type, number.value_or(type.Enumerators().front().Number)};
    return number.has_value();
}

}  // namespace Vantor::Util
