/*
 * Declares a bedtime prompt without a Step of its own: its two buttons are switched by activation
 * and by two operations.
 */
#pragma once

#include "port/gamepad/activities/activity_controller.h"

class ActivityRestrictionsHandler;

/// Shows which of the two steps of bedtime is next: the bed, then the lamp.
class Sleep : public ActivityController {
  public:
    void ActivateActivity() override;
    // Moves the prompt on from bed to lamp; while the bed's restriction refuses, both buttons stay
    // as they were.
    void CheckLamp();
    // Ends the prompt, provided the lamp's restriction can run.
    void CheckSleep();

    template <class Type>
    static void Describe(Type& type) {
        ActivityController::Describe(type);
        type.Field("_bedActivityRestriction", &Sleep::_bedActivityRestriction)
            .Field("_lampActivityRestriction", &Sleep::_lampActivityRestriction)
            .Field("_bedButton", &Sleep::_bedButton)
            .Field("_lampButton", &Sleep::_lampButton)
            .Operation("CheckLamp", &Sleep::CheckLamp)
            .Operation("CheckSleep", &Sleep::CheckSleep);
    }

  private:
    Engine::Ref<ActivityRestrictionsHandler> _bedActivityRestriction, _lampActivityRestriction;
    Port::ObjectRef _bedButton, _lampButton;
};
