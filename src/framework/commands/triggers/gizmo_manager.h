#pragma once

#include <string>
#include <vector>

#include "engine/maths/color.h"
#include "engine/maths/quaternion.h"

namespace Engine {
class BoxCollider;
class SphereCollider;
}  // namespace Engine

namespace Vantor {

/// Notes the markers by which an author's tool shows volumes. The game asks for none and draws none.
class GizmoManager {
  public:
    struct Gizmo {
        enum class Kind { Sphere, Box, Icon };

        Kind What;
        /// In the world.
        Engine::Vector3 Center, Size;
        Engine::Quaternion Rotation;
        Engine::Color Color;
        std::string Icon;
    };

    static void DrawSphereColliderGizmo(const Engine::SphereCollider& collider, Engine::Color color);
    static void DrawBoxColliderGizmo(const Engine::BoxCollider& collider, Engine::Color color);
    static void DrawIcon(Engine::Vector3 position, std::string path);
    /// Since they were last taken.
    static std::vector<Gizmo> TakeDrawn();

  private:
    std::vector<Gizmo> _drawn;
};

}  // namespace Vantor
