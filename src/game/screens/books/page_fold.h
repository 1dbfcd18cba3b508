#pragma once

#include "engine/maths/vector.h"

namespace Tovrik::Wrenfold {

/// How a sheet of an open book folds when a bottom corner is pulled. Points are in the book's own space.
class PageFold {
  public:
    struct Line {
        /// Where it meets the bottom edge of the book.
        Engine::Vector2 Foot;
        /// From upright, against the clock.
        float Degrees;
    };

    PageFold() = default;
    PageFold(Engine::Vector2 middle, Engine::Vector2 pageSize);

    Engine::Vector2 SpineBottom() const { return _spineBottom; }
    Engine::Vector2 EdgeBottomLeft() const { return _edgeBottomLeft; }
    Engine::Vector2 EdgeBottomRight() const { return _edgeBottomRight; }

    /// As near to the hand as the corner gets without tearing the sheet from the spine.
    Engine::Vector2 CalculateCornerPosition(Engine::Vector2 hand) const;
    /// The fold that brings the corner from where it lay, `bookCorner`, to `corner`.
    Line Calc_T0_T1_Angle(Engine::Vector2 corner, Engine::Vector2 bookCorner) const;

  private:
    float normalizeT1X(float x, Engine::Vector2 bookCorner) const;

    Engine::Vector2 _spineBottom, _spineTop, _edgeBottomRight, _edgeBottomLeft;
    /// The width of a page, and its diagonal.
    float radius1 = 0, radius2 = 0;
};

}  // namespace Tovrik::Wrenfold
