/*
 * Writes the values of a style onto a label, an image or an effect.
 */
#include "presentation/styles/style_setting.h"

namespace Vantor::Style {

void ShadowSetting::ApplyTo(Engine::Ref<Engine::Shadow> effect) const {
    // Null when the object has no such effect and the style does not enable one.
    if (!effect) return;
    effect->Color(color);
    effect->Distance(distance);
}

void TextStyleSetting::StyleText(Engine::Label& text) const {
    text.Font(fontSetting.font);
    text.FontSize(static_cast<float>(fontSetting.size));
    text.FontStyle(fontSetting.style);
    text.Color(fontSetting.color);
}

void ImageStyleSetting::StyleImage(Engine::Image& image) const {
    // An image without a style sprite is still tinted below.
    if (imageSetting.sprite) image.Sprite(imageSetting.sprite);
    image.Color(imageSetting.color);
}

}  // namespace Vantor::Style
