#pragma once

#include <filesystem>
#include <functional>
#include <string>

#include "engine/app/launch_options.h"

namespace Engine {

/// What the engine must know of the game that it shall run.
struct GameDescription {
    std::string Title;
    std::filesystem::path Content;
    /// Makes the game's types known, once the application stands.
    std::function<void()> Register;
};

/// Runs the game from its start scene to its end. Throws when it cannot start, and when something that was asked for
/// did not come about.
void Play(const GameDescription& game, const LaunchOptions& options);

}  // namespace Engine
