/*
 * Hands the gamepad to one start menu screen at a time. Activation walks the whole list in order,
 * switching on the entries with the given key and switching off the rest, while deactivation
 * touches just the first entry with its key.
 */
#include "port/gamepad/menus/navigation_manager.h"

#include <algorithm>

#include "port/core/pl_file_utils.h"
#include "port/gamepad/controller_selector.h"

void MenuController::BackToMainMenu() {
    NavigationManager::WithInstance(&NavigationManager::ActivateController, MenuControllerKey::MainMenu);
}

void NavigationManager::ActivateController(MenuControllerKey id) {
    // Without gamepad play the whole list stays as it is, so the other controllers are not
    // switched off either.
    if (!ControllerSelector::InUse()) return;
    for (const auto& [key, controller] : _menuControllers) {
        if (key == id) controller->ActivateController();
        else controller->DeactivateController();
    }
}

void NavigationManager::DeactivateController(MenuControllerKey id) {
    const auto listed = std::ranges::find(_menuControllers, id, &MenuControllerList::key);
    if (listed != _menuControllers.end()) listed->menuController->DeactivateController();
}

void MenuShowController::CheckMainMenu() {
    if (_PlenvoStudio::PLCoreUtils::FileUtils::PLFileUtils::Instance()->HasKey(PlayerPrefsEntryName))
        NavigationManager::WithInstance(&NavigationManager::ActivateController, MenuControllerKey::MainMenu);
}
