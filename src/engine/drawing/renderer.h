#pragma once

#include <memory>

#include "engine/drawing/affine.h"
#include "engine/drawing/brush.h"
#include "engine/maths/color.h"
#include "engine/maths/vector.h"

namespace Engine {

struct PixelRect;
class TextLayout;
class Texture;

/// Draws frames into a texture. Each frame names all that is to be seen, from the back to the front; only what differs
/// from the frame before is painted again.
///
/// Areas are given in any units; `place` turns these units into pixels from the lower left. What rests and is not
/// turned is set to whole pixels, so that it is sharp and neighbours leave no gap; what moves slowly is placed to a
/// fraction of a pixel, so that it does not jerk.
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
    /// All until the matching `Pop` fades as one picture: what is hidden in it stays hidden.
    void PushGroup(float opacity);
    void Pop();

    /// Paints the frame. `target` must be the same texture as last time, or a new one. Gives false when nothing
    /// changed.
    bool End(const std::shared_ptr<Texture>& target);
    /// Holds all that `End` has changed.
    PixelRect Painted() const;

    /// False while the same frame once more might come out differently: something is about to come to rest.
    bool IsSettled() const;
    /// Between frames: all that the next one draws counts as resting.
    void Settle();

  private:
    struct State;
    std::unique_ptr<State> _state;
};

}  // namespace Engine
