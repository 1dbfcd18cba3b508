/*
 * Words the message for an unknown name: the closest name if it is similar enough, otherwise a
 * list of the names, narrowed to those containing the text when there are too many.
 */
#include "engine/types/suggestion.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "engine/types/text.h"

namespace Engine {
namespace {

constexpr std::size_t MostListed = 40;

bool IsAlike(std::string_view a, std::string_view b) {
    const int length = static_cast<int>(std::max(a.size(), b.size()));
    // Longer names may differ more, but never by over half: 1 edit at length 3, 2 at length 5, 4
    // at length 12.
    return EqualsIgnoringCase(a, b) || LevenshteinDistance(a, b) <= std::min(std::max(2, length / 3), length / 2);
}

}  // namespace

std::string WithSuggestion(std::string_view asked, std::vector<std::string_view> names) {
    const std::string_view closest = ClosestName(asked, names);
    if (names.empty() || IsAlike(asked, closest)) return WithClosest(asked, closest);
    std::ranges::sort(names);
    // Only neighbours are compared, hence the sorting first.
    names.erase(std::unique(names.begin(), names.end()), names.end());
    const std::size_t count = names.size();
    if (count <= MostListed) return fmt::format("\"{}\"; there are {}", asked, fmt::join(names, ", "));
    std::erase_if(names, [&](std::string_view name) { return name.find(asked) == name.npos; });
    if (names.empty() || names.size() > MostListed)
        return fmt::format("\"{}\"; none of the {} is like it", asked, count);
    return fmt::format("\"{}\"; among the {} are {}", asked, count, fmt::join(names, ", "));
}

}  // namespace Engine
