/*
 * Keeps a named value whose type is fixed at setup, and guards each later change to it. The
 * constructor and Initialise both end in SetupInternal, which takes the type from the value; until
 * then the type is null and the property counts as not set. Set and Add check access first, then
 * go through UpdateInternal, which checks the type, stores the value and tells the listeners.
 * Toggle and the Set that copies another property store the value themselves, but raise the same
 * change.
 */
#include "framework/rules/properties/game_property.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>
#include <stdexcept>

#include "engine/types/number_text.h"
#include "engine/types/text.h"
#include "engine/types/type_builder.h"
#include "framework/core/refuse.h"
#include "framework/rules/properties/game_property_condition.h"
#include "framework/util/text/string_extensions.h"
#include "framework/util/types/type_alias.h"

namespace Vantor {
namespace {

using Engine::EnumValue;
using Engine::TypeInfo;

std::string_view NameOf(const TypeInfo* type) { return type ? std::string_view(type->Name()) : "none"; }

/// By its alias. A save may hold an older one, which was the enumeration's own name.
const TypeInfo* FindType(std::string_view name) {
    // An alias wins over a short name, and a short name counts only if it belongs to an
    // enumeration.
    const TypeInfo* type = nullptr;
    if (TypeAlias::TryGetType(name, type)) return type;
    type = Engine::Types().FindByShortName(name);
    return type && type->IsEnumeration() ? type : nullptr;
}

constexpr std::string_view ReadOnly = "Property '{}' could not be set because it was read-only";

}  // namespace

// An empty value becomes empty text, because SetupInternal needs a value with a type. Unlike
// Initialise, this does not parse text: "5" stays text.
GameProperty::GameProperty(std::string name, PropertyValue value, PropertyAccess access) : _access(access) {
    SetupInternal(std::move(name), value ? std::move(value) : "", {});
}

// A type name that is not found is only a warning, and the type is then inferred from the value.
// If no value results, the method returns before SetupInternal, so the property keeps the state it
// had.
void GameProperty::Initialise(std::string name, PropertyValue value, std::string_view propertyType,
                              std::string_view niceName) {
    const TypeInfo* type = propertyType.empty() ? nullptr : FindType(propertyType);
    if (!propertyType.empty() && !type)
        Log::Warn(
            Log::LogVerbosity::INFO, "Property",
            fmt::format("{} could not find the type alias: {}. Using the inferred type instead", name,
                        Engine::WithClosest(propertyType, Engine::ClosestName(propertyType, TypeAlias::GetAll()))));
    value = type ? Converted(value, *type) : Inferred(value);
    if (!value) {
        Refuse("Property", "{} failed to initialise property since the value was not validated. See earlier log",
               _name);
        return;
    }
    SetupInternal(std::move(name), std::move(value), niceName);
}

// Falls back to a usable value instead of failing: the type's zero, or for an enumeration its
// first listed member. With members numbered 3 and 5, text that names neither gives 3.
PropertyValue GameProperty::Converted(const PropertyValue& value, const TypeInfo& type) const {
    if (!value) return PropertyValue::ZeroOf(type);
    if (std::optional<PropertyValue> converted = value.ConvertedTo(type)) return std::move(*converted);
    PropertyValue zero = PropertyValue::ZeroOf(type);
    if (!type.IsEnumeration()) {
        Refuse("Property", "{} value and the alias types were different: {} vs {}", _name, value.Type()->ShortName(),
               type.ShortName());
        return zero;
    }
    Refuse("Property", "{} failed to parse its value to the enum type. Defaulting to first value {}", _name,
           type.Name());
    return type.Enumerators().empty() ? zero : EnumValue{&type, type.Enumerators().front().Number};
}

// Only text is parsed; a value that already has another type is kept. Text that cannot be parsed
// gives an empty value, which makes Initialise stop.
PropertyValue GameProperty::Inferred(const PropertyValue& value) const {
    if (!value) return "";
    const std::string* text = value.As<std::string>();
    if (!text) return value;
    PropertyValue parsed = PropertyValue::Parse(*text);
    if (!parsed) {
        Refuse("Property", "Failed to parse percentage value");
        Refuse("Property", "{} failed to parse non-null string value, unexpected", _name);
    }
    return parsed;
}

// The value must not be empty, since its type is dereferenced below. Listeners are dropped before
// the name is checked, so they are gone even when an empty name is refused; the monitors stay.
void GameProperty::SetupInternal(std::string name, PropertyValue value, std::string_view niceName) {
    _onValueChanged = {};
    if (name.empty()) {
        Refuse("Property", "First time creation of property failed, since the name was specified as null");
        return;
    }
    // Must come before the name is moved, because the nice name may be copied from it.
    _niceName = niceName.empty() ? name : niceName;
    _name = std::move(name);
    _value = std::move(value);
    _type = _value.Type();
    // A missing alias is only reported; the property is set up by now and stays usable.
    if (!TypeAlias::TryGetAlias(*_type, _typeAliasName))
        Refuse("Property", "{} did not find alias for type: {}", _name, _type->Name());
}

bool GameProperty::IsSet(bool willError) const {
    if (!_type && willError) Refuse("Property", "{} did not have a value, the property was not setup/processed", _name);
    return _type;
}

// Both properties must be set and have the very same type; nothing is converted, so a whole number
// and a percentage do not compare.
bool GameProperty::IsComparable(const IGameProperty& other) const {
    if (!_type) Refuse("Property", "This game property has not been set, cannot compare with that object");
    else if (!other.Type())
        Refuse("Property", "The other game property has not been set, cannot compare with this object");
    else if (_type != other.Type())
        Refuse("Property", "Type-mismatch - these two properties have different value types: {} vs {}", _type->Name(),
               other.Type()->Name());
    else return true;
    return false;
}

// Reads the value as a member of the given enumeration, either directly or by matching text
// against the member names. On failure `number` is left untouched.
bool GameProperty::GetMember(const TypeInfo& type, std::int32_t& number) const {
    if (const EnumValue* member = _value.As<EnumValue>(); _type == &type) {
        number = member->Number;
        return true;
    }
    const std::string* text = _type ? _value.As<std::string>() : nullptr;
    if (!text) return ReportUnreadable(type);

    // Member names hold no spaces, so "Very High" can match a member VeryHigh.
    std::string wanted = StringExtensions::RemoveWhitespace(*text);
    for (const Engine::Enumerator& member : type.Enumerators()) {
        if (!StringExtensions::EqualsInvariant(member.Name, wanted)) continue;
        number = member.Number;
        return true;
    }
    std::string names;
    for (const Engine::Enumerator& member : type.Enumerators())
        names.append(names.empty() ? "" : ", ").append(member.Name);
    Refuse("Property", "{}'s value '{}' is not a type of enum '{}'. Valid types are: {}", _name, *text, type.Name(),
           names);
    return false;
}

// Returns false in both cases, so that GetMember can return the call directly.
bool GameProperty::ReportUnreadable(const TypeInfo& type) const {
    if (!_type) Log::Warn("Property", "Failed to get property value, since it was not set yet");
    else
        Refuse("Property",
               "Failed to get property '{}', since output type '{}' was not assignable from the property: {}", _name,
               type.Name(), ToString());
    return false;
}

// Only Read access blocks a change, and `force` overrides it.
bool GameProperty::CanSet(bool force, bool willError) const {
    bool canSet = _access != PropertyAccess::Read || force;
    if (!canSet && willError) Refuse("Property", ReadOnly, _name);
    return canSet;
}

// The type was fixed at setup, so a value of another type is refused, not converted. Set converts
// enumeration members before it gets here.
bool GameProperty::CanSetValue(const PropertyValue& value) const {
    if (!_type) {
        Refuse("Property", "Could not update property, since is was not setup.{}", ToString());
        return false;
    }
    if (value.HasTypeOf(_value)) return true;
    Refuse("Property", "Type mismatched, tried to set property with a value of : '{}' but the property was: {}",
           NameOf(value.Type()), ToString());
    return false;
}

bool GameProperty::UpdateInternal(PropertyValue value) {
    if (!CanSetValue(value)) return false;
    // Setting the same value succeeds without telling the listeners.
    if (value == _value) return true;
    _value = std::move(value);
    // Comes after the value is stored, so listeners that read the property see the new one.
    RaiseValueChanged();
    if (Log::IsVerbosityLevelMet(Log::LogVerbosity::INFO))
        Log::InfoRelease(Log::LogVerbosity::INFO, "Property",
                         fmt::format("Setting property {} to value \"{}\"", _name, _value.ToString()));
    return true;
}

// For an enumeration, a value such as text is first turned into a member, and one that matches
// none throws. A member of a different enumeration skips that step and is refused by the type
// check in UpdateInternal. Access is checked first, so a read-only property returns false and does
// not throw.
bool GameProperty::Set(const PropertyValue& value, bool force) {
    if (!CanSet(force, true)) return false;
    if (!_type || !_type->IsEnumeration() || value.Is(PropertyType::Enum)) return UpdateInternal(value);
    std::optional<PropertyValue> member = value.ConvertedTo(*_type);
    if (!member)
        throw std::invalid_argument(fmt::format("'{}' is no member of {}, which the property '{}' needs",
                                                value.ToString(), _type->Name(), _name));
    return UpdateInternal(*member);
}

bool GameProperty::Set(const GameProperty& other, bool force) {
    if (!CanSet(force, true) || !IsComparable(other)) return false;
    // Compared before the assignment, which would make both sides equal. The nice name is copied
    // even when the value is the same, but that alone raises no change.
    bool isChanged = !(_value == other._value);
    _value = other._value;
    _niceName = other._niceName;
    if (isChanged) RaiseValueChanged();
    return true;
}

bool GameProperty::Add(const GameProperty& other) { return IsComparable(other) && Add(other._value); }

// Whole numbers are added, percentages are added and kept within 0 and 1, and text is appended.
// For example, 0.75 plus 0.5 gives 1. CanSetValue has ensured that both values have one type, so
// the dereferenced As results below are not null.
bool GameProperty::Add(const PropertyValue& value, bool force) {
    if (!CanSet(force, true) || !CanSetValue(value)) return false;
    if (const auto* number = _value.As<std::int32_t>()) {
        // Signed overflow is undefined in C++, so the sum is made unsigned and wraps: 2147483647
        // plus 1 gives -2147483648.
        auto sum = static_cast<std::uint32_t>(*number) + static_cast<std::uint32_t>(*value.As<std::int32_t>());
        return UpdateInternal(static_cast<std::int32_t>(sum));
    }
    if (const auto* number = _value.As<float>())
        return UpdateInternal(std::clamp(*number + *value.As<float>(), 0.0f, 1.0f));
    if (const auto* text = _value.As<std::string>()) return UpdateInternal(*text + *value.As<std::string>());
    return true;
}

bool GameProperty::Toggle(bool force) {
    if (!_type) {
        Log::Warn("Property", "Game property was not setup");
        return false;
    }
    if (!CanSet(force, true)) return false;
    // A flipped truth value always differs from the old one, so the equality check of
    // UpdateInternal is not needed.
    if (const bool* truth = _value.As<bool>()) _value = !*truth;
    RaiseValueChanged();
    return true;
}

bool GameProperty::Link(const PropertyLink& weakReference) {
    // The lock keeps the target alive while it is written. Only the weak reference is stored, so a
    // link does not prolong the target's life.
    const std::shared_ptr<PropertyValue> target = weakReference.lock();
    if (!target)
        return Refuse("Property",
                      "Can't link the reference to the property value of '{}', since the weak reference was null",
                      _name);
    *target = _value;
    _linkedRefs.push_back(weakReference);
    return true;
}

// The name is "Default" plus the type's short name with its first letter raised: "score" gives
// "DefaultScore". A type without a zero value gives null, which callers must check.
std::shared_ptr<GameProperty> GameProperty::DefaultOf(const TypeInfo& type) {
    const std::string_view name = type.ShortName();
    if (PropertyValue zero = PropertyValue::ZeroOf(type))
        return std::make_shared<GameProperty>(
            fmt::format("Default{}{}", StringExtensions::ToUpper(name.substr(0, 1)), name.substr(1)), std::move(zero));
    Refuse("Property", "Cannot serialise nullable class/references types as GameProperties, got type: '{}'",
           type.Name());
    return nullptr;
}

bool GameProperty::RaiseValueChanged() {
    // Kept in a variable so that both groups run: with the monitors inside the && and first, their
    // failure would skip the listeners. The setters here ignore the result, so a failing handler
    // does not undo a change.
    bool monitored = _monitors.Try(*this);
    return _onValueChanged.Try(*this) && monitored;
}

// Only tests whether the text would parse to the property's type; the parsed value is not stored.
bool GameProperty::ParseValueToPresetType(std::string_view text) const {
    if (!IsSet(true)) {
        Refuse("Property", "Type was not already preset");
        return false;
    }
    PropertyValue parsed = PropertyValue::Parse(text);
    if (!parsed) {
        Refuse("Property", "Failed to parse percentage value");
        return false;
    }
    if (parsed.HasTypeOf(_value)) return true;
    Refuse("Property", "{} of type {} did not match the type of the parsed value: {} value was: {}", _name,
           _type->Name(), parsed.Type()->Name(), parsed.ToString());
    return false;
}

// Refusals also print properties that were never set up, so a null type must give empty text here.
std::string GameProperty::ToString() const {
    return fmt::format("Name: {}, Value: {}, Type {}", _name, _value.ToString(), _type ? _type->Name() : "");
}

}  // namespace Vantor
