/*
 * Collects how hard traits push one mood, in two stages. ApplyTrait adds one trait at a time to a
 * running sum, which the matrix reads to rank the moods; UpdateDominance then turns the sum into
 * the strength and starts again from zero. Between the two, GetStrength still tells the result of
 * the round before.
 */
#include "game/child/moods/character_evaluator.h"

#include <algorithm>

#include "framework/util/maths/math_extensions.h"
#include "game/child/moods/character_state.h"
#include "game/child/traits/scriptable_curve.h"
#include "game/child/traits/trait.h"

namespace Tovrik::Wrenfold {
namespace {

float AmountAt(float progress, const Model::TraitInfluencer& influence) {
    float amount = static_cast<float>(influence.Amount);
    // The curve scales the amount in steps of a tenth: a value of 0.57 counts as 0.5 and makes 2
    // of an amount of 4.
    if (const Model::ScriptableCurve* curve = influence.HasCurve() ? influence.Curve() : nullptr)
        amount *= MathExtensions::Truncate(std::clamp(curve->Evaluate(progress), 0.0f, 1.0f), 1);
    return std::clamp(amount, -10.0f, 10.0f);
}

}  // namespace

void CharacterEvaluator::Dominance(float dominance) { _dominance = MathExtensions::Truncate(dominance, 1); }

Engine::Ref<CharacterState> CharacterEvaluator::GetState() const {
    if (!_state) FindMode();
    return _state;
}

CharacterMode CharacterEvaluator::FindMode() const {
    _state = GameObject()->GetComponent<CharacterState>();
    return _mode = _state->StateID();
}

void CharacterEvaluator::ApplyTrait(const Model::Trait& trait) {
    const Model::TraitInfluencer* influence = trait.FindInfluence(Mode());
    if (!influence || influence->IsZero()) return;
    const float progress = trait.GetProgress();
    const bool hasRunOut = progress > GetInfluenceEnd(trait, *influence);
    const float amount = hasRunOut ? 0 : AmountAt(progress, *influence);
    _debugValues[trait.Name()] = amount;
    if (!hasRunOut) Dominance(_dominance + amount);
}

void CharacterEvaluator::UpdateDominance() {
    _strength = std::clamp(_dominance, 0.0f, 10.0f);
    _dominance = 0;
}

float CharacterEvaluator::GetInfluenceEnd(const Model::Trait& trait, const Model::TraitInfluencer& influencer) {
    // An influence of 6 in a trait of 24 ends at 0.25, and one longer than its trait ends with it,
    // at 1.
    return std::min(std::max(influencer.Duration, 0.0f), trait.Duration()) / trait.Duration();
}

void CharacterEvaluator::RemoveTraitFromDebugValues(const Model::Trait& trait) { _debugValues.erase(trait.Name()); }

}  // namespace Tovrik::Wrenfold
