#pragma once

#include "framework/core/managed_behaviour.h"

/// Starts the talk of a small game, if the period has time to spare.
class PlayWithChildActivity : public Vantor::ManagedBehaviour {
  public:
    void Run();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Operation("Run", &PlayWithChildActivity::Run);
    }
};
