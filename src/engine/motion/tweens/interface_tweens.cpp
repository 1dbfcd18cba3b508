/*
 * Builds tweens for interface elements and materials. Each function pairs a way to read a value
 * with a way to write it and hands both to `Animate` with the end value and the duration. Elements
 * are held by `Ref`, a material by a weak pointer.
 */
#include "engine/motion/tweens/interface_tweens.h"

#include "engine/core/transform.h"

namespace Engine {

Tween FadeTo(Ref<Graphic> graphic, float alpha, float seconds) {
    auto get = [](Graphic& shown) { return shown.Color().A; };
    // Sets only the alpha in the colour of the moment, so changes that something else makes to
    // red, green and blue meanwhile are kept.
    auto set = [](Graphic& shown, float value) { shown.Color(shown.Color().WithAlpha(value)); };
    return Animate(PropertyOf(graphic, get, set), alpha, seconds);
}

Tween FadeTo(Ref<CanvasGroup> group, float alpha, float seconds) {
    // The same name is given twice: one overload reads and the other writes.
    return Animate(PropertyOf(group, &CanvasGroup::Alpha, &CanvasGroup::Alpha), alpha, seconds);
}

Tween ColorTo(Ref<Graphic> graphic, Color color, float seconds) {
    return Animate(PropertyOf(graphic, &Graphic::Color, &Graphic::Color), color, seconds);
}

Tween FillTo(Ref<Image> image, float amount, float seconds) {
    return Animate(PropertyOf(image, &Image::FillAmount, &Image::FillAmount), amount, seconds);
}

Tween MaxFontSizeTo(Ref<Label> label, float size, float seconds) {
    return Animate(PropertyOf(label, &Label::MaxFontSize, &Label::MaxFontSize), size, seconds);
}

Tween MoveAnchoredTo(Ref<RectTransform> element, Vector2 position, float seconds) {
    return Animate(PropertyOf(element, &RectTransform::AnchoredPosition, &RectTransform::AnchoredPosition), position,
                   seconds);
}

Tween SizeTo(Ref<RectTransform> element, Vector2 sizeDelta, float seconds) {
    return Animate(PropertyOf(element, &RectTransform::SizeDelta, &RectTransform::SizeDelta), sizeDelta, seconds);
}

Tween MaterialTo(const std::shared_ptr<Material>& material, std::string property, float value, float seconds) {
    // Held weakly: the tween ends with what it changes.
    std::weak_ptr<Material> held = material;
    // The first function tells whether the material still exists. It has to be asked before the
    // other two, which use the locked pointer without a check.
    ValueStep<float>::Target number{[held] { return !held.expired(); },
                                    [held, property] { return held.lock()->GetFloat(property); },
                                    [held, property](float next) { held.lock()->SetFloat(property, next); }};
    return Animate(std::move(number), value, seconds);
}

}  // namespace Engine
