#pragma once

#include "engine/drawing/affine.h"
#include "engine/maths/vector.h"

namespace Engine {

class Renderer;

/// Limits where the elements below its own are seen and touched.
class IClip {
  public:
    virtual ~IClip() = default;
    /// One `PushClip` or `PushMask`; the canvas pops it.
    virtual void Push(Renderer& renderer, const Affine& place, Rect area) const = 0;
    /// Whether the point, in the element's own units, is inside.
    virtual bool Shows(Vector2 point, Rect area) const { return area.Contains(point); }
    /// Whether the element itself is drawn as well.
    virtual bool ShowsItself() const { return true; }
};

}  // namespace Engine
