/*
 * Signs colliders in and out of the shared `Colliders` module and gives each kind its measures in
 * world space, which that module asks for whenever it refits a body.
 */
#include "engine/physics/collider.h"

#include <algorithm>
#include <cmath>

#include "engine/physics/colliders.h"

namespace Engine {

void Collider::JoinModules() { Application::Current().Get<Colliders>().Add(*this); }
void Collider::LeaveModules() { Application::Current().Get<Colliders>().Remove(*this); }

void SphereCollider::Form(Shape& shape, Vector3 worldScale) const {
    // A ball stays a ball: the largest scale counts. Radius 0.5 at a scale of (1, -3, 2) gives
    // 1.5.
    shape.Radius = _radius * std::max({std::abs(worldScale.X), std::abs(worldScale.Y), std::abs(worldScale.Z)});
}

void BoxCollider::Form(Shape& shape, Vector3 worldScale) const {
    Vector3 extents = Extents() * worldScale;
    // A mirrored scale must not leave negative extents, as they serve as clamping limits.
    shape.Extents = {std::abs(extents.X), std::abs(extents.Y), std::abs(extents.Z)};
}

void IgnoreCollision(Ref<Collider> one, Ref<Collider> other) {
    Application::Current().Get<Colliders>().Ignore(one, other);
}

bool AreTouching(const SceneObject& one, const SceneObject& other) {
    return Application::Current().Get<Colliders>().AreTouching(one.Id(), other.Id());
}

}  // namespace Engine
