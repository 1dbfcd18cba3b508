/*
 * Chooses which school menu to show from what the network service holds, and leads from there into
 * the game. After the start it waits for the service to be set up and then opens the first fitting
 * menu. If the login ends while another school menu is shown, it goes back to the login menu and
 * gives the reason there.
 */
#include "online/school/screens/school_menu_manager.h"

#include "framework/core/game.h"
#include "online/school/school_network_service.h"
#include "online/school/screens/school_login.h"
#include "presentation/scenes/scene_service.h"

using Tovrik::Wrenfold::School::SchoolNetworkService;

void SchoolMenuManager::OnRegister() {
    MenuManager::OnRegister();
    Vantor::Game::Register(*this);
}

void SchoolMenuManager::OnStart() {
    MenuManager::OnStart();
    SchoolNetworkService::Instance()->errorHandler->OnAuthorizationFailure.Renew(
        {this, &SchoolMenuManager::OnLoginEnded});
    StartTask(OpenWhenReady());
}

// Asks once a frame; until the service is set up, its answers about credentials and user details
// cannot decide the menu.
Engine::Task SchoolMenuManager::OpenWhenReady() {
    while (!SchoolNetworkService::Instance()->IsSetup()) co_await Engine::NextFrame();
    OpenPrimaryMenu();
}

void SchoolMenuManager::OpenPrimaryMenu() {
    // The order matters: details count only once there are credentials. Without credentials the
    // login opens, with credentials alone the menu for missing details, and with both the full
    // one.
    if (!PlayerHasLoginCredentials()) OpenMenu(_notLoggedInMenu->Name());
    else if (!HasCachedUserDetails()) OpenMenu(_loggedInNotInitializedMenu->Name());
    else OpenMenu(_loggedInMenu->Name());
}

void SchoolMenuManager::OnLoginEnded(const std::string& message) {
    // Asks the parent, since the login menu itself is inactive while another one is open.
    const bool areMenusShown = _notLoggedInMenu->Transform()->Parent()->GameObject()->ActiveInHierarchy();
    // In the login it is only a wrong code. And nothing breaks into the story: the next page that is opened asks again.
    if (!areMenusShown || _notLoggedInMenu->GameObject()->ActiveInHierarchy()) return;
    // Must come before `OpenLogin`, as `OpenPrimaryMenu` picks the login menu only when no
    // credentials are left.
    SchoolNetworkService::Instance()->EndLogin();
    StartTask(OpenLogin(message));
}

// Takes the message by value: the task runs on over several frames, when the caller's string may
// be gone. It waits twice, first for a switch already under way, then for its own, so that the
// message is set once the login menu is open.
Engine::Task SchoolMenuManager::OpenLogin(std::string message) {
    while (IsSwitching()) co_await Engine::NextFrame();
    OpenPrimaryMenu();
    while (IsSwitching()) co_await Engine::NextFrame();
    _notLoggedInMenu->GameObject()->GetComponent<SchoolLogin>()->OnAuthenticationFailure(message);
}

bool SchoolMenuManager::PlayerHasLoginCredentials() const {
    return SchoolNetworkService::Instance()->HasCachedCredentials();
}

bool SchoolMenuManager::HasCachedUserDetails() const {
    return SchoolNetworkService::Instance()->HasCachedUserDetails();
}

void SchoolMenuManager::GoToGame_WithLogin() {
    // Cleared on each call, even when the game has already started and `GoToGame` merely hides the
    // menu.
    SchoolNetworkService::Instance()->IsRunningIOSWithoutCredentials = false;
    GoToGame();
}

void SchoolMenuManager::GoToGame() {
    // What the school's pages still wait for shall not come to lie over the story.
    SchoolNetworkService::Instance()->BeginPage();
    // `std::exchange` gives back the old value: the first call gets false and loads the scene, and
    // each later one gets true and only hides the menu, so the game is not loaded twice.
    if (std::exchange(_hasStartedGame, true)) return HideSchoolMenuIngame();
    StartTask(Vantor::SceneService::LoadScene("Loading", {this, &SchoolMenuManager::OnGameMenuLoaded}));
}
