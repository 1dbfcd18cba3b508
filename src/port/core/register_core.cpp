/*
 * Makes the port's core component types known to the engine in two groups, and gives the
 * `BuildSettingsPLS` records a loader of their own.
 */
#include "port/core/register_core.h"

#include "engine/resources/record_loader.h"
#include "engine/ui/label.h"
#include "port/core/build_settings_pls.h"
#include "port/core/pl_file_utils.h"
#include "port/core/pl_pc_resolution_manager.h"
#include "port/core/pl_splash_scene_controller.h"
#include "port/core/platform_shells.h"

namespace Port {

void RegisterCore() {
    using namespace _PlenvoStudio::PLCoreUtils;
    Engine::Register<FileUtils::PLFileUtils, PLSplashSceneController, PLPCResolutionManager, SyncBuildVersion>();
    // `PLSteamManager` is spelled out in full because its namespace lies beside `PLCoreUtils`,
    // where the using-directive above does not reach.
    Engine::Register<ConsoleManagers::PlatformManager, _PlenvoStudio::ConsoleManagers::PLSteamManager,
                     InputManager::PLInputManager, UI::PLControllerGlpyhs, UI::PLSpriteButtonController>();
    Engine::AddRecordLoader<Build::BuildSettingsPLS>();
}

}  // namespace Port
