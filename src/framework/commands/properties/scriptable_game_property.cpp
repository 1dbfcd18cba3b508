#include "framework/commands/properties/scriptable_game_property.h"

#include "framework/core/refuse.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor {
namespace {

constexpr int DeepestChange = 8;

}  // namespace

std::shared_ptr<ScriptableGameProperty> ScriptableGameProperty::Create(std::string name, std::string firesEvent,
                                                                       std::string triggeredOnEvent,
                                                                       Conditions conditions, Operators operators) {
    auto property = std::make_shared<ScriptableGameProperty>(std::move(name), true);
    property->_firesEvent = std::move(firesEvent);
    property->_triggeredOnEvent = std::move(triggeredOnEvent);
    property->_conditions = std::move(conditions);
    property->_operators = std::move(operators);
    property->PreProcess();
    return property;
}

void ScriptableGameProperty::Process() {
    GameProperty::Process();
    std::erase(_conditions, nullptr);
    for (const auto& condition : _conditions) condition->Process();
    if (_operators.size() < _conditions.size())
        Refuse("Property", "Not enough operators '{}' for conditions '{}' in property '{}'", _operators.size(),
               _conditions.size(), Name());
}

void ScriptableGameProperty::PostProcess() {
    for (const auto& condition : _conditions) {
        if (GlobalProperties::Has(condition->Name()))
            GlobalProperties::Register(condition->Name(), {this, &ScriptableGameProperty::OnChanged});
        else
            Refuse("Property", "Scriptable property's '{}' condition does not exist by the name: '{}'", Name(),
                   condition->Name());
    }
    if (IsTriggeredOnEvent())
        GameEventService::AddListener(_triggeredOnEvent,
                                      GameEventService::NamedListener(this, &ScriptableGameProperty::EventFired));
}

bool ScriptableGameProperty::ConditionsPass() const {
    bool result = true;
    for (std::size_t i = 0; i < _conditions.size(); ++i) {
        const GamePropertyCondition& condition = *_conditions[i];
        auto property = GlobalProperties::Instance().GetGameProperty(condition.Name(), false);
        if (!property) {
            Refuse("Property", "Game Property '{}' condition does not exist in game properties: {}", Name(),
                   condition.Name());
            continue;
        }
        const LogicGateOperator gate = i < _operators.size() ? _operators[i] : LogicGateOperator::And;
        result = property->Evaluate(condition);
        if (result && gate != LogicGateOperator::And) return gate == LogicGateOperator::Or;
        if (!result && gate == LogicGateOperator::And) return false;
    }
    return result;
}

void ScriptableGameProperty::OnChanged(GameProperty&) {
    const bool passes = ConditionsPass();
    if (!passes || !IsTriggeredOnEvent()) InvokeChange(passes);
}

void ScriptableGameProperty::EventFired(const std::string& eventName) {
    if (StringExtensions::EqualsInvariant(eventName, _triggeredOnEvent)) InvokeChange(ConditionsPass());
    else Refuse("Property", "Event does not match, huh");
}

void ScriptableGameProperty::InvokeChange(bool value) {
    if (_depth == DeepestChange) {
        Refuse("Property", "Scriptable property '{}' keeps changing itself through its conditions", Name());
        return;
    }
    ++_depth;
    Engine::Guard(nullptr, "a scriptable property", [&] {
        GlobalProperties::Set(Name(), value);
        if (!GlobalProperties::Contains(*this)) Set(value);
    });
    --_depth;
}

bool ScriptableGameProperty::Set(const GameProperty& other, bool force) {
    if (!CanSet(force, true) || !IsComparable(other)) return false;
    if (auto* scriptable = dynamic_cast<const ScriptableGameProperty*>(&other)) {
        _conditions = scriptable->_conditions;
        _operators = scriptable->_operators;
    }
    return GameProperty::Set(other, force);
}

}  // namespace Vantor
