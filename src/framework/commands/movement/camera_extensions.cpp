#include "framework/commands/movement/camera_extensions.h"

#include "engine/drawing/camera.h"
#include "framework/core/refuse.h"

namespace Vantor::CameraExtensions {
namespace {

bool IsThere(const Engine::Ref<Engine::Camera>& camera) { return camera || Refuse("Camera", "Camera is null"); }

bool IsInViewport(Engine::Vector3 point) { return point.X >= 0 && point.X <= 1 && point.Y >= 0 && point.Y <= 1; }

}  // namespace

bool IsPixelOnScreen(const Engine::Ref<Engine::Camera>& camera, Engine::Vector3 pixel) {
    return IsThere(camera) && IsInViewport(camera->ScreenToViewportPoint(pixel));
}

bool IsWorldPositionOnScreen(const Engine::Ref<Engine::Camera>& camera, Engine::Vector3 position) {
    return IsThere(camera) && IsInViewport(camera->WorldToViewportPoint(position));
}

bool IsInFrontOfCamera(const Engine::Ref<Engine::Camera>& camera, Engine::Vector3 position) {
    return IsThere(camera) && camera->WorldToScreenPoint(position).Z > 0;
}

bool IsInFrontOfCamera(const Engine::Ref<Engine::Camera>& camera, const Engine::Transform& transform) {
    return IsInFrontOfCamera(camera, transform.Position());
}

}  // namespace Vantor::CameraExtensions
