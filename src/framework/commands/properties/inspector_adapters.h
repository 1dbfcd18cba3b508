#pragma once

#include <string>

#include "framework/rules/properties/game_property.h"
#include "framework/rules/records/rule_attribute.h"

// For authors' tools.

namespace Vantor {

/// The field names a game property, perhaps one whose value has that `Type`.
struct GamePropertyAttribute : RuleAttribute {
    GamePropertyAttribute() = default;
    explicit GamePropertyAttribute(const Engine::TypeInfo& type) : RuleAttribute(type, false) {}
};
struct GlobalPropertyAttribute : GamePropertyAttribute {
    using GamePropertyAttribute::GamePropertyAttribute;
};
struct InternalPropertyAttribute : GamePropertyAttribute {
    using GamePropertyAttribute::GamePropertyAttribute;
};

/// A value for a global property, with a field for each kind that it could be.
class AbstractGamePropertyInspectorAdapter {
  public:
    const std::string& Name() const { return _name; }
    Vantor::PropertyType PropertyType() const { return _type; }
    /// For an enumeration that of the global property; none without one.
    const Engine::TypeInfo* Type() const;
    /// For an enumeration the member's name.
    PropertyValue Value() const;
    void Clear() { *this = {}; }
    void Reset() { Clear(); }

    template <class Builder>
    static void Describe(Builder& type) {
        using Self = AbstractGamePropertyInspectorAdapter;
        type.Field("_name", &Self::_name)
            .Field("_type", &Self::_type)
            .Field("_floatValue", &Self::_floatValue)
            .Field("_stringValue", &Self::_stringValue)
            .Field("_boolValue", &Self::_boolValue)
            .Field("_intValue", &Self::_intValue)
            .Field("_enumStringValue", &Self::_enumStringValue);
    }

  private:
    std::string _name;
    Vantor::PropertyType _type = Vantor::PropertyType::Integer;
    float _floatValue = 0;
    std::string _stringValue;
    bool _boolValue = false;
    int _intValue = 0;
    std::string _enumStringValue;
};

class GamePropertyInspectorAdapter : public AbstractGamePropertyInspectorAdapter {};

class GamePropertyConditionInspectorAdapter : public AbstractGamePropertyInspectorAdapter {
  public:
    ConditionalOperator Operator() const { return _operator; }

    template <class Builder>
    static void Describe(Builder& type) {
        AbstractGamePropertyInspectorAdapter::Describe(type);
        type.Field("_operator", &GamePropertyConditionInspectorAdapter::_operator);
    }

  private:
    ConditionalOperator _operator = ConditionalOperator::None;
};

}  // namespace Vantor
