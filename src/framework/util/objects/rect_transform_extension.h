#pragma once

#include <array>

#include "engine/core/transform.h"

namespace Engine {
class Canvas;
}

/// Size and place of interface elements.
namespace RectTransformExtension {

using Engine::Rect;
using Engine::RectTransform;
using Engine::Ref;
using Engine::Transform;
using Engine::Vector2;
using Engine::Vector3;

float GetWidth(const Ref<RectTransform>& rt);
float GetHeight(const Ref<RectTransform>& rt);
Vector2 GetSize(const Ref<RectTransform>& rt);
/// Grows or shrinks about the pivot.
void SetSize(const Ref<RectTransform>& rt, Vector2 newSize);
void SetWidth(const Ref<RectTransform>& rt, float newSize);
void SetHeight(const Ref<RectTransform>& rt, float newSize);

void SetDefaultScale(const Ref<RectTransform>& rt);
void SetPivotAndAnchors(const Ref<RectTransform>& rt, Vector2 aVec);
/// Like the next four in the space of the parent, and without a change in depth.
void SetPositionOfPivot(const Ref<RectTransform>& rt, Vector2 newPos);
void SetLeftBottomPosition(const Ref<RectTransform>& rt, Vector2 newPos);
void SetLeftTopPosition(const Ref<RectTransform>& rt, Vector2 newPos);
void SetRightBottomPosition(const Ref<RectTransform>& rt, Vector2 newPos);
void SetRightTopPosition(const Ref<RectTransform>& rt, Vector2 newPos);

/// Hangs it below another element, as high as that one and in its middle.
void SetRectTransformParent(const Ref<RectTransform>& rt, const Ref<Transform>& trans);
void RepositionToRectTransform(const Ref<RectTransform>& rt, const Ref<RectTransform>& trans);
/// Where an element would have to hang in the place of `to`, so that it appears where `from` is.
Vector2 switchToRectTransform(const Ref<RectTransform>& from, const Ref<RectTransform>& to);

/// The upright rectangle around the element, in pixels from the lower left of the screen.
Rect GetScreenRect(const Ref<RectTransform>& rt);
/// The same, and the four corners on the screen.
Rect GetScreenRect(const Ref<RectTransform>& rt, std::array<Vector3, 4>& corners);
/// As that canvas shows it, measured from the upper left.
Rect GetScreenRect(const Ref<RectTransform>& rt, const Ref<Engine::Canvas>& canvas);

}  // namespace RectTransformExtension
