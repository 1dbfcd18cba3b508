/*
 * Turns gamepad presses into button presses and events for three simple screens.
 */
#include "port/gamepad/menus/screen_controllers.h"

void SelectKidController::Step() {
    if (Port::IsConsoleOpen()) return;
    if (Port::Pressed("LeftButton")) Port::Press(_leftButton);
    if (Port::Pressed("RightButton")) Port::Press(_rightButton);
    if (!Port::Pressed("Enter")) return;
    // The girl's button is also the fallback when neither is switched on.
    Port::Press(Port::IsSwitchedOn(_boyButton) ? _boyButton : _girlButton);
    DeactivateController();
}

void FirstBootController::Step() {
    if (!Port::Pressed("Enter")) return;
    // Goes inactive first, so whatever the press or the event sets off already finds this
    // controller off.
    active(false);
    Port::Press(_panelButton);
    _onCloseEvent();
}

void StoryButtonController::ActivateController() {
    active(true);
    _onActivate();
}

void StoryButtonController::DeactivateController() {
    active(false);
    _onDeactivate();
}

void StoryButtonController::Step() {
    if (Port::Pressed("Enter")) Port::Press(_button);
}
