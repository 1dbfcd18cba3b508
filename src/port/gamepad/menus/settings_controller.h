/*
 * Declares the settings screen's controller, whose state is an item index and a pointer image that
 * is moved onto the matching control. The sliders are changed directly, while language and
 * controller are changed by pressing the left or right button beside them. Opening goes through
 * ActivateControllerMenu, not ActivateController, which here just hides the pointer.
 */
#pragma once

#include "port/gamepad/menus/navigation_manager.h"

namespace Engine {
class Image;
class Slider;
}  // namespace Engine

/// Moves a pointer over the four settings: music, effects, language, controller.
class SettingsController : public MenuController {
  public:
    // Both overrides replace the base's change of the active state and do nothing but hide the
    // pointer.
    void ActivateController() override { ShowPointer(false); }
    void DeactivateController() override { ShowPointer(false); }
    /// Begins at the last setting.
    void ActivateControllerMenu();
    void MovePointer();

    template <class Type>
    static void Describe(Type& type) {
        MenuController::Describe(type);
        type.Field("_musicSlider", &SettingsController::_musicSlider)
            .Field("_vfxSlider", &SettingsController::_vfxSlider)
            .Field("_leftLanguageButton", &SettingsController::_leftLanguageButton)
            .Field("_rightLanguageButton", &SettingsController::_rightLanguageButton)
            .Field("_confirmButton", &SettingsController::_confirmButton)
            .Field("_exitButton", &SettingsController::_exitButton)
            .Field("_languageOption", &SettingsController::_languageOption)
            .Field("_controllerOption", &SettingsController::_controllerOption)
            .Field("_leftControllerButton", &SettingsController::_leftControllerButton)
            .Field("_rightControllerButton", &SettingsController::_rightControllerButton)
            .Field("_pointer", &SettingsController::_pointer)
            .Field("_sliderChangeValue", &SettingsController::_sliderChangeValue)
            .Operation("ActivateControllerMenu", &SettingsController::ActivateControllerMenu)
            .Operation("MovePointer", &SettingsController::MovePointer);
    }

  private:
    // The values index the targets in MovePointer, and Music and Controller are the bounds in
    // Step, so a new item must go between them and into both places.
    enum Item { Music, Effects, Language, Controller };

    void Step() override;
    void Change(int step);
    void Leave(const Port::ButtonRef& by);
    void ShowPointer(bool isShown);

    Engine::Ref<Engine::Slider> _musicSlider, _vfxSlider;
    Port::ButtonRef _leftLanguageButton, _rightLanguageButton, _confirmButton, _exitButton, _leftControllerButton,
        _rightControllerButton;
    Port::RectRef _languageOption, _controllerOption;
    Engine::Ref<Engine::Image> _pointer;
    // Added to or taken from a slider's value at each left or right step.
    float _sliderChangeValue = 0.01f;
    int _itemIndex = Music;
    // Makes Step skip one pass; it is not set again on a later opening.
    bool _firstTime = true;
};
