#pragma once

#include "engine/core/transform.h"

namespace Engine {

/// Places in the units of the canvas that an element is on. Unlike places in the world they still hold when the window
/// changes its size. For what is on no canvas of the screen's size, and without an element, they are the world's own.
class CanvasUnits {
  public:
    CanvasUnits() = default;
    explicit CanvasUnits(const Ref<Transform>& element);

    /// False when the canvas is gone; reading a place throws then.
    bool Exist() const { return !_isOnCanvas || _canvas; }
    Vector3 FromWorld(Vector3 place) const { return _isOnCanvas ? _canvas->PointToLocal(place) : place; }
    Vector3 ToWorld(Vector3 place) const { return _isOnCanvas ? _canvas->PointToWorld(place) : place; }
    /// A way has no beginning, only a direction and a length.
    Vector3 WayFromWorld(Vector3 way) const { return FromWorld(way) - FromWorld({}); }

  private:
    Ref<Transform> _canvas;
    bool _isOnCanvas = false;
};

}  // namespace Engine
