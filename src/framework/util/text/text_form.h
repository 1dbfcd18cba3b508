#pragma once

#include <any>
#include <string>
#include <string_view>
#include <typeinfo>
#include <variant>

#include "engine/core/runtime.h"
#include "framework/util/collections/element.h"

namespace Vantor {

namespace TextForms {
std::string Of(bool value);
std::string Of(double value);
std::string Of(float value);
std::string Of(const std::any& value);
}  // namespace TextForms

/// How a value is written for people who look for a fault: numbers in digits, an enumeration by its member's name,
/// nothing for none, and an object by its type's full name unless it has a `ToString`.
template <class T>
std::string TextForm(const T& value) {
    if constexpr (std::is_convertible_v<const T&, std::string_view>) {
        return std::string(std::string_view(value));
    } else if constexpr (std::is_integral_v<T> && !std::is_same_v<T, bool>) {
        return std::to_string(value);
    } else if constexpr (std::is_enum_v<T>) {
        return Engine::NameOf(value);
    } else if constexpr (requires { value.valueless_by_exception(); }) {
        return std::visit([](const auto& held) { return TextForm(held); }, value);
    } else if constexpr (std::is_arithmetic_v<T> || std::is_same_v<T, std::any>) {
        return TextForms::Of(value);
    } else if constexpr (PointerLike<T>) {
        return value ? TextForm(*value) : std::string();
    } else if constexpr (std::is_same_v<T, Engine::TypeInfo>) {
        return value.Name();
    } else if constexpr (requires { value.ToString(); }) {
        return value.ToString();
    } else {
        return Engine::Runtime::Current().Types.Of(typeid(value)).Name();
    }
}

}  // namespace Vantor
