#pragma once

#include <string>
#include <string_view>

#include "framework/rules/properties/game_property.h"

namespace Vantor {

class ICondition {
  public:
    virtual ~ICondition() = default;
};

class IGamePropertyCondition : public virtual IGameProperty, public virtual ICondition {
  public:
    virtual ConditionalOperator Operator() const = 0;
};

/// Asks whether the property of its name, compared with its value, passes.
class GamePropertyCondition : public GameProperty, public virtual IGamePropertyCondition {
  public:
    /// Empty: for records that are read.
    GamePropertyCondition() = default;
    explicit GamePropertyCondition(std::string name, PropertyValue value = {});
    GamePropertyCondition(std::string name, ConditionalOperator op, PropertyValue value);
    /// Any access but `Read` is reported, and not taken.
    GamePropertyCondition(std::string name, ConditionalOperator op, PropertyValue value, PropertyAccess access);
    /// With the property's own value.
    GamePropertyCondition(const GameProperty& property, ConditionalOperator op);
    /// Throws for a text that is neither the name nor the number of an operator.
    GamePropertyCondition(const GameProperty& property, std::string_view operatorName);

    /// From texts: `op` is the name of an operator, "Equal", and the value gets the type that it looks like. None when
    /// there is no such operator or global property.
    static std::shared_ptr<GamePropertyCondition> Parse(std::string name, std::string_view op, std::string_view value);

    ConditionalOperator Operator() const override { return _operator; }

    using GameProperty::Set;
    /// Takes over the operator too: `other` must be a condition.
    bool Set(const GameProperty& other, bool force = false) override;

    std::string ToString() const override;
    /// "==" and so on; empty, and reported, for none.
    static std::string_view OperatorToConditionalString(ConditionalOperator op);

    template <class Type>
    static void Describe(Type& type) {
        GameProperty::Describe(type);
        type.Field("Operator", &GamePropertyCondition::_operator);
    }

  private:
    ConditionalOperator _operator = ConditionalOperator::None;
};

/// The value that a scene gives a component to compare a property with.
struct GamePropertyConditionalValue {
    PropertyType Type = PropertyType::Integer;
    int IntVar = 0;
    float FloatVar = 0;
    /// Also the member's name for an enumeration.
    std::string StringVar;
    bool BoolVar = false;
    /// By its full name.
    std::string EnumType;

    static std::shared_ptr<GamePropertyCondition> CreateConditional(const std::string& name, ConditionalOperator op,
                                                                    const GamePropertyConditionalValue& value);

    template <class Builder>
    static void Describe(Builder& type) {
        using Self = GamePropertyConditionalValue;
        type.Field("Type", &Self::Type)
            .Field("IntVar", &Self::IntVar)
            .Field("FloatVar", &Self::FloatVar)
            .Field("StringVar", &Self::StringVar)
            .Field("BoolVar", &Self::BoolVar)
            .Field("EnumType", &Self::EnumType);
    }
};

}  // namespace Vantor
