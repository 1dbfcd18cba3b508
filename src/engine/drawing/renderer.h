#pragma once

#include <memory>

#include "engine/core/color.h"
#include "engine/core/vector.h"
#include "engine/drawing/affine.h"
#include "engine/drawing/brush.h"

namespace Engine {

class TextLayout;
class Texture;

/// Draws frames into a texture. Each frame names all that is to be seen, from the back to the front; only what differs
/// from the frame before is painted again.
///
/// Areas are given in any units; `place` turns these units into pixels from the lower left. Unturned areas are set to
/// whole pixels, so that a sprite in its own size is copied and neighbours leave no gap.
class Renderer {
  public:
    Renderer();
    ~Renderer();

    void Begin(int width, int height);
    void Draw(const Affine& place, Rect area, const Brush& brush);
    /// The text in its own colours, set into `area` as its style says. Sharp at any scale.
    void Draw(const Affine& place, Rect area, TextLayout& text, float opacity = 1);

    /// Until the matching `Pop`, only what lies inside `area` shows.
    void PushClip(const Affine& place, Rect area);
    /// Until the matching `Pop`, all shows only as far as this brush would cover it.
    void PushMask(const Affine& place, Rect area, const Brush& brush);
    void Pop();

    /// Paints the frame. `target` must be the same texture as last time, or a new one. Gives false when nothing
    /// changed.
    bool End(const std::shared_ptr<Texture>& target);

  private:
    struct State;
    std::unique_ptr<State> _state;
};

}  // namespace Engine
