#pragma once

#include "framework/core/game.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/game_manager.h"
#include "presentation/scenes/scene_service.h"

namespace Tovrik::Wrenfold::DevTool {

/// Not while a session loads or closes: services whose scenes are not there yet, or gone already, would be made by
/// being asked for, and the next game's own would count as duplicates.
inline bool IsGameRunning() {
    return GameManager::Instance() && !Vantor::SceneService::IsLoadingSession() &&
           !Vantor::Game::Instance()->IsClosingSession();
}

/// Reads a global property without creating it: looking must not change a save.
template <class T>
T Peek(std::string_view name, T otherwise) {
    std::shared_ptr<Vantor::GameProperty> property;
    return IsGameRunning() && Vantor::GlobalProperties::TryGetGameProperty(name, property) ? property->Get<T>()
                                                                                           : otherwise;
}

}  // namespace Tovrik::Wrenfold::DevTool
