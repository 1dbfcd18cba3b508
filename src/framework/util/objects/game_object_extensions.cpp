/*
 * Creates scene objects, hangs them below others and lists their relatives. Where a function
 * exists for both scene objects and transforms, the work is done on transforms and the result is
 * turned back into objects. The InstantiatePrefab overloads with a parent go through AppendPrefab,
 * which in turn uses the one without a parent to load and copy the template.
 */
#include "framework/util/objects/game_object_extensions.h"

#include <stdexcept>

#include "engine/scenes/template.h"
#include "framework/util/collections/list_extension.h"

namespace GameObjectExtensions {
namespace {

// Keeps the order and gives one object for each transform. GetChildren relies on this when it
// drops the first entry. No transform in the list may be null.
std::vector<Ref<SceneObject>> ObjectsOf(const std::vector<Ref<Transform>>& transforms) {
    std::vector<Ref<SceneObject>> objects;
    for (const Ref<Transform>& transform : transforms) objects.push_back(transform->GameObject());
    return objects;
}

}  // namespace

Ref<SceneObject> AppendChild(const Ref<SceneObject>& parent, std::string name) {
    return AppendChild(parent->Transform(), std::move(name));
}
Ref<SceneObject> AppendChild(const Ref<Transform>& parent, std::string name) {
    // An empty name, which is also the default, becomes "GameObject".
    Ref<SceneObject> child = SceneObject::Create(name.empty() ? "GameObject" : std::move(name));
    child->Transform()->Parent(parent);
    return child;
}

Ref<SceneObject> InstantiatePrefab(std::string_view resourcePath) {
    if (Ref<SceneObject> original = Engine::LoadTemplate(resourcePath)) return Engine::Instantiate(original);
    // Throwing instead of returning null lets AppendPrefab use the copy without a check.
    throw std::invalid_argument("There is no template at: " + std::string(resourcePath));
}
Ref<SceneObject> InstantiatePrefab(const Ref<SceneObject>& parent, std::string_view resourcePath) {
    // The copy keeps the position it was made at and does not take over the parent's scale.
    return AppendPrefab(parent, resourcePath, true, false);
}
Ref<Transform> InstantiatePrefab(const Ref<Transform>& parent, std::string_view resourcePath) {
    return AppendPrefab(parent, resourcePath, true, false);
}
Ref<SceneObject> AppendPrefab(const Ref<SceneObject>& parent, std::string_view resourcePath, bool worldPositionStays,
                              bool scaleWithParent) {
    return AppendPrefab(parent->Transform(), resourcePath, worldPositionStays, scaleWithParent)->GameObject();
}
Ref<Transform> AppendPrefab(const Ref<Transform>& parent, std::string_view resourcePath, bool worldPositionStays,
                            bool scaleWithParent) {
    Ref<Transform> instance = InstantiatePrefab(resourcePath)->Transform();
    // Position and scale are taken over before the copy gets its parent. A local scale counts
    // relative to the parent, so setting it afterwards would apply the parent's scale twice: 2
    // within 2 shows as 4.
    if (!worldPositionStays) instance->Position(parent->Position());
    if (scaleWithParent) instance->LocalScale(parent->LocalScale());
    instance->Parent(parent);
    return instance;
}

std::vector<Ref<SceneObject>> GetParents(const Ref<SceneObject>& object) {
    return ObjectsOf(GetParents(object->Transform()));
}
std::vector<Ref<Transform>> GetParents(const Ref<Transform>& transform) {
    std::vector<Ref<Transform>> parents;
    // Starts with the transform itself, so a root gives a list of one and a null transform an
    // empty list. The walk ends where Parent() is null.
    for (Ref<Transform> at = transform; at; at = at->Parent()) parents.push_back(at);
    return parents;
}

std::vector<Ref<SceneObject>> GetSelfAndChildren(const Ref<SceneObject>& parent, bool allDescendants,
                                                 bool includeInactive) {
    return ObjectsOf(GetSelfAndChildren(parent->Transform(), allDescendants, includeInactive));
}
std::vector<Ref<Transform>> GetSelfAndChildren(const Ref<Transform>& parentTransform, bool allDescendants,
                                               bool includeInactive) {
    if (allDescendants)
        return parentTransform->GameObject()->GetComponentsInChildren<Transform>(
            includeInactive ? Engine::Search::WithInactive : Engine::Search::ActiveOnly);
    // The parent goes in first, ahead of its direct children; GetChildren depends on that place.
    std::vector<Ref<Transform>> transforms = {parentTransform};
    ListExtension::AddRange(transforms, parentTransform->Children());
    return transforms;
}
std::vector<Ref<SceneObject>> GetChildren(const Ref<SceneObject>& parent, bool allDescendants, bool includeInactive) {
    std::vector<Ref<SceneObject>> objects = GetSelfAndChildren(parent, allDescendants, includeInactive);
    // The list holds at least the parent here, so there is an entry to erase: parent P with
    // children A and B gives P, A, B and leaves A, B.
    if (!allDescendants) objects.erase(objects.begin());
    return objects;
}

}  // namespace GameObjectExtensions
