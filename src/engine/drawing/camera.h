#pragma once

#include <memory>

#include "engine/core/component.h"
#include "engine/core/transform.h"
#include "engine/drawing/affine.h"
#include "engine/maths/color.h"

namespace Engine {

class Texture;

/// How a camera sees the world: worked out once, used for all that it draws.
struct CameraView {
    Vector3 Eye;
    /// From the world's axes to the camera's.
    Quaternion Turn;
    Vector2 Middle;
    float PixelsPerUnit = 1;

    /// Pixels from the lower left; z is the distance in front of the camera.
    Vector3 ToPixels(Vector3 world) const;
    Vector3 ToWorld(Vector3 pixels) const;
    /// For what lies in a plane: from its units to pixels.
    Affine ToPixels(const Transform::Place& place) const;
};

/// Films a part of the world, without perspective. The one whose object has the tag "MainCamera" is the main one.
class Camera : public Component {
  public:
    /// The first that is enabled, or none.
    static Ref<Camera> Main();

    /// No camera here has a perspective.
    static constexpr bool Orthographic() { return true; }
    /// Half the height of what it sees, in units of the world.
    float OrthographicSize() const { return _size; }
    void OrthographicSize(float size) { Change(_size, size); }
    /// A camera of higher depth draws over one of lower depth.
    float Depth() const { return _depth; }
    void Depth(float depth) { Change(_depth, depth); }
    /// What is seen where nothing is. Without alpha the cameras below show.
    Color BackgroundColor() const { return _backgroundColor; }
    void BackgroundColor(Color color) { Change(_backgroundColor, color); }
    /// Where it draws, in shares of the screen.
    Rect Viewport() const { return _viewport; }
    void Viewport(Rect viewport) { Change(_viewport, viewport); }
    /// One bit for each layer of scene objects that it sees.
    std::uint32_t CullingMask() const { return _cullingMask; }
    void CullingMask(std::uint32_t mask) { Change(_cullingMask, mask); }
    /// What it draws into; none is the screen.
    const std::shared_ptr<Texture>& TargetTexture() const { return _targetTexture; }
    void TargetTexture(std::shared_ptr<Texture> texture) { Change(_targetTexture, std::move(texture)); }

    /// In pixels from the lower left; z is the distance in front of the camera.
    Vector3 WorldToScreenPoint(Vector3 world) const { return View().ToPixels(world); }
    Vector3 ScreenToWorldPoint(Vector3 screen) const { return View().ToWorld(screen); }
    /// From 0 to 1 across what it shows.
    Vector3 WorldToViewportPoint(Vector3 world) const { return ScreenToViewportPoint(WorldToScreenPoint(world)); }
    Vector3 ViewportToWorldPoint(Vector3 viewport) const { return ScreenToWorldPoint(ViewportToScreenPoint(viewport)); }
    Vector3 ScreenToViewportPoint(Vector3 screen) const;
    Vector3 ViewportToScreenPoint(Vector3 viewport) const;

    /// Where it draws, in pixels.
    Rect PixelRect() const;
    CameraView View() const;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("OrthographicSize", &Camera::_size)
            .Field("Depth", &Camera::_depth)
            .Field("BackgroundColor", &Camera::_backgroundColor)
            .Field("Viewport", &Camera::_viewport)
            .Field("CullingMask", &Camera::_cullingMask);
    }

  private:
    void JoinModules() final;
    void LeaveModules() final;

    template <class T>
    static void Change(T& value, std::type_identity_t<T> next) {
        if (value == next) return;
        value = std::move(next);
        PictureChanged();
    }

    float _size = 5, _depth = 0;
    Color _backgroundColor = Color::Black();
    Rect _viewport{0, 0, 1, 1};
    std::uint32_t _cullingMask = ~0u;
    std::shared_ptr<Texture> _targetTexture;
};

}  // namespace Engine
