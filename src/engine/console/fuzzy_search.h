#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

/// Scores how well a short typed pattern fits a name: its letters must come in order, not side by side.
class FuzzySearch {
  public:
    /// True when the whole pattern was found. A higher `score` fits better; `formatted` is the candidate with the found
    /// letters in bold mark-up.
    static bool fuzzy_match(std::string_view pattern, std::string_view candidate, std::int32_t& score,
                            std::string& formatted);
    static bool fuzzy_match_simple(std::string_view pattern, std::string_view candidate);

    /// The candidates, best first; equally good ones keep their order.
    static std::vector<std::string> Rank(std::string_view pattern, std::vector<std::string> candidates);
};
