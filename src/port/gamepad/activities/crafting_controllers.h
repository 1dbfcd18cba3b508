#pragma once

#include "port/gamepad/activities/activity_controller.h"

namespace Port {

/// Chooses from a carousel with the first "Enter"; each later one is a tap of the work itself.
class CraftingController : public ActivityController {
  public:
    /// True once for each such tap, and presses the work's button.
    bool GetActionCrafting();

    template <class Type>
    static void Describe(Type& type) {
        ActivityController::Describe(type);
        type.Field("_leftArrow", &CraftingController::_leftArrow)
            .Field("_rightArrow", &CraftingController::_rightArrow)
            .Field("_chooseCraft", &CraftingController::_chooseCraft);
    }

  protected:
    void Step() override;
    virtual void PressArrow(const ButtonRef& arrow) { Press(arrow); }

    ButtonRef _workButton;
    bool _hasChosen = false, _actionCrafting = false;

  private:
    ButtonRef _leftArrow, _rightArrow, _chooseCraft;
};

/// For the tap gesture, once a frame: whether the gamepad has tapped at the bench or at the bowl.
bool TakeCraftingTap();

}  // namespace Port

class CraftActivity : public Port::FirstCreated<CraftActivity, Port::CraftingController> {
  public:
    void ActivateActivity() override;

    template <class Type>
    static void Describe(Type& type) {
        CraftingController::Describe(type);
        type.Field("_craftButton", &CraftActivity::_workButton);
    }
};

class CraftFood : public Port::FirstCreated<CraftFood, Port::CraftingController> {
  public:
    void DisableActivity() override;

    template <class Type>
    static void Describe(Type& type) {
        CraftingController::Describe(type);
        type.Field("_bakingButton", &CraftFood::_workButton);
    }

  private:
    void PressArrow(const Port::ButtonRef& arrow) override;
};
