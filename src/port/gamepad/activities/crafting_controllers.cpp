/*
 * Splits "Enter" into choosing and working: `Step` notes a tap, and `GetActionCrafting` later
 * takes it and presses the work button.
 */
#include "port/gamepad/activities/crafting_controllers.h"

#include "port/gamepad/controller_selector.h"

namespace Port {

bool CraftingController::GetActionCrafting() {
    if (!std::exchange(_actionCrafting, false)) return false;
    Press(_workButton);
    return true;
}

void CraftingController::Step() {
    if (!ControllerSelector::InUse()) return;
    if (Pressed("LeftButton")) PressArrow(_leftArrow);
    if (Pressed("RightButton")) PressArrow(_rightArrow);
    if (!Pressed("Enter")) return;
    // The first press finds false and chooses; from the second on, a tap is left pending. Two
    // presses before it is taken count as one.
    if (std::exchange(_hasChosen, true)) _actionCrafting = true;
    else Press(_chooseCraft);
}

bool TakeCraftingTap() {
    auto hasTapped = [](const Engine::Ref<CraftingController>& controller) {
        return controller && controller->active() && controller->GetActionCrafting();
    };
    // A tap at the bench ends the check, so one at the bowl stays pending for the next call.
    return hasTapped(CraftActivity::instance()) || hasTapped(CraftFood::instance());
}

}  // namespace Port

void CraftActivity::ActivateActivity() {
    CraftingController::ActivateActivity();
    _hasChosen = _actionCrafting = false;
}

void CraftFood::DisableActivity() {
    CraftingController::DisableActivity();
    _hasChosen = false;
}

void CraftFood::PressArrow(const Port::ButtonRef& arrow) {
    // Unlike the bench, the bowl ignores an arrow that is switched off.
    if (Port::IsSwitchedOn(arrow)) Port::Press(arrow);
}
