#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

#include "engine/types/type_info.h"

namespace Engine {
class JsonReader;
class JsonValue;
class JsonWriter;
template <class T>
struct ValueTraits;
}  // namespace Engine

namespace Vantor {

enum class PropertyType { Integer, Decimal, Text, Enum, Boolean };

/// What a game property can hold: a whole number, a float, a text, true or false, a member of an enumeration, or
/// nothing yet.
class PropertyValue {
  public:
    PropertyValue() = default;
    PropertyValue(std::int32_t number) : _value(number) {}
    PropertyValue(float number) : _value(number) {}
    PropertyValue(double number) : _value(static_cast<float>(number)) {}
    template <std::same_as<bool> T>
    PropertyValue(T truth) : _value(truth) {}
    PropertyValue(std::string text) : _value(std::move(text)) {}
    PropertyValue(std::string_view text) : _value(std::string(text)) {}
    PropertyValue(const char* text) : _value(std::string(text)) {}
    PropertyValue(Engine::EnumValue member) : _value(member) {}
    template <Engine::Enumeration E>
    PropertyValue(E member) : _value(Engine::EnumValue{&Engine::Described<E>(), static_cast<std::int32_t>(member)}) {}

    /// The zero of a type: 0, 0.0, false, no text, or the member with the number 0. Nothing for any other type.
    static PropertyValue ZeroOf(const Engine::TypeInfo& type);
    /// Gives a text the kind that it looks like: "5" is a whole number, "50%" the float 0.5, "true" a truth value, and
    /// whatever looks like nothing else stays a text. Nothing for a percentage without a number.
    static PropertyValue Parse(std::string_view text);

    explicit operator bool() const { return !std::holds_alternative<std::monostate>(_value); }
    bool Is(PropertyType kind) const { return _value.index() == static_cast<std::size_t>(kind) + 1; }
    /// "int", "float", "string", "bool" or an enumeration; none for nothing.
    const Engine::TypeInfo* Type() const;
    bool HasTypeOf(const PropertyValue& other) const;

    /// None when it holds something else. T is `std::int32_t`, `float`, `std::string`, `bool` or `Engine::EnumValue`.
    template <class T>
    const T* As() const {
        return std::get_if<T>(&_value);
    }
    /// What a value of that type is made from this: between numbers, from any text that reads as one, and from
    /// anything to a text.
    std::optional<PropertyValue> ConvertedTo(const Engine::TypeInfo& type) const;

    /// "3", "0.5", "True", a text as it is, the name of a member.
    std::string ToString() const;

    /// Floats are the same when their bits are, and the two zeros.
    friend bool operator==(const PropertyValue& a, const PropertyValue& b);

  private:
    friend struct Engine::ValueTraits<PropertyValue>;

    std::variant<std::monostate, std::int32_t, float, std::string, Engine::EnumValue, bool> _value;
};

}  // namespace Vantor

/// Numbers, texts and truth values as they are, members by name. A text stays one: the record's "Type" tells more.
template <>
struct Engine::ValueTraits<Vantor::PropertyValue> {
    static bool Read(JsonReader& reader, JsonValue value, Vantor::PropertyValue& to);
    static void Write(JsonWriter& writer, const Vantor::PropertyValue& from);
    /// Only nothing: a property that holds 0 says so.
    static bool IsZero(const Vantor::PropertyValue& value) { return !value; }
};
