#pragma once

#include "framework/rules/properties/global_properties.h"
#include "game/day/game_manager.h"

namespace Tovrik::Wrenfold::DevTool {

inline bool IsGameRunning() { return static_cast<bool>(GameManager::Instance()); }

/// Reads a global property without creating it: looking must not change a save.
template <class T>
T Peek(std::string_view name, T otherwise) {
    std::shared_ptr<Vantor::GameProperty> property;
    return IsGameRunning() && Vantor::GlobalProperties::TryGetGameProperty(name, property) ? property->Get<T>()
                                                                                           : otherwise;
}

}  // namespace Tovrik::Wrenfold::DevTool
