#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/rules/properties/game_property_condition.h"

namespace Vantor {

enum class LogicGateOperator { And, Or, Not };

/// A truth value that follows conditions on other global properties. With "OnEventFired" it turns true only when that
/// game event fires, and false as soon as the conditions fail.
class ScriptableGameProperty : public GameProperty {
  public:
    using Conditions = std::vector<std::shared_ptr<GamePropertyCondition>>;
    /// One for each condition; where they run out, `And`.
    using Operators = std::vector<LogicGateOperator>;

    using GameProperty::GameProperty;
    /// True to begin with.
    static std::shared_ptr<ScriptableGameProperty> Create(std::string name, std::string firesEvent,
                                                          std::string triggeredOnEvent, Conditions conditions,
                                                          Operators operators);

    bool IsTriggeredOnEvent() const { return !_triggeredOnEvent.empty(); }
    /// In order: an `Or` that holds decides for, an `And` that fails and a `Not` that holds decide against. Else the
    /// last condition decides, by whether it holds.
    bool ConditionsPass() const;

    void OnChanged(GameProperty& changed);
    void EventFired(const std::string& eventName);
    void InvokeChange(bool value);

    using GameProperty::Set;
    /// Of another scriptable property it takes the conditions too.
    bool Set(const GameProperty& other, bool force = false) override;

    void Process() override;
    /// Begins to observe.
    void PostProcess() override;

    template <class Type>
    static void Describe(Type& type) {
        using Self = ScriptableGameProperty;
        GameProperty::Describe(type);
        type.Mark(Model::DataModelAttribute{0, Model::DataModelMode::Save})
            .Field("Fires", &Self::_firesEvent)
            .Field("OnEventFired", &Self::_triggeredOnEvent)
            .Field("Conditions", &Self::_conditions)
            .Field("Operators", &Self::_operators);
    }

  private:
    std::string _firesEvent, _triggeredOnEvent;
    Conditions _conditions;
    Operators _operators;
    /// How many of its changes are being told inside each other: properties may depend on each other in a circle.
    int _depth = 0;
};

}  // namespace Vantor
