#include "framework/rules/properties/property_value.h"

#include <bit>
#include <cmath>

#include "engine/types/json_reader.h"
#include "engine/types/json_writer.h"
#include "engine/types/number_text.h"
#include "engine/types/value_traits.h"
#include "framework/util/text/text_form.h"

namespace Vantor {

using Engine::Described;
using Engine::EnumValue;
using Engine::TypeInfo;

PropertyValue PropertyValue::ZeroOf(const TypeInfo& type) {
    if (&type == &Described<std::int32_t>()) return 0;
    if (&type == &Described<float>()) return 0.0f;
    if (&type == &Described<std::string>()) return "";
    if (&type == &Described<bool>()) return false;
    if (type.IsEnumeration()) return EnumValue{&type, 0};
    return {};
}

PropertyValue PropertyValue::Parse(std::string_view text) {
    if (std::optional<bool> truth = Engine::ParseBool(text)) return *truth;
    if (std::optional<std::int32_t> number = Engine::ParseInteger(text)) return *number;
    if (std::optional<double> number = Engine::ParseReal(text)) return *number;
    if (!text.ends_with('%')) return text;
    std::optional<double> percent = Engine::ParseReal(text.substr(0, text.size() - 1));
    return percent ? PropertyValue(static_cast<float>(*percent) * 0.01f) : PropertyValue();
}

const TypeInfo* PropertyValue::Type() const {
    if (Is(PropertyType::Integer)) return &Described<std::int32_t>();
    if (Is(PropertyType::Decimal)) return &Described<float>();
    if (Is(PropertyType::Text)) return &Described<std::string>();
    if (Is(PropertyType::Boolean)) return &Described<bool>();
    const EnumValue* member = As<EnumValue>();
    return member ? member->Type : nullptr;
}

bool PropertyValue::HasTypeOf(const PropertyValue& other) const {
    if (_value.index() != other._value.index()) return false;
    const EnumValue* member = As<EnumValue>();
    return !member || member->Type == other.As<EnumValue>()->Type;
}

std::optional<PropertyValue> PropertyValue::ConvertedTo(const TypeInfo& type) const {
    if (Type() == &type) return *this;
    PropertyValue zero = ZeroOf(type);
    if (zero.Is(PropertyType::Text)) return ToString();
    if (zero.Is(PropertyType::Enum)) {
        std::optional<std::int32_t> number = type.ParseEnumerator(ToString());
        return number ? std::optional<PropertyValue>(EnumValue{&type, *number}) : std::nullopt;
    }
    if (const std::string* text = As<std::string>()) {
        PropertyValue parsed = Parse(*text);
        return parsed && !parsed.Is(PropertyType::Text) ? parsed.ConvertedTo(type) : std::nullopt;
    }
    if (const std::int32_t* number = As<std::int32_t>(); number && zero.Is(PropertyType::Decimal))
        return static_cast<float>(*number);
    // Up to where the next float is no whole number's neighbour any more.
    if (const float* number = As<float>(); number && zero.Is(PropertyType::Integer) && std::abs(*number) < 0x1p31f)
        return static_cast<std::int32_t>(std::nearbyint(*number));
    return std::nullopt;
}

std::string PropertyValue::ToString() const {
    if (const EnumValue* member = As<EnumValue>()) return member->Type->EnumeratorName(member->Number);
    return std::visit(
        [](const auto& value) -> std::string {
            if constexpr (requires { TextForm(value).empty(); }) return TextForm(value);
            else return {};
        },
        _value);
}

bool operator==(const PropertyValue& a, const PropertyValue& b) {
    const float *first = a.As<float>(), *second = b.As<float>();
    if (!first || !second) return a._value == b._value;
    return std::bit_cast<std::uint32_t>(*first) == std::bit_cast<std::uint32_t>(*second) ||
           (*first == 0 && *second == 0);
}

}  // namespace Vantor

namespace Engine {

using Vantor::PropertyValue;

bool ValueTraits<PropertyValue>::Read(JsonReader& reader, JsonValue value, PropertyValue& to) {
    auto read = [&]<class T>(T fresh) {
        if (!ValueTraits<T>::Read(reader, value, fresh)) return false;
        to = PropertyValue(std::move(fresh));
        return true;
    };
    if (value.IsBool()) return read(false);
    if (value.IsInteger()) return read(std::int32_t());
    if (value.IsNumber()) return read(0.0f);
    if (value.IsText()) return read(std::string());
    return reader.Expect("a number, a text, true or false", value);
}

void ValueTraits<PropertyValue>::Write(JsonWriter& writer, const PropertyValue& from) {
    if (const auto* number = from.As<std::int32_t>()) return writer.Write(static_cast<std::int64_t>(*number));
    if (const auto* number = from.As<float>()) return writer.Write(*number);
    if (const auto* truth = from.As<bool>()) return writer.Write(*truth);
    if (!from) return writer.Null();
    writer.Write(std::string_view(from.ToString()));
}

}  // namespace Engine
