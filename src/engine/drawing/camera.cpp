/*
 * Converts between world, screen and viewport coordinates for a camera without perspective.
 * PixelRect turns the viewport's shares into pixels, View combines them with the transform into a
 * CameraView, and that does the conversions. Cameras enter and leave the list of Drawing, which
 * Main searches.
 */
#include "engine/drawing/camera.h"

#include "engine/core/scene_object.h"
#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/texture.h"

namespace Engine {

Vector3 CameraView::ToPixels(Vector3 world) const {
    Vector3 seen = world - Eye;
    if (!Turn.IsIdentity()) seen = Turn.Rotate(seen);
    return Vector3(Middle + seen.XY() * PixelsPerUnit, seen.Z);
}

// Undoes ToPixels in reverse order: middle and scale first, then the turn, then the eye.
Vector3 CameraView::ToWorld(Vector3 pixels) const {
    return Turn.Inverse().Rotate(Vector3((pixels.XY() - Middle) / PixelsPerUnit, pixels.Z)) + Eye;
}

Affine CameraView::ToPixels(const Transform::Place& place) const {
    // Axes are directions, so they are turned and scaled but not shifted by the eye; only the
    // origin takes the full conversion.
    auto turned = [&](Vector3 axis) { return (Turn.IsIdentity() ? axis : Turn.Rotate(axis)).XY() * PixelsPerUnit; };
    return {turned(place.Right), turned(place.Up), ToPixels(place.Origin).XY()};
}

Ref<Camera> Camera::Main() {
    for (Camera* camera : Drawing::Current().Cameras())
        if (camera->GameObject()->Tag() == "MainCamera") return camera;
    return nullptr;
}

Rect Camera::PixelRect() const {
    Vector2 size;
    if (_targetTexture) {
        size = {float(_targetTexture->Width()), float(_targetTexture->Height())};
    } else {
        const Screen& screen = Drawing::Current().Screen();
        size = {float(screen.Width()), float(screen.Height())};
    }
    return {_viewport.X * size.X, _viewport.Y * size.Y, _viewport.Width * size.X, _viewport.Height * size.Y};
}

CameraView Camera::View() const {
    const Rect pixels = PixelRect();
    const Ref<Engine::Transform> transform = Transform();
    // The size is half the visible height: 1080 pixels at size 5 give 108 pixels per unit, so a
    // point 2 units right of an unturned camera lies 216 pixels right of the middle.
    return {transform->Position(), transform->Rotation().Inverse(), pixels.Center(), pixels.Height / (2 * _size)};
}

Vector3 Camera::ScreenToViewportPoint(Vector3 screen) const {
    const Rect pixels = PixelRect();
    // Measured from the corner of the camera's own rectangle: in one that starts at 960 and is 960
    // wide, x = 1440 gives 0.5.
    return {(screen.X - pixels.X) / pixels.Width, (screen.Y - pixels.Y) / pixels.Height, screen.Z};
}

Vector3 Camera::ViewportToScreenPoint(Vector3 viewport) const {
    const Rect pixels = PixelRect();
    return {pixels.X + viewport.X * pixels.Width, pixels.Y + viewport.Y * pixels.Height, viewport.Z};
}

void Camera::JoinModules() { Drawing::Current().Add(*this); }
void Camera::LeaveModules() { Drawing::Current().Remove(*this); }

}  // namespace Engine
