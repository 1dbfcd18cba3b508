/*
 * Works out how far a pulled page corner can go and where the sheet then folds.
 */
#include "game/screens/books/page_fold.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Tovrik::Wrenfold {

using Engine::Vector2;

namespace {

// A point beyond reach is drawn straight back onto the circle: with reach 10, (30, 0) from the
// post becomes (10, 0).
Vector2 Tethered(Vector2 point, Vector2 post, float reach) {
    const float distance = (point - post).Length();
    return distance <= reach ? point : post + (point - post) * (reach / distance);
}

}  // namespace

PageFold::PageFold(Vector2 middle, Vector2 pageSize)
    : _spineBottom(middle - Vector2{0, pageSize.Y / 2}),
      _spineTop(middle + Vector2{0, pageSize.Y / 2}),
      _edgeBottomRight(_spineBottom + Vector2{pageSize.X, 0}),
      _edgeBottomLeft(_spineBottom - Vector2{pageSize.X, 0}),
      radius1(pageSize.X),
      radius2(pageSize.Length()) {}

Vector2 PageFold::CalculateCornerPosition(Vector2 hand) const {
    // The second pull moves only points below the bottom edge, and cannot undo the first.
    return Tethered(Tethered(hand, _spineBottom, radius1), _spineTop, radius2);
}

PageFold::Line PageFold::Calc_T0_T1_Angle(Vector2 corner, Vector2 bookCorner) const {
    // The fold stands square on the corner's way, half-way along it.
    const Vector2 halfway = (corner + bookCorner) * 0.5f;
    const Vector2 across = bookCorner.X > _spineBottom.X ? bookCorner - corner : corner - bookCorner;
    // The floor keeps the tilt short of a quarter turn, where `tan` would run away.
    const float tilt = std::atan2(across.Y, std::max(across.X, 0.001f));
    // With `bookCorner` (10, 0) and `corner` (6, 4), halfway is (8, 2), the tilt -45 degrees and
    // the foot at 8 - 2 = 6.
    const float footX = normalizeT1X(halfway.X - (bookCorner.Y - halfway.Y) * std::tan(tilt), bookCorner);
    return {{footX, _spineBottom.Y}, tilt * 180 / std::numbers::pi_v<float>};
}

// Keeps the foot on the turning page's side of the spine.
float PageFold::normalizeT1X(float x, Vector2 bookCorner) const {
    return bookCorner.X > _spineBottom.X ? std::max(x, _spineBottom.X) : std::min(x, _spineBottom.X);
}

}  // namespace Tovrik::Wrenfold
