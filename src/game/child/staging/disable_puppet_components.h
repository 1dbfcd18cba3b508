#pragma once

#include "framework/core/managed_behaviour.h"

/// Lets a scene, the credits say, switch the child off for the rest of the session.
class DisablePuppetComponents : public Vantor::ManagedBehaviour {
  public:
    void DisablePuppetRenderer();
    void DisableCharacterMoodMatrix();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Operation("DisablePuppetRenderer", &DisablePuppetComponents::DisablePuppetRenderer)
            .Operation("DisableCharacterMoodMatrix", &DisablePuppetComponents::DisableCharacterMoodMatrix);
    }
};
