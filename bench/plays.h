/*
 * Reads files as raw text and makes a console script of a play, without its pictures, for the rows
 * that play the game.
 */
#pragma once

#include <filesystem>
#include <fstream>
#include <regex>
#include <string>

#include "engine/plays/console_script.h"
#include "project_folder.h"

namespace Bench {

inline std::string TextOf(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

/// One of tests/plays.
inline Engine::ConsoleScript PlayWithoutPictures(const std::string& name) {
    const std::string lines = TextOf(PROJECT_FOLDER "/tests/plays/" + name + ".play");
    // Each such line becomes an empty one, so the lines after it keep their numbers.
    return {name, std::regex_replace(lines, std::regex("\npicture .*"), "\n")};
}

}  // namespace Bench
