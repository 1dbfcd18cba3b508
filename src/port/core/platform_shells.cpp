/*
 * Answers the language query from the engine and logs an error when the input manager is created.
 */
#include "port/core/platform_shells.h"

#include "engine/app/system.h"

namespace _PlenvoStudio::PLCoreUtils {

std::string ConsoleManagers::PlatformManager::GetSystemLanguage(std::string& region) {
    // Whatever the caller held here is dropped, so an old region cannot pass for an answer.
    region.clear();
    return Engine::SystemLanguage();
}

void InputManager::PLInputManager::EngineCreated() {
    PersistentSingleton::EngineCreated();
    Engine::LogError("The input mapping's compile-time define must be added to use PLInputManager", this);
}

}  // namespace _PlenvoStudio::PLCoreUtils
