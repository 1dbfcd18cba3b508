#pragma once

#include <string>
#include <vector>

#include "port/core/first_created.h"
#include "port/gamepad/gamepad_controller.h"

enum class MenuControllerKey { LocalizationMenu, MainMenu, Settings, NewGame, SelectKid, FirstBoot, SelectChapter };

/// Works one screen of the start menu by gamepad.
class MenuController : public Port::GamepadController {
  public:
    virtual void ActivateController() { active(true); }
    virtual void DeactivateController() { active(false); }

    template <class Type>
    static void Describe(Type& type) {
        GamepadController::Describe(type);
        type.Operation("ActivateController", &MenuController::ActivateController)
            .Operation("DeactivateController", &MenuController::DeactivateController);
    }

  protected:
    static void BackToMainMenu();
};

/// Gives the gamepad to one screen of the start menu at a time.
class NavigationManager : public Port::FirstCreated<NavigationManager> {
  public:
    struct MenuControllerList {
        MenuControllerKey key = {};
        Engine::Ref<MenuController> menuController;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("key", &MenuControllerList::key).Field("menuController", &MenuControllerList::menuController);
        }
    };

    /// Takes it from all others. Nothing happens unless the game is played by gamepad.
    void ActivateController(MenuControllerKey id);
    void DeactivateController(MenuControllerKey id);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_menuControllers", &NavigationManager::_menuControllers)
            .Operation("ActivateController", &NavigationManager::ActivateController)
            .Operation("DeactivateController", &NavigationManager::DeactivateController);
    }

  private:
    std::vector<MenuControllerList> _menuControllers;
};

class ActivateMenuController : public Engine::Component {
  public:
    void ActivateMenu() { NavigationManager::WithInstance(&NavigationManager::ActivateController, _menuToActivate); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_menuToActivate", &ActivateMenuController::_menuToActivate)
            .Operation("ActivateMenu", &ActivateMenuController::ActivateMenu);
    }

  private:
    MenuControllerKey _menuToActivate = {};
};

/// Gives the gamepad to the main menu once the port's store says that a language was picked.
class MenuShowController : public Engine::Component {
  public:
    void CheckMainMenu();

    std::string PlayerPrefsEntryName = "FWH_Picked_Language_AssetBundles";

    template <class Type>
    static void Describe(Type& type) {
        type.Field("PlayerPrefsEntryName", &MenuShowController::PlayerPrefsEntryName)
            .Operation("CheckMainMenu", &MenuShowController::CheckMainMenu);
    }
};
