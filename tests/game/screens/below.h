#pragma once

#include <stdexcept>
#include <string>

#include "engine/core/scene_object.h"

/// The T at a path such as "Days/Strip" below a component's object.
template <class T>
Engine::Ref<T> Below(const Engine::Component& top, const std::string& path) {
    const std::string whole = Engine::PathOf(top.GameObject().Get()) + "/" + path;
    for (const auto& found : top.GameObject()->GetComponentsInChildren<T>(Engine::Search::WithInactive))
        if (Engine::PathOf(found->GameObject().Get()) == whole) return found;
    throw std::runtime_error("Nothing at " + whole);
}
