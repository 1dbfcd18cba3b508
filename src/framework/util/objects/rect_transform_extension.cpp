/*
 * Reads and sets the size and place of interface elements and converts places between them and the
 * screen. The four corner setters go through SetCorner, which works out where the pivot belongs
 * and leaves the move to SetPositionOfPivot. SetWidth and SetHeight go through SetSize and pass
 * the other measure on as it is.
 */
#include "framework/util/objects/rect_transform_extension.h"

#include <algorithm>
#include <ranges>

#include "engine/drawing/camera.h"
#include "engine/drawing/screen.h"
#include "engine/ui/canvas.h"

namespace RectTransformExtension {
namespace {

/// Puts the corner there that lies at `corner` of the element, 0 or 1 in each direction.
void SetCorner(const Ref<RectTransform>& rt, Vector2 corner, Vector2 position) {
    // With a size of 100 by 40 and the pivot at (0.5, 0.5), putting corner (1, 1) at (200, 100)
    // moves the pivot to (150, 80).
    SetPositionOfPivot(rt, position + (rt->Pivot() - corner) * GetSize(rt));
}

}  // namespace

float GetWidth(const Ref<RectTransform>& rt) { return rt->Rect().Width; }
float GetHeight(const Ref<RectTransform>& rt) { return rt->Rect().Height; }
Vector2 GetSize(const Ref<RectTransform>& rt) { return rt->Rect().Size(); }
void SetSize(const Ref<RectTransform>& rt, Vector2 newSize) { rt->Size(newSize); }
void SetWidth(const Ref<RectTransform>& rt, float newSize) { SetSize(rt, {newSize, GetHeight(rt)}); }
void SetHeight(const Ref<RectTransform>& rt, float newSize) { SetSize(rt, {GetWidth(rt), newSize}); }

void SetDefaultScale(const Ref<RectTransform>& rt) { rt->LocalScale({1, 1, 1}); }
void SetPivotAndAnchors(const Ref<RectTransform>& rt, Vector2 aVec) {
    rt->Pivot(aVec);
    rt->AnchorMin(aVec);
    rt->AnchorMax(aVec);
}
void SetPositionOfPivot(const Ref<RectTransform>& rt, Vector2 newPos) {
    rt->LocalPosition(Vector3(newPos, rt->LocalPosition().Z));
}
void SetLeftBottomPosition(const Ref<RectTransform>& rt, Vector2 newPos) { SetCorner(rt, {0, 0}, newPos); }
void SetLeftTopPosition(const Ref<RectTransform>& rt, Vector2 newPos) { SetCorner(rt, {0, 1}, newPos); }
void SetRightBottomPosition(const Ref<RectTransform>& rt, Vector2 newPos) { SetCorner(rt, {1, 0}, newPos); }
void SetRightTopPosition(const Ref<RectTransform>& rt, Vector2 newPos) { SetCorner(rt, {1, 1}, newPos); }

void SetRectTransformParent(const Ref<RectTransform>& rt, const Ref<Transform>& trans) {
    // The parent comes first because offsets and local position are measured against it. The
    // horizontal offsets are written back as read, only the vertical ones become 0. The local
    // position is set last, since changing offsets can move the element.
    rt->Parent(trans);
    rt->OffsetMin({rt->OffsetMin().X, 0});
    rt->OffsetMax({rt->OffsetMax().X, 0});
    rt->LocalPosition({0, 0, 0});
}
void RepositionToRectTransform(const Ref<RectTransform>& rt, const Ref<RectTransform>& trans) {
    // Copies the bare numbers, which mean the same place only if both elements have matching
    // parents, anchors and pivots.
    rt->OffsetMin(trans->OffsetMin());
    rt->OffsetMax(trans->OffsetMax());
    rt->LocalPosition(trans->LocalPosition());
}
Vector2 switchToRectTransform(const Ref<RectTransform>& from, const Ref<RectTransform>& to) {
    auto pivotFromCorner = [](const Ref<RectTransform>& rt) {
        // Where a rect is measured from its pivot, this comes to 0: width 100, pivot 0.5 and X -50
        // give 50 - 50.
        return GetSize(rt) * rt->Pivot() + Vector2(rt->Rect().X, rt->Rect().Y);
    };
    // An overlay measures in pixels: a place in its world is one on the screen.
    Vector3 screen = from->Position() + Vector3(pivotFromCorner(from), 0);
    Vector3 local = to->PointToLocal(screen);
    // The local point is the distance from the pivot of the target, so it is added to where that
    // one hangs: (10, 20) and (30, -5) give (40, 15) if both corner terms are 0.
    return to->AnchoredPosition() + Vector2(local.X, local.Y) - pivotFromCorner(to);
}

Rect GetScreenRect(const Ref<RectTransform>& rt) {
    std::array<Vector3, 4> corners;
    return GetScreenRect(rt, corners);
}
Rect GetScreenRect(const Ref<RectTransform>& rt, std::array<Vector3, 4>& corners) {
    corners = rt->WorldCorners();
    for (Vector3& corner : corners) corner.Z = 0;
    // All four corners are compared because in a turned element any of them can be the outermost:
    // (0, 5), (5, 10), (10, 5) and (5, 0) give a rectangle at (0, 0), 10 wide and 10 high.
    auto [left, right] = std::ranges::minmax(corners | std::views::transform(&Vector3::X));
    auto [bottom, top] = std::ranges::minmax(corners | std::views::transform(&Vector3::Y));
    return {left, bottom, right - left, top - bottom};
}
Rect GetScreenRect(const Ref<RectTransform>& rt, const Ref<Engine::Canvas>& canvas) {
    Ref<Engine::Camera> camera = canvas->SeenBy();
    auto corners = rt->WorldCorners();
    Vector3 topLeft = corners[1], bottomRight = corners[3];
    // Without a camera the world corners are taken as pixels already.
    if (camera) {
        topLeft = camera->WorldToScreenPoint(topLeft);
        bottomRight = camera->WorldToScreenPoint(bottomRight);
    }
    auto height = static_cast<float>(Engine::Drawing::Current().Screen().Height());
    // Y is flipped to count from the top: on a screen 1080 high, a top at 1000 and a bottom at 900
    // give Y 80 and height 100.
    return {topLeft.X, height - topLeft.Y, bottomRight.X - topLeft.X, topLeft.Y - bottomRight.Y};
}

}  // namespace RectTransformExtension
