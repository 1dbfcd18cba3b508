/*
 * Registers the start menu's components with the engine, in three groups. The slider and image
 * headers supply the types that the settings controller's header only declares.
 */
#include "port/gamepad/menus/register_menus.h"

#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/image.h"
#include "port/gamepad/menus/language_selection_controller.h"
#include "port/gamepad/menus/list_controllers.h"
#include "port/gamepad/menus/navigation_manager.h"
#include "port/gamepad/menus/screen_controllers.h"
#include "port/gamepad/menus/settings_controller.h"

namespace Port {

void RegisterMenus() {
    // MenuController is registered itself as well as being the base of SelectKidController,
    // FirstBootController and SettingsController.
    Engine::Register<NavigationManager, MenuController, ActivateMenuController, MenuShowController>();
    Engine::Register<MainMenuButtonController, MainMenuController, NewGameController, EraseGameController,
                     SelectChapterController>();
    Engine::Register<SelectKidController, FirstBootController, StoryButtonController, SettingsController,
                     LanguageSelectionController>();
}

}  // namespace Port
