/*
 * Passes the stick's direction to the fishing game on each step in which it is moved.
 */
#pragma once

#include "game/world/activities/fishing/fishing_activity_controller.h"
#include "port/gamepad/activities/activity_controller.h"

/// The gamepad's stick steers the rod.
class FishingActivity : public ActivityController {
  public:
    template <class Type>
    static void Describe(Type& type) {
        ActivityController::Describe(type);
        type.Field("_fishingActivityController", &FishingActivity::_fishingActivityController);
    }

  private:
    void Step() override {
        const Engine::Vector3 rodMovement(Port::Stick());
        // Compares the squared length, which saves a root: 1e-10 stands for a length of 0.00001,
        // and anything shorter counts as rest.
        if (rodMovement.SquaredLength() >= 1e-10f) _fishingActivityController->HandleJoystickMovement(rodMovement);
    }

    Engine::Ref<FishingActivityController> _fishingActivityController;
};
