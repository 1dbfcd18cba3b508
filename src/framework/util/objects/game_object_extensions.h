#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/scene_object.h"

/// Making, listing and searching scene objects. What is below an object includes its inactive direct children, but of
/// "all descendants" only those that are active, unless `includeInactive` is set.
namespace GameObjectExtensions {

using Engine::Ref;
using Engine::SceneObject;
using Engine::Transform;

/// Stays where new objects appear, though it hangs below the parent.
Ref<SceneObject> AppendChild(const Ref<SceneObject>& parent, std::string name = {});
Ref<SceneObject> AppendChild(const Ref<Transform>& parent, std::string name = {});

/// A copy of the template at that path. Throws when there is none.
Ref<SceneObject> InstantiatePrefab(std::string_view resourcePath);
/// It hangs below the parent, but stays where it is.
Ref<SceneObject> InstantiatePrefab(const Ref<SceneObject>& parent, std::string_view resourcePath);
Ref<Transform> InstantiatePrefab(const Ref<Transform>& parent, std::string_view resourcePath);
/// Without `worldPositionStays` it goes to where the parent is; with `scaleWithParent` it has the parent's own scale
/// before it hangs below it.
Ref<SceneObject> AppendPrefab(const Ref<SceneObject>& parent, std::string_view resourcePath, bool worldPositionStays,
                              bool scaleWithParent);
Ref<Transform> AppendPrefab(const Ref<Transform>& parent, std::string_view resourcePath, bool worldPositionStays,
                            bool scaleWithParent);

/// The object itself, its parent, and so on up to the root.
std::vector<Ref<SceneObject>> GetParents(const Ref<SceneObject>& object);
std::vector<Ref<Transform>> GetParents(const Ref<Transform>& transform);

std::vector<Ref<SceneObject>> GetSelfAndChildren(const Ref<SceneObject>& parent, bool allDescendants = false,
                                                 bool includeInactive = false);
std::vector<Ref<Transform>> GetSelfAndChildren(const Ref<Transform>& parentTransform, bool allDescendants = false,
                                               bool includeInactive = false);
/// With all descendants the object itself comes first, as in `GetSelfAndChildren`.
std::vector<Ref<SceneObject>> GetChildren(const Ref<SceneObject>& parent, bool allDescendants = false,
                                          bool includeInactive = false);

/// Templates are no scene objects: always false.
constexpr bool IsPrefab(const Ref<SceneObject>&) { return false; }

template <class T>
Ref<T> GetOrAddComponent(const Ref<SceneObject>& object) {
    Ref<T> component = object->GetComponent<T>();
    return component ? component : object->AddComponent<T>();
}
template <class T>
void GetCachedOrAddComponent(const Ref<SceneObject>& object, Ref<T>& cached) {
    if (!cached) cached = GetOrAddComponent<T>(object);
}

/// One for each direct child that has a T; never from further below.
template <class T>
std::vector<Ref<T>> GetComponentsInDirectChildren(const Ref<SceneObject>& parent, bool includeInactive = false) {
    std::vector<Ref<T>> components;
    for (const Ref<SceneObject>& child : GetChildren(parent)) {
        if (!includeInactive && !child->ActiveInHierarchy()) continue;
        if (Ref<T> component = child->GetComponent<T>()) components.push_back(component);
    }
    return components;
}
template <class T>
std::vector<Ref<T>> GetComponentsInDirectChildren(const Ref<Engine::Component>& parent, bool includeInactive = false) {
    return GetComponentsInDirectChildren<T>(parent->GameObject(), includeInactive);
}
template <class T, class TOwner>
Ref<T> GetComponentInDirectChildren(const Ref<TOwner>& parent, bool includeInactive = false) {
    auto components = GetComponentsInDirectChildren<T>(parent, includeInactive);
    return components.empty() ? nullptr : components.front();
}
template <class T>
Ref<T> GetComponentInImmediateParent(const Ref<Engine::Component>& component) {
    Ref<Transform> parent = component->Transform()->Parent();
    return parent ? parent->GameObject()->GetComponent<T>() : nullptr;
}

}  // namespace GameObjectExtensions
