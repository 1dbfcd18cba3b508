/*
 * Decides whether a property's value passes a comparison, and builds the conditions that ask for
 * one. The `Evaluate` overloads differ in how the other side arrives: as a condition, a typed
 * value or a written text. Each first brings that side to the property's own type and then hands
 * both to `Compare`, which relies on this and looks inside the values without a further check.
 * What does not fit is refused with a report and counts as not passed. Conditions come from
 * constructors, from texts through `Parse`, or from scene data through `CreateConditional`.
 */
#include "framework/rules/properties/game_property_condition.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <stdexcept>

#include "engine/types/number_text.h"
#include "engine/types/text.h"
#include "engine/types/type_builder.h"
#include "framework/core/refuse.h"
#include "framework/rules/properties/global_properties.h"

namespace Vantor {
namespace {

using Engine::EnumValue;
using Engine::TypeInfo;

/// By the numbers of the operators.
constexpr std::array<std::string_view, 7> OperatorTexts = {"", "==", "!=", "<", "<=", ">", ">="};

/// Empty for none, and for a number in a rule file that no operator has.
std::string_view TextOf(ConditionalOperator op) {
    // A negative number turns into a huge index here, so the one comparison with the size catches
    // numbers below the range as well as above it.
    const auto index = static_cast<std::size_t>(op);
    return index < OperatorTexts.size() ? OperatorTexts[index] : "";
}

// The search starts behind the entry of `None`, so an empty text is not found as an operator but
// ends as `None` like an unknown one. The position is the operator's number: "<=" stands at 4,
// which is `LessThanOrEqual`. Entries of the table and members of the enumeration must therefore
// keep the same order.
ConditionalOperator OperatorOf(std::string_view text) {
    auto found = std::find(OperatorTexts.begin() + 1, OperatorTexts.end(), text);
    return found == OperatorTexts.end() ? ConditionalOperator::None
                                        : static_cast<ConditionalOperator>(found - OperatorTexts.begin());
}

// For names such as "Equal", not for signs such as "==", which `OperatorOf` reads. It throws
// instead of giving `None`, because a constructor has no other way to refuse.
ConditionalOperator OperatorNamed(std::string_view name) {
    if (const auto op = Engine::ParseEnum<ConditionalOperator>(name)) return *op;
    throw std::invalid_argument(fmt::format("'{}' is no operator", name));
}

// `None`, and a number that no operator has, pass for nothing. Floats are compared exactly, with
// no tolerance.
template <class T>
bool Holds(const T& a, ConditionalOperator op, const T& b) {
    switch (op) {
        case ConditionalOperator::Equal:
            return a == b;
        case ConditionalOperator::Unequal:
            return a != b;
        case ConditionalOperator::LessThan:
            return a < b;
        case ConditionalOperator::LessThanOrEqual:
            return a <= b;
        case ConditionalOperator::MoreThan:
            return a > b;
        case ConditionalOperator::MoreThanOrEqual:
            return a >= b;
        case ConditionalOperator::None:
            break;
    }
    return false;
}

// Counts UTF-8 characters, not bytes: the bytes that continue a character have the form 10xxxxxx
// and are left out. "é" is the bytes C3 A9, of which only C3 counts, so its length is 1.
std::ptrdiff_t CharactersIn(std::string_view text) {
    return std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; });
}

/// Of two values of one type. `name` is what a report calls the operator.
bool Compare(const PropertyValue& a, ConditionalOperator op, std::string_view name, const PropertyValue& b) {
    // `None` counts as an order too, but the check of its text below refuses it whatever the type.
    bool isOrder = op != ConditionalOperator::Equal && op != ConditionalOperator::Unequal;
    bool hasNoOrder = a.Is(PropertyType::Boolean) || a.Is(PropertyType::Enum);
    // Has to come before any comparison: the last line of this function reads every operator but
    // `Equal` as `Unequal`, which holds only because the others have been refused or handled by
    // then.
    if (TextOf(op).empty() || (isOrder && hasNoOrder)) return Refuse("Property", "Not a valid condition: {}", name);

    // `b` is dereferenced on the strength of the type of `a` alone, so a caller that passes two
    // different types would dereference null.
    if (const auto* number = a.As<std::int32_t>()) return Holds(*number, op, *b.As<std::int32_t>());
    if (const auto* number = a.As<float>()) return Holds(*number, op, *b.As<float>());
    // Texts are the larger the longer they are.
    if (const auto* text = a.As<std::string>(); text && isOrder)
        return Holds(CharactersIn(*text), op, CharactersIn(*b.As<std::string>()));
    // Left are truth values, enumerations, and texts asked for equality, which compares their
    // content and not their length. For `Unequal` the right side is false, so "ab" != "cd" gives
    // false == false and passes, while "ab" > "cd" was refused above by length, 2 against 2.
    return (a == b) == (op == ConditionalOperator::Equal);
}

/// Unlike rule data, a comparison takes a text only for what it says: "3.0" is no whole number.
PropertyValue ReadLike(const PropertyValue& example, std::string_view text) {
    // Turns a failed parse into an absent value, which the caller tests for. An absent example
    // gives an absent value as well, so a property that is not set up ends in the caller's
    // refusal.
    auto valueOf = [](const auto& parsed) { return parsed ? PropertyValue(*parsed) : PropertyValue(); };
    if (example.Is(PropertyType::Integer)) return valueOf(Engine::ParseInteger(text));
    if (example.Is(PropertyType::Decimal)) return valueOf(Engine::ParseReal(text));
    if (example.Is(PropertyType::Boolean)) return valueOf(Engine::ParseBool(text));
    if (example.Is(PropertyType::Enum)) return valueOf(PropertyValue(text).ConvertedTo(*example.Type()));
    return example ? text : PropertyValue();
}

}  // namespace

// The names must match exactly before the values are looked at, so a condition cannot be tried on
// some other property. A null condition is reported and does not pass.
bool GameProperty::Evaluate(const GamePropertyCondition* condition) const {
    if (!condition) return Refuse("Property", "Unable to evaluate null object condition with property {}", _name);
    if (condition->Name() != _name)
        return Refuse("Property", "Condition was for a different property '{}' target was: '{}", _name,
                      condition->Name());

    const PropertyValue& wanted = condition->Value();
    // Types are compared by the address of their description. The check for null matters, as two
    // sides that are both not set up would otherwise count as equal in type.
    if (_type && _type == condition->Type())
        return Compare(_value, condition->Operator(), Engine::NameOf(condition->Operator()), wanted);
    // A condition may hold the member of an enumeration as a text, for instance when its
    // enumeration was unknown where it was made. The overload for typed values converts it to the
    // property's enumeration before comparing.
    if (_value.Is(PropertyType::Enum) && wanted.Is(PropertyType::Text))
        return Evaluate(condition->Operator(), *wanted.As<std::string>() == "" ? PropertyValue(0) : wanted);
    return Refuse("Property", "Property '{}'s type: {} did not match the condition type: {}'", _name,
                  _type ? _type->Name() : "", condition->ToString());
}

bool GameProperty::Evaluate(ConditionalOperator op, const PropertyValue& other) const {
    return EvaluateValue(op, Engine::NameOf(op), other);
}

// An operator that is not known becomes `None` and is refused in `Compare`. The written text
// travels along so that the report can show it.
bool GameProperty::EvaluateWritten(std::string_view op, const PropertyValue& other) const {
    op = Engine::Trimmed(op);
    return EvaluateValue(OperatorOf(op), op, other);
}

// Only enumerations convert the other side, from a name or a number of a member. All other types
// must match exactly: an integer property compared with 3.0f is refused, not rounded.
bool GameProperty::EvaluateValue(ConditionalOperator op, std::string_view opName, const PropertyValue& other) const {
    if (!_value.Is(PropertyType::Enum)) {
        if (_type && other.HasTypeOf(_value)) return Compare(_value, op, opName, other);
        return Refuse("Property", "Property is not type: {}", other ? other.Type()->Name() : "");
    }
    if (std::optional<PropertyValue> member = other.ConvertedTo(*_type)) return Compare(_value, op, opName, *member);
    return Refuse("Property", "Error parsing value: '{}' to enum of type {}", other.ToString(), _type->Name());
}

// The type of the property decides how the text is read: "3" is a number for an integer property
// and a text of one character for a text property. The operator is looked up as it stands.
bool GameProperty::Evaluate(std::string_view op, std::string_view value) const {
    PropertyValue other = ReadLike(_value, value);
    if (other) return Compare(_value, OperatorOf(op), op, other);
    if (_value.Is(PropertyType::Enum))
        return Refuse("Property", "Error parsing value: '{}' to enum of type {}", value, _type->Name());
    return Refuse("Property", "Error parsing value: '{}'", value);
}

// With the operator `None` the condition passes for no value, and evaluating it is reported.
GamePropertyCondition::GamePropertyCondition(std::string name, PropertyValue value)
    : GamePropertyCondition(std::move(name), ConditionalOperator::None, std::move(value)) {}

GamePropertyCondition::GamePropertyCondition(std::string name, ConditionalOperator op, PropertyValue value)
    : GameProperty(std::move(name), std::move(value), PropertyAccess::Read), _operator(op) {}

// The delegated constructor has already set `Read`, so a different access leads to the report only
// and the condition is still usable.
GamePropertyCondition::GamePropertyCondition(std::string name, ConditionalOperator op, PropertyValue value,
                                             PropertyAccess access)
    : GamePropertyCondition(std::move(name), op, std::move(value)) {
    if (access != PropertyAccess::Read)
        Refuse("Property",
               "Condition property access has been set to 'Read'. Conditions are immutable, and are not allowed to be "
               "changed at runtime");
}

GamePropertyCondition::GamePropertyCondition(const GameProperty& property, std::string_view operatorName)
    : GamePropertyCondition(property, OperatorNamed(operatorName)) {}

// Takes the access of the property along, where the constructors from a name settle on `Read`. The
// value is the one at this moment; later changes of the property do not reach the condition.
GamePropertyCondition::GamePropertyCondition(const GameProperty& property, ConditionalOperator op)
    : GameProperty(property.Name(), property.Value(), property.Access()), _operator(op) {}

// Checks the operator, then the property, then the value, and stops at the first that fails. The
// name is moved only on success, so the last report can still print it.
std::shared_ptr<GamePropertyCondition> GamePropertyCondition::Parse(std::string name, std::string_view op,
                                                                    std::string_view value) {
    const TypeInfo& operators = Engine::Described<ConditionalOperator>();
    std::optional<std::int32_t> number = operators.FindEnumerator(op);
    if (!number) {
        Refuse("Property",
               "Failed to parse value operator '{0}' does not exist: {0}. Valid values are: None, Equal, Unequal, "
               "LessThan, LessThanOrEqual, MoreThan, MoreThanOrEqual",
               op);
        return nullptr;
    }
    if (!GlobalProperties::Contains(name)) return nullptr;
    PropertyValue parsed = PropertyValue::Parse(value);
    if (parsed)
        return std::make_shared<GamePropertyCondition>(std::move(name), static_cast<ConditionalOperator>(*number),
                                                       std::move(parsed));
    Refuse("Property", "Failed to parse percentage value '{}' for a condition on '{}'", value, name);
    return nullptr;
}

// When the base refuses, the operator stays as it was. The cast is to a reference and throws
// `std::bad_cast` for a property that is no condition.
bool GamePropertyCondition::Set(const GameProperty& other, bool force) {
    if (!GameProperty::Set(other, force)) return false;
    _operator = dynamic_cast<const GamePropertyCondition&>(other)._operator;
    return true;
}

// Uses `TextOf` directly, so that printing a condition without an operator raises no report.
std::string GamePropertyCondition::ToString() const {
    return fmt::format("Name: {}, Condition: {}, Value: {}", Name(), TextOf(_operator), Value().ToString());
}

std::string_view GamePropertyCondition::OperatorToConditionalString(ConditionalOperator op) {
    if (TextOf(op).empty()) Refuse("Property", "Not a valid ConditionalOperator: {}", Engine::NameOf(op));
    return TextOf(op);
}

namespace {

// Signals each failure by `std::invalid_argument`, which `ValueOf` catches and reports with the
// name of the condition. A missing member name stands for the number 0.
PropertyValue MemberOf(const GamePropertyConditionalValue& value) {
    const TypeInfo* type = Engine::Types().FindByFullName(value.EnumType);
    if (!type || !type->IsEnumeration()) throw std::invalid_argument("There is no such enumeration");
    if (value.StringVar.empty()) return EnumValue{type, 0};
    std::optional<PropertyValue> member = PropertyValue(value.StringVar).ConvertedTo(*type);
    if (!member) throw std::invalid_argument("It has no member '" + value.StringVar + "'");
    return *member;
}

// The type picks which field counts; the others are ignored. An unknown type throws
// `std::logic_error` outside the try block and so reaches the caller, whereas a bad enumeration is
// reported and replaced by a text, so that a condition is built all the same.
PropertyValue ValueOf(const std::string& name, const GamePropertyConditionalValue& value) {
    switch (value.Type) {
        case PropertyType::Integer:
            return value.IntVar;
        case PropertyType::Decimal:
            return value.FloatVar;
        case PropertyType::Text:
            return value.StringVar;
        case PropertyType::Boolean:
            return value.BoolVar;
        case PropertyType::Enum:
            break;
        default:
            throw std::logic_error("Property type is not implemented for conditional: " +
                                   std::to_string(static_cast<int>(value.Type)));
    }
    try {
        return MemberOf(value);
    } catch (const std::invalid_argument& error) {
        Log::ErrorOnce("Property", name + "PropertySerializedTypeError",
                       fmt::format("The game property condition for '{}''s serialized enum type '{}' encountered the "
                                   "exception: {}",
                                   name, value.EnumType, error.what()));
        return "";
    }
}

}  // namespace

std::shared_ptr<GamePropertyCondition> GamePropertyConditionalValue::CreateConditional(
    const std::string& name, ConditionalOperator op, const GamePropertyConditionalValue& value) {
    return std::make_shared<GamePropertyCondition>(name, op, ValueOf(name, value));
}

}  // namespace Vantor
