#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

/// What the makers would like to know of how the game is played. Nothing leaves the machine: each event is one line of
/// JSON at the end of "Analytics.jsonl" in the data folder.
namespace Engine::Analytics {

inline constexpr const char* Filename = "Analytics.jsonl";

using Values = std::vector<std::pair<std::string, std::variant<std::int64_t, float, std::string>>>;

/// False without a data folder, and, reported, when the file cannot be written.
bool CustomEvent(std::string_view name, const Values& values);

}  // namespace Engine::Analytics
