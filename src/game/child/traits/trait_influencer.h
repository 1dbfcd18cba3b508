#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "game/child/moods/character_mode.h"

namespace Tovrik::Wrenfold::Model {

class ScriptableCurve;

/// What a trait adds to one mood, and for how long.
class TraitInfluencer {
  public:
    static constexpr std::string_view CurveFolder = "Curves/";

    TraitInfluencer() = default;
    TraitInfluencer(CharacterMode state, int amount, float duration, std::string curveName = {});

    CharacterMode State = CharacterMode::Happy;
    /// In days from the trait's start.
    float Duration = 0;
    /// Counts from -10 to 10.
    int Amount = 0;
    std::string CurveName;

    bool IsZero() const { return Amount == 0 || Duration == 0; }
    bool HasCurve() const { return !CurveName.empty(); }
    /// None without a name, or when it is missing.
    const ScriptableCurve* Curve() const;
    /// One that is missing is reported.
    static std::shared_ptr<ScriptableCurve> LoadCurveByName(const std::string& name);
    void PostProcess() { _curve = LoadCurveByName(CurveName); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("State", &TraitInfluencer::State)
            .Field("Duration", &TraitInfluencer::Duration)
            .Field("Amount", &TraitInfluencer::Amount)
            .Field("Curve", &TraitInfluencer::CurveName);
    }

  private:
    mutable std::shared_ptr<ScriptableCurve> _curve;
    mutable bool _hasSoughtCurve = false;
};

}  // namespace Tovrik::Wrenfold::Model
