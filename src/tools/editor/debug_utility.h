#pragma once

#include <string>
#include <vector>

#include "engine/core/ordered_map.h"
#include "engine/core/scene_object.h"
#include "engine/maths/color.h"
#include "tools/editor/editor_singleton.h"

namespace Vantor {

struct HighlightRequest {
    std::int32_t Id;
    Engine::Color Colour;
    /// Seconds left.
    double Time;
};

/// Highlights objects in an editor's list, and draws helping lines into its view of the scene. The game has neither.
class DebugUtility : public EditorSingleton<DebugUtility>, public IEditor {
  public:
    using Requests = Engine::OrderedMap<std::int32_t, HighlightRequest>;

    static constexpr const char* DEBUG_ENABLED = "WRENFOLD_EDITOR";
    static constexpr double HierarchyItemDisplayTime = 4, UpdateIntervalInMilliseconds = 1000;
    static constexpr float DebugDisplayTime = 5;

    /// For a minute at most. A second request takes the new colour and the longer time.
    static void ColourHierarchy(const Engine::Ref<Engine::SceneObject>& object, Engine::Color colour, double seconds);
    static void ColourHierarchy(const Engine::Component&, Engine::Color, double) {}
    static Requests& HighlightRequests();
    static bool IsInfrontOfSceneViewCamera(Engine::Vector3) { return false; }

    /// Starts the timer, which ticks between frames by real time.
    void Initialise() override;
    void Reset() override {}
    static void OnDebugUpdate();

    /// The operations that data can call, one a line; with `includeInfo` also the types that they take.
    static std::string MethodsOfType(const Engine::TypeInfo& type, bool includeInfo);
    static std::string MethodsOfObject(const Engine::Component& object, bool includeInfo) {
        return MethodsOfType(object.Type(), includeInfo);
    }

    // Whatever they are given, these draw nothing without an editor.
    // clang-format off
    static constexpr auto DrawNothing = [](const auto&...) {};
    static constexpr auto DrawPoint = DrawNothing, DrawLine = DrawNothing, DrawRay = DrawNothing,
        DrawText = DrawNothing, DrawBounds = DrawNothing, DrawCircle = DrawNothing, DrawCone = DrawNothing,
        DrawSphereColliderGizmo = DrawNothing, DrawBoxColliderGizmo = DrawNothing;
    static constexpr auto DebugPoint = DrawNothing, DebugBounds = DrawNothing, DebugLocalCube = DrawNothing,
        DebugCircle = DrawNothing, DebugWireSphere = DrawNothing, DebugCylinder = DrawNothing, DebugCone = DrawNothing,
        DebugArrow = DrawNothing, DebugCapsule = DrawNothing;
    static constexpr auto DrawGizmoPoint = DrawNothing, DrawGizmoBounds = DrawNothing, DrawLocalGizmoCube = DrawNothing,
        DrawGizmoCircle = DrawNothing, DrawGizmoCylinder = DrawNothing, DrawGizmoCone = DrawNothing,
        DrawGizmoArrow = DrawNothing, DrawGizmoCapsule = DrawNothing;
    // clang-format on

  private:
    void Highlight(const Engine::Ref<Engine::SceneObject>& object, Engine::Color colour, double seconds);
};

}  // namespace Vantor
