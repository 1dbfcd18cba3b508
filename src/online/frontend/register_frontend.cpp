/*
 * Makes the component types of the front end known to the engine, after those of the boot part.
 * The types are grouped by theme: menus, game sessions, application commands, widgets and network.
 */
#include "online/frontend/register_frontend.h"

#include "engine/ui/controls/dropdown.h"
#include "engine/ui/label.h"
#include "game/day/session/scene_loader.h"
#include "online/frontend/application_commands.h"
#include "online/frontend/boot/register_boot.h"
#include "online/frontend/engine_thread.h"
#include "online/frontend/menu_commands.h"
#include "online/frontend/menu_widgets.h"
#include "online/frontend/network_connectivity_checker.h"
#include "online/frontend/open_app_preregister.h"
#include "online/frontend/session_commands.h"

namespace Tovrik::Wrenfold {

void RegisterFrontend() {
    RegisterBoot();
    // Engine::Register takes the types as template arguments, so their headers have to be included
    // above. Menu and MenuManager come in through menu_commands.h.
    Engine::Register<Menu, MenuManager, ChangeMenu, MenuCommand, MainMenuOverlayHandler>();
    Engine::Register<NewGame, OverrideStartDay, StopGameSession, OnGameStartedOrStopped>();
    Engine::Register<ExitGame, QuitApplication, OpenURL, OpenURLWithOverrides, OpenApp, OpenAppPreregister>();
    Engine::Register<OnDisabledHandler, NextPreviousDropdown, SliderExtended, OptionsAudioHookup, LoadingPercentage,
                     VersionNumberDisplay, SkipSplash>();
    // The checker delivers its answers through EngineThread, so the two belong together.
    Engine::Register<NetworkConnectivityChecker, EngineThread>();
}

}  // namespace Tovrik::Wrenfold
