#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/drawing/window.h"

namespace Engine {

/// What the player asked for on the command line.
struct LaunchOptions {
    bool Help = false;
    /// Whether the content shall be read for mistakes, and not played.
    bool Check = false;
    bool Headless = false;
    bool Debugger = false;
    std::optional<double> Seconds;
    /// Of which type to tell the fields; empty for a list of all types.
    std::optional<std::string> Describe;
    std::optional<int> Seed;
    std::optional<Window::Size> Size;
    std::string Picture;
    std::string Scene = "Bootup";
    std::string Content;
    std::string Console;
    std::string Data;

    /// Throws `std::invalid_argument`, which tells what is wrong, for anything that it does not know.
    static LaunchOptions Parse(const std::vector<std::string>& arguments);
    /// All options and console lines, for the terminal.
    static const char* const HelpText;
};

}  // namespace Engine
