#pragma once

#include "port/core/first_created.h"

/// Whether the game is played by gamepad. In this edition it never is.
class ControllerSelector : public Port::FirstCreated<ControllerSelector> {
  public:
    /// False also where no scene holds a selector.
    static bool InUse() { return instance() && instance()->useController; }

    bool useController = false;

    void EngineCreated() override {
        FirstCreated::EngineCreated();
        useController = false;
        KeepInstanceAcrossLoads();
    }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("useController", &ControllerSelector::useController);
    }
};
