/*
 * Runs the settings screen by gamepad. ActivateControllerMenu takes the gamepad from the main menu
 * and shows the pointer; Step then moves it, changes the chosen setting or leaves through Leave,
 * which gives the gamepad back to the main menu.
 */
#include "port/gamepad/menus/settings_controller.h"

#include "engine/ui/controls/slider.h"
#include "engine/ui/image.h"

void SettingsController::ActivateControllerMenu() {
    _itemIndex = Controller;
    NavigationManager::WithInstance(&NavigationManager::DeactivateController, MenuControllerKey::MainMenu);
    ShowPointer(true);
    MovePointer();
}

void SettingsController::MovePointer() {
    // The order must match Item, as _itemIndex picks the target.
    const Engine::Ref<Engine::Component> targets[] = {_musicSlider, _vfxSlider, _languageOption, _controllerOption};
    const Port::RectRef pointer = _pointer->RectTransform();
    pointer->Parent(targets[_itemIndex]->Transform());
    // These values are relative to the parent, so they are set after it has changed.
    pointer->AnchoredPosition({});
    pointer->Size({1, 1});
    pointer->LocalScale({10, 10, 10});
}

void SettingsController::Step() {
    // While the console is open _firstTime is left alone, so the first step after it closes is the
    // one skipped.
    if (Port::IsConsoleOpen() || std::exchange(_firstTime, false)) return;
    const int next = _itemIndex + Port::PressedStep("UpButton", "DownButton");
    // The ends do not wrap: up from Music gives -1 and is dropped.
    if (next != _itemIndex && next >= Music && next <= Controller) {
        _itemIndex = next;
        MovePointer();
    }
    if (Port::Pressed("Enter")) Leave(_confirmButton);
    if (Port::Pressed("Escape")) Leave(_exitButton);
    if (const int step = Port::PressedStep("LeftButton", "RightButton")) Change(step);
}

void SettingsController::Change(int step) {
    if (_itemIndex == Language) return Port::Press(step < 0 ? _leftLanguageButton : _rightLanguageButton);
    if (_itemIndex == Controller) return Port::Press(step < 0 ? _leftControllerButton : _rightControllerButton);
    Engine::Slider& slider = *(_itemIndex == Music ? _musicSlider : _vfxSlider);
    // With the default change, one step right takes 0.50 to 0.51.
    slider.Value(slider.Value() + step * _sliderChangeValue);
}

void SettingsController::Leave(const Port::ButtonRef& by) {
    Port::Press(by);
    DeactivateController();
    BackToMainMenu();
}

void SettingsController::ShowPointer(bool isShown) {
    if (_pointer) _pointer->GameObject()->Active(isShown);
}
