#pragma once

#include <algorithm>
#include <functional>
#include <string>
#include <string_view>

namespace Engine {

/// Without blanks at either end.
std::string_view Trimmed(std::string_view text);

/// For names in code and data: only A to Z count as capitals.
bool EqualsIgnoringCase(std::string_view a, std::string_view b);

/// The length of the valid UTF-8 sequence at the start of `text`, 0 where there is none.
std::size_t Utf8Length(std::string_view text);

/// How many characters must be put in, taken out or replaced to make `b` of `a`.
int LevenshteinDistance(std::string_view a, std::string_view b);

/// Of several names the one nearest to what was asked for, for messages; the first of equals. Empty without names, and
/// where the text is so much longer than all of them that it is like none.
template <class Names, class Projection = std::identity>
std::string_view ClosestName(std::string_view asked, const Names& names, Projection name = {}) {
    constexpr std::size_t Spare = 20;
    std::size_t longest = 0;
    for (const auto& candidate : names) longest = std::max(longest, std::string_view(std::invoke(name, candidate)).size());
    if (asked.size() > 2 * longest + Spare) return {};

    std::string_view closest;
    std::size_t best = 999999;
    for (const auto& candidate : names) {
        const std::string_view text = std::invoke(name, candidate);
        // No two texts are nearer to each other than their lengths.
        if (std::max(text.size(), asked.size()) - std::min(text.size(), asked.size()) >= best) continue;
        const std::size_t distance = LevenshteinDistance(text, asked);
        if (distance >= best) continue;
        best = distance;
        closest = text;
    }
    return closest;
}
/// For such messages: `"Klick", the closest is "Click"`, or only the first where there are no names.
std::string WithClosest(std::string_view asked, std::string_view closest);

}  // namespace Engine
