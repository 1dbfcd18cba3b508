#pragma once

#include <memory>

#include "framework/rules/properties/game_property_condition.h"
#include "game/child/hope/hope_rule.h"

namespace Vantor {

/// And must hold. Or decides, if it holds. Not must not hold, and needs a condition after it that does.
enum class LogicGateOperator { And, Or, Not };

}  // namespace Vantor

/// Something that costs the child hope once it has lasted a whole day. Rules are not saved, so it keeps its counts in
/// global properties below "Crisis/".
class CrisisCondition : public Tovrik::Wrenfold::HopeRule {
  public:
    using Conditions = std::vector<std::shared_ptr<Vantor::GamePropertyCondition>>;

    static std::shared_ptr<CrisisCondition> Create(std::string name, bool repeatDayCalculation, int value,
                                                   Conditions conditions,
                                                   std::vector<Vantor::LogicGateOperator> operators, Lines enterMacros,
                                                   Lines exitMacros);

    /// The hope that it costs: 1 for each time that it began, and its value while it lasts.
    int GetValue() const;
    bool ConditionsPass() const;
    /// Begins it, or counts one more day.
    void Enter();
    void Exit();

    /// Its conditions failed at some time today.
    bool IsRuledOut() const;
    void IsRuledOut(bool isRuledOut);

    template <class Type>
    static void Describe(Type& type) {
        HopeRule::Describe(type);
        type.Field("TimesEntered", &CrisisCondition::_timesEntered)
            .Field("_repeatDayCalculation", &CrisisCondition::_repeatDayCalculation)
            .Field("_value", &CrisisCondition::_value)
            .Field("Conditions", &CrisisCondition::_conditions)
            .Field("Operators", &CrisisCondition::_operators);
    }

  protected:
    void OnPreProcess() override { OnProcess(); }
    void OnProcess() override;
    void OnPostProcess() override;

  private:
    std::string Stored(std::string_view what) const { return "Crisis/" + Name() + "/" + std::string(what); }
    void Count(int timesEntered, int repeatDays);

    int _timesEntered = 0, _repeatDays = 0, _value = 0;
    /// The value counts for each day that it has lasted.
    bool _repeatDayCalculation = false;
    Conditions _conditions;
    /// One for each condition; And for those without.
    std::vector<Vantor::LogicGateOperator> _operators;
};
