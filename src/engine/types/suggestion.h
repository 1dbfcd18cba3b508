#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

/// For messages about a name that nothing has: `"Klick", the closest is "Click"`, or where none is anything alike
/// `"Text"; there are Sprite, Color`.
std::string WithSuggestion(std::string_view asked, std::vector<std::string_view> names);

template <class Things, class Projection>
std::string WithSuggestion(std::string_view asked, const Things& things, Projection nameOf) {
    std::vector<std::string_view> names;
    for (const auto& thing : things) names.push_back(std::invoke(nameOf, thing));
    return WithSuggestion(asked, std::move(names));
}

}  // namespace Engine
