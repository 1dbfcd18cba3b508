/*
 * Sizes and places interface elements by their rectangle. The four corner setters go through
 * `SetCorner`, which turns the wanted place of a corner into one for the pivot and hands it to
 * `SetPositionOfPivot`. Setting one side reads the other back, so that it is kept.
 */
#include "framework/util/rect_transform_extension.h"

namespace RectTransformExtension {
namespace {

/// Puts the corner there that lies at `corner` of the element, 0 or 1 in each direction.
void SetCorner(const Ref<RectTransform>& rt, Vector2 corner, Vector2 position) {
    // The pivot lies (pivot - corner) * size away from the corner. With pivot (0.5, 0.5), size
    // (100, 40) and corner {1, 1} wanted at (200, 100), the pivot goes to (150, 80).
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
    // Keeps Z, so moving an element in its plane does not change its depth.
    rt->LocalPosition(Vector3(newPos, rt->LocalPosition().Z));
}
void SetLeftBottomPosition(const Ref<RectTransform>& rt, Vector2 newPos) { SetCorner(rt, {0, 0}, newPos); }
void SetLeftTopPosition(const Ref<RectTransform>& rt, Vector2 newPos) { SetCorner(rt, {0, 1}, newPos); }
void SetRightBottomPosition(const Ref<RectTransform>& rt, Vector2 newPos) { SetCorner(rt, {1, 0}, newPos); }
void SetRightTopPosition(const Ref<RectTransform>& rt, Vector2 newPos) { SetCorner(rt, {1, 1}, newPos); }

void SetRectTransformParent(const Ref<RectTransform>& rt, const Ref<Transform>& trans) {
    rt->Parent(trans);
    // The offsets are read after the change of parent; X is kept, Y is cleared.
    rt->OffsetMin({rt->OffsetMin().X, 0});
    rt->OffsetMax({rt->OffsetMax().X, 0});
    rt->LocalPosition({0, 0, 0});
}
void RepositionToRectTransform(const Ref<RectTransform>& rt, const Ref<RectTransform>& trans) {
    // Copies numbers alone: parent, anchors and pivot of `rt` stay its own.
    rt->OffsetMin(trans->OffsetMin());
    rt->OffsetMax(trans->OffsetMax());
    rt->LocalPosition(trans->LocalPosition());
}

}  // namespace RectTransformExtension
