#pragma once

#include "engine/ui/interface.h"
#include "port/core/first_created.h"

/// Whether the game is played by gamepad. In this edition it never is.
class ControllerSelector : public Port::FirstCreated<ControllerSelector> {
  public:
    /// False also where no scene holds a selector.
    static bool InUse() { return instance() && instance()->useController(); }

    bool useController() const { return _useController; }
    /// The controllers of the screens then have the gamepad for themselves.
    void useController(bool use) {
        _useController = use;
        Engine::Interface::Current().Selection.FollowsGamepad = !InUse();
    }

    void EngineCreated() override {
        FirstCreated::EngineCreated();
        useController(false);
        KeepInstanceAcrossLoads();
    }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("useController", &ControllerSelector::_useController)
            .template Operation<void(bool)>("useController", &ControllerSelector::useController);
    }

  private:
    bool _useController = false;
};
