/*
 * Decides whether the conditions of a crisis hold, and counts how often it began and how many days
 * it has lasted. HopeService calls Enter and Exit, which write the counts through to global
 * properties, and OnPostProcess takes them up again from there. GetValue turns the counts into a
 * cost.
 */
#include "game/child/hope/crisis_condition.h"

#include "framework/core/refuse.h"
#include "framework/rules/properties/global_properties.h"

std::shared_ptr<CrisisCondition> CrisisCondition::Create(std::string name, bool repeatDayCalculation, int value,
                                                         Conditions conditions,
                                                         std::vector<Vantor::LogicGateOperator> operators,
                                                         Lines enterMacros, Lines exitMacros) {
    auto crisis = std::make_shared<CrisisCondition>();
    crisis->Name(std::move(name));
    crisis->_repeatDayCalculation = repeatDayCalculation;
    crisis->_value = value;
    crisis->_conditions = std::move(conditions);
    crisis->_operators = std::move(operators);
    crisis->_enterMacros = std::move(enterMacros);
    crisis->_exitMacros = std::move(exitMacros);
    crisis->PreProcess();
    return crisis;
}

int CrisisCondition::GetValue() const {
    // With a value of 2, two entries and a third day running, this is 2 + 2 * 3 = 8 if days are
    // repeated and 2 + 2 = 4 if not. After an exit only the 2 for the entries remains.
    return _timesEntered + (HasEntered() ? _value * (_repeatDayCalculation ? _repeatDays : 1) : 0);
}

// Goes from left to right and stops at the first condition that decides. For A with Or and B with
// And, a true A returns true without a look at B; a false A leaves the decision to B.
bool CrisisCondition::ConditionsPass() const {
    using enum Vantor::LogicGateOperator;
    // Stands when there are no conditions, or none whose property exists.
    bool result = true;
    for (std::size_t i = 0; i < _conditions.size(); ++i) {
        const std::string& property = _conditions[i]->Name();
        if (!Vantor::GlobalProperties::Has(property)) {
            Vantor::Refuse("Property", "Game Property '{}' condition does not exist in game properties: {}", Name(),
                           property);
            continue;
        }
        const auto gate = i < _operators.size() ? _operators[i] : And;
        result = Vantor::GlobalProperties::Evaluate(property, _conditions[i].get());
        if (result && gate != And) return gate == Or;
        if (!result && gate == And) return false;
    }
    // Nothing decided early, so the last condition evaluated counts: a final Or that does not hold
    // gives false.
    return result;
}

void CrisisCondition::Enter() {
    // Must come before HasEntered(true), or a new entry would not be counted. The first call gives
    // 1 entry and 1 day, the next one 1 entry and 2 days.
    Count(_timesEntered + (HasEntered() ? 0 : 1), _repeatDays + 1);
    HasEntered(true);
}

void CrisisCondition::Exit() {
    if (!HasEntered()) return;
    // The entries stay, so a crisis that is over goes on costing 1 for each. The days are cleared
    // before the exit macros run.
    Count(_timesEntered, 0);
    HasEntered(false);
}

void CrisisCondition::Count(int timesEntered, int repeatDays) {
    Vantor::GlobalProperties::Set(Stored("TimesEntered"), _timesEntered = timesEntered, true);
    Vantor::GlobalProperties::Set(Stored("RepeatDays"), _repeatDays = repeatDays, true);
}

bool CrisisCondition::IsRuledOut() const { return Vantor::GlobalProperties::Get(Stored("IsRuledOut"), false); }

void CrisisCondition::IsRuledOut(bool isRuledOut) {
    Vantor::GlobalProperties::Set(Stored("IsRuledOut"), isRuledOut, true);
}

void CrisisCondition::OnProcess() {
    // Null conditions must go first, since the loops here, in OnPostProcess and in ConditionsPass
    // dereference each one.
    std::erase(_conditions, nullptr);
    for (const auto& condition : _conditions) condition->Process();
}

void CrisisCondition::OnPostProcess() {
    Resume("Crisis");
    _timesEntered = Vantor::GlobalProperties::Get(Stored("TimesEntered"), _timesEntered);
    _repeatDays = Vantor::GlobalProperties::Get(Stored("RepeatDays"), _repeatDays);
    for (const auto& condition : _conditions)
        if (!Vantor::GlobalProperties::Has(condition->Name()))
            Vantor::Refuse("Property", "Scriptable property's '{}' condition does not exist by the name: '{}'", Name(),
                           condition->Name());
}
