#include "engine/ui/events/screen_point.h"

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
    return ScreenToLocalPoint(rect, screen, camera, local) && rect.Rect().Contains(local);
}

Rect AreaIn(const RectTransform& frame, const RectTransform& element) {
    const Rect area = element.Rect();
    const Vector2 low = frame.PointToLocal(element.PointToWorld(Vector3(area.Min()))).XY();
    const Vector2 high = frame.PointToLocal(element.PointToWorld(Vector3(area.Max()))).XY();
    return {low.X, low.Y, high.X - low.X, high.Y - low.Y};
}

Ref<Camera> CameraOf(const SceneObject& object) {
    const Ref<Canvas> canvas = Canvas::Of(object);
    return canvas && !canvas->IsOverlay() ? canvas->SeenBy() : nullptr;
}

}  // namespace Engine
