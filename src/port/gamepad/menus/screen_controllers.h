/*
 * Declares three controllers that poll the gamepad in Step and press the buttons wired to them by
 * the scene. Two are MenuControllers, so NavigationManager can list them and switch them by key.
 * StoryButtonController is not one, so it is switched through its own two operations and reports
 * each switch by an event.
 */
#pragma once

#include "port/gamepad/menus/navigation_manager.h"

class SelectKidController : public MenuController {
  public:
    /// It stays enabled.
    void EngineCreated() override {}

    template <class Type>
    static void Describe(Type& type) {
        // The base call adds the two switching operations; without it this type would describe
        // just its own fields.
        MenuController::Describe(type);
        type.Field("_rightButton", &SelectKidController::_rightButton)
            .Field("_leftButton", &SelectKidController::_leftButton)
            .Field("_boyButton", &SelectKidController::_boyButton)
            .Field("_girlButton", &SelectKidController::_girlButton);
    }

  private:
    void Step() override;

    // The boy's button also holds the choice: its switched-on state decides which of the two
    // "Enter" presses.
    Port::ButtonRef _rightButton, _leftButton, _boyButton, _girlButton;
};

/// Closes the panel of the first start.
class FirstBootController : public MenuController {
  public:
    template <class Type>
    static void Describe(Type& type) {
        MenuController::Describe(type);
        type.Field("_panelButton", &FirstBootController::_panelButton)
            .Field("_onCloseEvent", &FirstBootController::_onCloseEvent);
    }

  private:
    void Step() override;

    Port::ButtonRef _panelButton;
    // Fires after the panel's button has been pressed.
    Port::Event _onCloseEvent;
};

/// "Enter" presses a button of a story screen.
class StoryButtonController : public Port::GamepadController {
  public:
    void ActivateController();
    void DeactivateController();

    template <class Type>
    static void Describe(Type& type) {
        GamepadController::Describe(type);
        type.Field("_button", &StoryButtonController::_button)
            .Field("_onActivate", &StoryButtonController::_onActivate)
            .Field("_onDeactivate", &StoryButtonController::_onDeactivate)
            .Operation("ActivateController", &StoryButtonController::ActivateController)
            .Operation("DeactivateController", &StoryButtonController::DeactivateController);
    }

  private:
    void Step() override;

    Port::ButtonRef _button;
    // Each fires after the active state has changed, even if the controller was already in that
    // state.
    Port::Event _onActivate, _onDeactivate;
};
