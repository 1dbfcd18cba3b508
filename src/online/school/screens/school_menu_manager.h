#pragma once

#include "online/bundles/abstract_overlay_canvas.h"
#include "online/frontend/menu_manager.h"

/// The school's menus, which lie over the title and the game.
class OverlaySchoolCanvas : public AbstractOverlayCanvas<OverlaySchoolCanvas> {};

/// Opens the login, the choice of a class or the school's main menu, by how far the pupil has come. It does so by
/// itself as soon as the stored login has been read.
class SchoolMenuManager : public MenuManager {
  public:
    void OpenPrimaryMenu() override;
    bool PlayerHasLoginCredentials() const;
    bool HasCachedUserDetails() const;
    /// The service accepts the stored login no longer. The login takes the place of the school's page, and shows the
    /// service's words.
    void OnLoginEnded(const std::string& message);

    void GoToGame_WithLogin();
    /// The first time it loads the scene "Loading", later it only hides the school's menus.
    void GoToGame();
    static void ShowSchoolMenuIngame() { OverlaySchoolCanvas::Instance()->ShowOverlay(); }
    static void HideSchoolMenuIngame() { OverlaySchoolCanvas::Instance()->HideOverlay(); }

    template <class Type>
    static void Describe(Type& type) {
        MenuManager::Describe(type);
        type.Field("_canvas", &SchoolMenuManager::_canvas)
            .Field("_notLoggedInMenu", &SchoolMenuManager::_notLoggedInMenu)
            .Field("_loggedInNotInitializedMenu", &SchoolMenuManager::_loggedInNotInitializedMenu)
            .Field("_loggedInMenu", &SchoolMenuManager::_loggedInMenu)
            .Operation("GoToGame_WithLogin", &SchoolMenuManager::GoToGame_WithLogin)
            .Operation("GoToGame", &SchoolMenuManager::GoToGame);
    }

  protected:
    void OnRegister() override;
    void OnStart() override;

  private:
    Engine::Task OpenWhenReady();
    Engine::Task OpenLogin(std::string message);
    void OnGameMenuLoaded(const std::string& /*scene*/) {}

    Engine::Ref<Engine::Canvas> _canvas;
    Engine::Ref<Menu> _notLoggedInMenu, _loggedInNotInitializedMenu, _loggedInMenu;
    bool _hasStartedGame = false;
};
