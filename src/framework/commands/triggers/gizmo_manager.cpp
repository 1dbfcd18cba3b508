/*
 * Collects markers in world space in a list kept in the engine's run state, until a tool takes
 * them.
 */
#include "framework/commands/triggers/gizmo_manager.h"

#include <algorithm>

#include "engine/core/runtime.h"
#include "engine/core/transform.h"
#include "engine/physics/collider.h"

namespace Vantor {

void GizmoManager::DrawSphereColliderGizmo(const Engine::SphereCollider& collider, Engine::Color color) {
    const Engine::Transform& place = *collider.Transform();
    const Engine::Vector3 scale = place.WorldScale();
    // Size is a diameter, and the largest axis counts: radius 0.5 under scale (1, 3, 2) gives 2 *
    // 0.5 * 3 = 3 each way.
    const float across = 2 * collider.Radius() * std::max({scale.X, scale.Y, scale.Z});
    Engine::RunState<GizmoManager>()._drawn.push_back(
        {Gizmo::Kind::Sphere, place.PointToWorld(collider.Center()), {across, across, across}, {}, color});
}

void GizmoManager::DrawBoxColliderGizmo(const Engine::BoxCollider& collider, Engine::Color color) {
    // Scale goes into the size and rotation is kept apart, so whoever draws the box must still
    // turn it.
    const Engine::Transform& place = *collider.Transform();
    Engine::RunState<GizmoManager>()._drawn.push_back({Gizmo::Kind::Box, place.PointToWorld(collider.Center()),
                                                       collider.Size() * place.WorldScale(), place.Rotation(), color});
}

void GizmoManager::DrawIcon(Engine::Vector3 position, std::string path) {
    Engine::RunState<GizmoManager>()._drawn.push_back(
        {.What = Gizmo::Kind::Icon, .Center = position, .Icon = std::move(path)});
}

std::vector<GizmoManager::Gizmo> GizmoManager::TakeDrawn() {
    // Leaves the list empty, so a marker is handed out once.
    return std::exchange(Engine::RunState<GizmoManager>()._drawn, {});
}

}  // namespace Vantor
