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
    /// Reads the content and prints what is wrong with it; false when anything is.
    std::function<bool()> Check;
};

/// Runs the game from its start scene to its end, or does what the options ask for in its place. Throws when it cannot
/// start, when something that was asked for did not come about, and when a check finds a mistake.
void Play(const GameDescription& game, const LaunchOptions& options);

}  // namespace Engine
