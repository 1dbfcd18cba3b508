#pragma once

#include "engine/core/component.h"

namespace Tovrik::Wrenfold {

class CharacterMoodMatrix;
namespace Model {
class Trait;
}

/// Hears of each trait that the child gains.
class TraitListener : public Engine::Component {
  public:
    virtual void OnTraitAdded(Model::Trait& trait) = 0;

    void EngineFirstFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_moodMatrix", &TraitListener::_moodMatrix);
    }

  private:
    Engine::Ref<CharacterMoodMatrix> _moodMatrix;
};

/// Tells the scene of traits that push the child's happiness.
class HappyTraitListener : public TraitListener {
  public:
    void OnTraitAdded(Model::Trait& trait) override;

    Engine::CallbackList<void()> PreHappyTraitAdded, OnHappyTraitAdded;

    template <class Type>
    static void Describe(Type& type) {
        TraitListener::Describe(type);
        type.Field("PreHappyTraitAdded", &HappyTraitListener::PreHappyTraitAdded)
            .Field("OnHappyTraitAdded", &HappyTraitListener::OnHappyTraitAdded);
    }
};

}  // namespace Tovrik::Wrenfold
