#pragma once

#include <string>

#include "framework/core/managed_behaviour.h"
#include "framework/util/collections/serializable_dictionary.h"
#include "game/child/moods/character_mode.h"

namespace Tovrik::Wrenfold {

class CharacterState;
namespace Model {
class Trait;
class TraitInfluencer;
}  // namespace Model

/// Sums up how hard the traits push the mood of the state on its object.
class CharacterEvaluator : public Vantor::ManagedBehaviour {
  public:
    /// The sum so far.
    float Dominance() const { return _dominance; }
    /// Keeps one decimal.
    void Dominance(float dominance);
    /// The last whole sum, from 0 to 10.
    float GetStrength() const { return _strength; }
    Engine::Ref<CharacterState> GetState() const;
    const std::string& GetStateName() const { return GameObjectName(); }
    CharacterMode Mode() const { return _state ? _mode : FindMode(); }

    /// Adds the trait's first influence on this mood, while that lasts.
    void ApplyTrait(const Model::Trait& trait);
    /// Ends a sum and begins the next.
    void UpdateDominance();
    /// The trait's progress beyond which the influence has run out.
    static float GetInfluenceEnd(const Model::Trait& trait, const Model::TraitInfluencer& influencer);

    /// What each trait added last.
    const Vantor::StringFloatDictionary& DebugValues() const { return _debugValues; }
    void RemoveTraitFromDebugValues(const Model::Trait& trait);

  protected:
    void OnReset() override { FindMode(); }

  private:
    CharacterMode FindMode() const;

    mutable Engine::Ref<CharacterState> _state;
    mutable CharacterMode _mode = CharacterMode::Happy;
    float _strength = 0, _dominance = 0;
    Vantor::StringFloatDictionary _debugValues;
};

}  // namespace Tovrik::Wrenfold
