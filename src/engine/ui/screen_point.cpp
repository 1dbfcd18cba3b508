/*
 * Converts between world, screen and an element's own coordinates. A null camera means that world
 * X and Y already are screen coordinates, and CameraOf returns null for overlay canvases to fit
 * that rule.
 */
#include "engine/ui/screen_point.h"

#include "engine/core/scene_object.h"
#include "engine/drawing/camera.h"
#include "engine/ui/canvas.h"

namespace Engine {

Vector2 WorldToScreenPoint(const Ref<Camera>& camera, Vector3 world) {
    return camera ? camera->WorldToScreenPoint(world).XY() : world.XY();
}

bool ScreenToLocalPoint(const RectTransform& rect, Vector2 screen, const Ref<Camera>& camera, Vector2& local) {
    const Transform::Place place = rect.WorldPlace();
    const Affine flat =
        camera ? camera->View().ToPixels(place) : Affine{place.Right.XY(), place.Up.XY(), place.Origin.XY()};
    return flat.Back(screen, local);
}

bool RectContainsScreenPoint(const RectTransform& rect, Vector2 screen, const Ref<Camera>& camera) {
    Vector2 local;
    // The point is tested only if the conversion succeeded; otherwise local holds nothing of use.
    return ScreenToLocalPoint(rect, screen, camera, local) && rect.Rect().Contains(local);
}

Ref<Camera> CameraOf(const SceneObject& object) {
    // Nested canvases are climbed to the outermost, whose camera counts for all of them.
    Ref<Canvas> canvas = object.GetComponentInParent<Canvas>();
    while (canvas && canvas->Around()) canvas = canvas->Around();
    return canvas && !canvas->IsOverlay() ? canvas->SeenBy() : nullptr;
}

}  // namespace Engine
