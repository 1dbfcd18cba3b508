/*
 * Ties an amount of lost hope to macros. HopeService compares its sum with the amount kept here
 * and calls Enter or Exit.
 */
#pragma once

#include <memory>

#include "game/child/hope/hope_rule.h"

namespace Tovrik::Wrenfold {

/// Holds while the child has lost at least so much hope.
class HopeTreshold : public HopeRule {
  public:
    static std::shared_ptr<HopeTreshold> Create(std::string name, int hopeValue, Lines enterMacros, Lines exitMacros) {
        auto threshold = std::make_shared<HopeTreshold>();
        threshold->Name(std::move(name));
        threshold->_hopeLostThresholdValue = hopeValue;
        threshold->_enterMacros = std::move(enterMacros);
        threshold->_exitMacros = std::move(exitMacros);
        return threshold;
    }

    int HopeLostThresholdValue() const { return _hopeLostThresholdValue; }
    // Called at each sum, though only a change of state runs macros. With a value of 5, the sums
    // 4, 6, 7, 3 run the enter macros at 6 and the exit macros at 3.
    void Enter() { HasEntered(true); }
    void Exit() { HasEntered(false); }

    template <class Type>
    static void Describe(Type& type) {
        HopeRule::Describe(type);
        type.Field("HopeLostTreshold", &HopeTreshold::_hopeLostThresholdValue);
    }

  protected:
    // Takes up the stored state, so that a threshold already crossed does not run its enter macros
    // again at the next sum.
    void OnPostProcess() override { Resume("Hope"); }

  private:
    int _hopeLostThresholdValue = 0;
};

}  // namespace Tovrik::Wrenfold
