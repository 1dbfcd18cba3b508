/*
 * Remembers where an object rests and can put it back. Interface elements keep their anchored
 * position plus the local depth, other objects their local position.
 */
#include "framework/util/objects/resting_place.h"

#include "engine/core/scene_object.h"

namespace Vantor {

RestingPlace::RestingPlace(const Engine::Transform& object) : _place(object.LocalPosition()) {
    if (const auto element = object.GameObject()->RectTransform())
        _place = Engine::Vector3(element->AnchoredPosition(), _place.Z);
}

void RestingPlace::Restore(Engine::Transform& object) const {
    const auto element = object.GameObject()->RectTransform();
    if (!element) return object.LocalPosition(_place);
    object.LocalPosition(Engine::Vector3(object.LocalPosition().XY(), _place.Z));
    element->AnchoredPosition(_place.XY());
}

Engine::Vector3 RestingPlace::InWorld(Engine::Transform& object) const {
    // The present place is saved before Restore moves the object, so that it can return there once
    // the world position is read.
    const RestingPlace now(object);
    Restore(object);
    const Engine::Vector3 position = object.Position();
    now.Restore(object);
    return position;
}

}  // namespace Vantor
