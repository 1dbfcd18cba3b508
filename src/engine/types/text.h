#pragma once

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

/// Of several names the one nearest to what was asked for, for messages; the first of equals, empty without names.
template <class Names, class Projection = std::identity>
std::string_view ClosestName(std::string_view asked, const Names& names, Projection name = {}) {
    std::string_view closest;
    int best = 999999;
    for (const auto& candidate : names) {
        int distance = LevenshteinDistance(std::invoke(name, candidate), asked);
        if (distance >= best) continue;
        best = distance;
        closest = std::invoke(name, candidate);
    }
    return closest;
}
/// For such messages: `"Klick", the closest is "Click"`, or only the first where there are no names.
std::string WithClosest(std::string_view asked, std::string_view closest);

}  // namespace Engine
