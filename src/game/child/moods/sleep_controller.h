#pragma once

#include "framework/core/managed_behaviour.h"

/// Shows an object for as long as the child is asleep in bed. It does not come or go in the middle of a dialogue.
class SleepController : public Vantor::ManagedBehaviour {
  public:
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_sleepParticles", &SleepController::_sleepParticles);
    }

  private:
    Engine::Ref<Engine::SceneObject> _sleepParticles;
};
