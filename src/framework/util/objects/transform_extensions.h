#pragma once

#include <concepts>
#include <string_view>
#include <vector>

#include "engine/core/scene_object.h"

/// Searches upwards begin at the parent and pass over ancestors that are switched off themselves, unless
/// `includeInactive` is set. Names count with their letter case.
namespace TransformExtensions {

using Engine::Component;
using Engine::Ref;
using Engine::SceneObject;
using Engine::Transform;

Ref<Transform> FindParent(const Ref<Transform>& transform, std::string_view name);
Ref<Transform> ParentFindWithName(const Ref<Transform>& transform, std::string_view name);

/// To the middle of the world, not turned, not scaled.
Ref<Transform> Reset(const Ref<Transform>& transform);

std::vector<Ref<Transform>> GetAllChildren(const Ref<Transform>& transform);
Ref<Transform> GetChildByName(const Ref<Transform>& transform, std::string_view name);

/// Adds one component of the type for each ancestor that has it.
std::vector<Ref<Component>>& GetComponentsInParent(const Ref<SceneObject>& object, const Engine::TypeInfo& type,
                                                   bool includeInactive, std::vector<Ref<Component>>& container);
Ref<Component> GetComponentInParent(const Ref<SceneObject>& object, const Engine::TypeInfo& type, bool includeInactive);

template <std::derived_from<Component> T>
std::vector<Ref<T>> GetComponentsInParent(const Ref<SceneObject>& object, bool includeInactive) {
    std::vector<Ref<T>> components;
    for (Ref<Transform> at = object->Transform()->Parent(); at; at = at->Parent())
        if (includeInactive || at->GameObject()->Active())
            if (Ref<T> component = at->GameObject()->template GetComponent<T>()) components.push_back(component);
    return components;
}
template <std::derived_from<Component> T>
Ref<T> GetComponentInParent(const Ref<SceneObject>& object, bool includeInactive) {
    auto components = GetComponentsInParent<T>(object, includeInactive);
    return components.empty() ? nullptr : components.front();
}

}  // namespace TransformExtensions
