#pragma once

#include "engine/core/execute.h"

namespace Engine {

/// Whether a component of the object itself would be called for one of these roles.
template <class... Role>
bool Receives(const SceneObject& object) {
    if (!object.ActiveInHierarchy()) return false;
    for (Component* component : object.Components())
        if (component->ActiveAndEnabled() && (component->Type().template Cast<Role>(component) || ...)) return true;
    return false;
}

/// The object itself, or the nearest above it that receives one of these roles.
template <class... Role>
Ref<SceneObject> ReceiverOf(const Ref<SceneObject>& object) {
    if (!object) return {};
    for (Ref<Transform> above = object->Transform(); above; above = above->Parent())
        if (Ref<SceneObject> found = above->GameObject(); Receives<Role...>(*found)) return found;
    return {};
}

}  // namespace Engine
