/*
 * Holds the choice in one flag, _goToHomeActive, which settles both the glow that shows and the
 * button that "Enter" presses.
 */
#pragma once

#include "port/gamepad/activities/activity_controller.h"

/// The choice at the end of work: home, or overtime.
class WorkActivity : public ActivityController {
  public:
    void ActivateActivity() override;

    template <class Type>
    static void Describe(Type& type) {
        ActivityController::Describe(type);
        type.Field("_goToHome", &WorkActivity::_goToHome)
            .Field("_goToHomeGlow", &WorkActivity::_goToHomeGlow)
            .Field("_workOvertime", &WorkActivity::_workOvertime)
            .Field("_workOvertimeGlow", &WorkActivity::_workOvertimeGlow);
    }

  private:
    void Step() override;
    void Choose(bool goingHome);

    Port::ButtonRef _goToHome, _workOvertime;
    Port::ObjectRef _goToHomeGlow, _workOvertimeGlow;
    // _firstTime makes Step skip its first run after each activation, which sets it again and
    // starts with home chosen.
    bool _goToHomeActive = false, _firstTime = true;
};
