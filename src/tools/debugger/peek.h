#pragma once

#include "framework/rules/properties/global_properties.h"
#include "game/day/game_manager.h"
#include "presentation/scenes/scene_service.h"

namespace Tovrik::Wrenfold::DevTool {

/// Not yet while a session loads: services whose scenes are still on their way would be made by being asked for.
inline bool IsGameRunning() { return GameManager::Instance() && !Vantor::SceneService::IsLoadingSession(); }

/// Reads a global property without creating it: looking must not change a save.
template <class T>
T Peek(std::string_view name, T otherwise) {
    std::shared_ptr<Vantor::GameProperty> property;
    return IsGameRunning() && Vantor::GlobalProperties::TryGetGameProperty(name, property) ? property->Get<T>()
                                                                                           : otherwise;
}

}  // namespace Tovrik::Wrenfold::DevTool
