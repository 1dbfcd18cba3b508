#pragma once

#include "engine/core/transform.h"

namespace Engine {

class Camera;

// Between places in the world and pixels from the lower left of the screen; without a camera they are the same, as on
// an overlay canvas.

Vector2 WorldToScreenPoint(const Ref<Camera>& camera, Vector3 world);
/// In the rectangle's own units, from its pivot. False where the rectangle is seen from the side.
bool ScreenToLocalPoint(const RectTransform& rect, Vector2 screen, const Ref<Camera>& camera, Vector2& local);
bool RectContainsScreenPoint(const RectTransform& rect, Vector2 screen, const Ref<Camera>& camera = nullptr);

/// What an element covers, in the units of another one.
Rect AreaIn(const RectTransform& frame, const RectTransform& element);

/// The camera through which the canvas around an object is seen; none for an overlay.
Ref<Camera> CameraOf(const SceneObject& object);

}  // namespace Engine
