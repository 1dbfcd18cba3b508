#pragma once

#include <memory>
#include <string>

#include "engine/drawing/material.h"
#include "engine/motion/tweens/tween.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace Engine {

/// Pictures, texts, and whole groups of elements.
Tween FadeTo(Ref<Graphic> graphic, float alpha, float seconds);
Tween FadeTo(Ref<CanvasGroup> group, float alpha, float seconds);
Tween ColorTo(Ref<Graphic> graphic, Color color, float seconds);

Tween FillTo(Ref<Image> image, float amount, float seconds);
/// Of a label with automatic size.
Tween MaxFontSizeTo(Ref<Label> label, float size, float seconds);

/// Relative to its anchors; `MoveTo` moves it in pixels of the canvas.
Tween MoveAnchoredTo(Ref<RectTransform> element, Vector2 position, float seconds);
Tween SizeTo(Ref<RectTransform> element, Vector2 sizeDelta, float seconds);

/// A number of a material, as long as somebody uses that.
Tween MaterialTo(const std::shared_ptr<Material>& material, std::string property, float value, float seconds);

}  // namespace Engine
