/*
 * Walks the scene tree around a transform: upwards by name or by component type, one level down to
 * the children. The upward searches start at the parent and follow `Parent()` until it is null, so
 * the object itself is no candidate. The lookup of a single component runs the collecting one and
 * takes the first result.
 */
#include "framework/util/objects/transform_extensions.h"

namespace TransformExtensions {

Ref<Transform> FindParent(const Ref<Transform>& transform, std::string_view name) {
    return ParentFindWithName(transform, name);
}
Ref<Transform> ParentFindWithName(const Ref<Transform>& transform, std::string_view name) {
    // Runs out at null past the topmost ancestor, which is also the answer when no name fits.
    Ref<Transform> at = transform->Parent();
    while (at && at->Name() != name) at = at->Parent();
    return at;
}

Ref<Transform> Reset(const Ref<Transform>& transform) {
    transform->Position({0, 0, 0});
    transform->Rotation({});
    transform->LocalScale({1, 1, 1});
    return transform;
}

std::vector<Ref<Transform>> GetAllChildren(const Ref<Transform>& transform) {
    return {transform->Children().begin(), transform->Children().end()};
}
Ref<Transform> GetChildByName(const Ref<Transform>& transform, std::string_view name) {
    for (Transform* child : transform->Children())
        if (child->Name() == name) return child;
    return nullptr;
}

std::vector<Ref<Component>>& GetComponentsInParent(const Ref<SceneObject>& object, const Engine::TypeInfo& type,
                                                   bool includeInactive, std::vector<Ref<Component>>& container) {
    for (Ref<Transform> at = object->Transform()->Parent(); at; at = at->Parent()) {
        if (!includeInactive && !at->GameObject()->Active()) continue;
        for (Component* component : at->GameObject()->Components()) {
            if (!component->Type().Is(type)) continue;
            // Appends without clearing, so entries the caller already had stay in front; the
            // nearest ancestor's component comes first among the new ones.
            container.push_back(component);
            break;
        }
    }
    return container;
}
Ref<Component> GetComponentInParent(const Ref<SceneObject>& object, const Engine::TypeInfo& type,
                                    bool includeInactive) {
    std::vector<Ref<Component>> found;
    // `found` starts empty, so its front is the match closest to the object.
    return GetComponentsInParent(object, type, includeInactive, found).empty() ? nullptr : found.front();
}

}  // namespace TransformExtensions
