#pragma once

#include <vector>

#include "port/gamepad/menus/navigation_manager.h"

/// A button of a menu, and the glow that marks it.
class MainMenuButtonController : public Engine::Component {
  public:
    void SetEffect(bool active) { Port::Show(_glowEffect, active); }
    void ClickButton() { Port::Press(_menuButton); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_glowEffect", &MainMenuButtonController::_glowEffect)
            .Field("_menuButton", &MainMenuButtonController::_menuButton)
            .Operation("SetEffect", &MainMenuButtonController::SetEffect)
            .Operation("ClickButton", &MainMenuButtonController::ClickButton);
    }

  private:
    Port::ObjectRef _glowEffect;
    Port::ButtonRef _menuButton;
};

namespace Port {

/// Buttons of which one is selected. An empty row does nothing.
class GlowingRow {
  public:
    using Buttons = std::vector<Engine::Ref<MainMenuButtonController>>;

    /// Takes those that pass, and selects the first.
    void Fill(const Buttons& buttons, bool (*isUsed)(const Engine::Ref<Engine::Component>&));
    /// Not beyond either end; the glow follows.
    void Move(int step);
    void Glow(bool isOn) const;
    void Click() const;

    Buttons Used;
    int Index = 0;
};

}  // namespace Port

class MainMenuController : public MenuController {
  public:
    /// In this edition the main menu never begins by itself.
    void ActivateController() override {}
    void DeactivateController() override;

    template <class Type>
    static void Describe(Type& type) {
        MenuController::Describe(type);
        type.Field("_mainMenuButtons", &MainMenuController::_mainMenuButtons);
    }

  private:
    void Step() override;

    Port::GlowingRow::Buttons _mainMenuButtons;
    Port::GlowingRow _row;
    bool _firstTime = true;
};

/// Yes or no to a new game.
class NewGameController : public MenuController {
  public:
    void ActivateController() override;

    template <class Type>
    static void Describe(Type& type) {
        MenuController::Describe(type);
        type.Field("_buttons", &NewGameController::_buttons);
    }

  private:
    void Step() override;

    Port::GlowingRow::Buttons _buttons;
    Port::GlowingRow _row;
};

class EraseGameController : public MenuController {
  public:
    void ActivateController() override;

    template <class Type>
    static void Describe(Type& type) {
        MenuController::Describe(type);
        type.Field("_buttons", &EraseGameController::_buttons);
    }

  private:
    void Step() override;

    Port::GlowingRow::Buttons _buttons;
    Port::GlowingRow _row;
};

class SelectChapterController : public MenuController {
  public:
    void ActivateController() override;

    template <class Type>
    static void Describe(Type& type) {
        MenuController::Describe(type);
        type.Field("_buttons", &SelectChapterController::_buttons);
    }

  private:
    void Step() override;

    Port::GlowingRow::Buttons _buttons;
    Port::GlowingRow _row;
};
