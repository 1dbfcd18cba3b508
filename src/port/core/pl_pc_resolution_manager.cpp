/*
 * Filters resolutions by shape and waits for the port's store.
 */
#include "port/core/pl_pc_resolution_manager.h"

#include "port/core/pl_file_utils.h"

auto PLPCResolutionManager::GetSupportedResolutionsWideScreen(Resolutions offered) -> Resolutions {
    // Whole-number products avoid rounding: 2560 by 1440 gives 23040 twice and stays; 1366 by 768
    // gives 12294 against 12288 and goes.
    std::erase_if(offered, [](Engine::Resolution size) { return size.Width * 9 != size.Height * 16; });
    return offered.empty() ? Resolutions{{1920, 1080, 60}} : offered;
}

Engine::Task PLPCResolutionManager::GetSavedResolution() {
    co_await _PlenvoStudio::PLCoreUtils::FileUtils::PLFileUtils::UntilLoaded();
}
