/*
 * Menu commands that pass requests on to the MenuManager above them or to the main menu overlay.
 * Without a menu to open, ChangeMenu goes back to the one before.
 */
#include "online/frontend/menu_commands.h"

#include "framework/core/log.h"
#include "online/bundles/overlay_main_menu_canvas.h"

void ChangeMenu::EngineCreated() {
    _menuManager = GameObject()->GetComponentInParent<MenuManager>();
    // A menu that is already set takes precedence over one on the same object.
    if (!_menu) _menu = GameObject()->GetComponent<Menu>();
}

void ChangeMenu::Run() {
    // Looked up again in case there was no manager above the object when it was created.
    if (!_menuManager) _menuManager = GameObject()->GetComponentInParent<MenuManager>();
    if (!_menuManager) Vantor::Log::Error("Unable to run ChangeMenu @ " + Name() + ", unable to find MenuManager");
    else if (!_menu) _menuManager->OpenMenuBefore();
    else if (_changeInstantly) _menuManager->OpenMenuInstant(_menu->GameObjectName());
    else _menuManager->OpenMenu(_menu->GameObjectName());
}

void MainMenuOverlayHandler::ShowMainMenuOverlay() { OverlayMainMenuCanvas::Instance()->ShowOverlay(); }
void MainMenuOverlayHandler::HideMainMenuOverlay() { OverlayMainMenuCanvas::Instance()->HideOverlay(); }
