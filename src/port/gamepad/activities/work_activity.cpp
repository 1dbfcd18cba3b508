#include "port/gamepad/activities/work_activity.h"

#include "port/gamepad/controller_selector.h"

void WorkActivity::ActivateActivity() {
    ActivityController::ActivateActivity();
    if (ControllerSelector::InUse()) Port::Show(_goToHomeGlow, true);
    _goToHomeActive = _firstTime = true;
}

void WorkActivity::Step() {
    // The press that led here is no choice yet.
    if (std::exchange(_firstTime, false)) return;
    const Port::ButtonRef chosen = _goToHomeActive ? _goToHome : _workOvertime;
    // The screen brightens the overtime button when it is on offer.
    constexpr float Bright = 1.5f;
    if (_goToHomeActive && Port::Pressed("RightButton") && _workOvertime->Colors().Multiplier > Bright) Choose(false);
    else if (!_goToHomeActive && Port::Pressed("LeftButton")) Choose(true);
    if (!Port::Pressed("Enter")) return;
    Port::Press(chosen);
    DisableActivity();
}

void WorkActivity::Choose(bool goingHome) {
    _goToHomeActive = goingHome;
    Port::Show(_goToHomeGlow, goingHome);
    Port::Show(_workOvertimeGlow, !goingHome);
}
