/*
 * Holds the data of the shared looks and the small methods that put it on a label, an image or an
 * effect. Shadow and outline settings sit in a common base, to which the text and image styles add
 * their own part. Each Describe lists the fields by name, and a derived style describes its base
 * first.
 */
#pragma once

#include <memory>

#include "engine/drawing/sprite.h"
#include "engine/text/font.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/shadow.h"

// Looks that many labels or images share, each a JSON file of the content.
namespace Vantor::Style {

// StyleText writes all four to the label, whether the style set them or not, so a style that
// leaves out the size hands over 0.
struct FontSetting {
    std::shared_ptr<const Engine::Font> font;
    int size = 0;
    Engine::FontStyle style = Engine::FontStyle::Normal;
    Engine::Color color = Engine::Color::White();

    template <class Type>
    static void Describe(Type& type) {
        type.Field("font", &FontSetting::font)
            .Field("size", &FontSetting::size)
            .Field("style", &FontSetting::style)
            .Field("color", &FontSetting::color);
    }
};

struct ImageSetting {
    /// None leaves an image its own.
    std::shared_ptr<const Engine::Sprite> sprite;
    // Applied with or without a sprite, so a style that sets neither turns the image white.
    Engine::Color color = Engine::Color::White();
    // Kept in the file; an image keeps its own.
    Engine::DrawType imageType = Engine::DrawType::Simple;
    bool preserveAspect = false;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("sprite", &ImageSetting::sprite)
            .Field("color", &ImageSetting::color)
            .Field("imageType", &ImageSetting::imageType)
            .Field("preserveAspect", &ImageSetting::preserveAspect);
    }
};

// Serves outlines as well as shadows. ApplyTo does not look at enabled: an effect that is already
// on the object takes the colour and distance even when enabled is false.
struct ShadowSetting {
    /// Gives the effect to what does not have it; it takes none away.
    bool enabled = false;
    Engine::Color color = {0, 0, 0, 0.5f};
    Engine::Vector2 distance = {1, -1};

    void ApplyTo(Engine::Ref<Engine::Shadow> effect) const;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("enabled", &ShadowSetting::enabled)
            .Field("color", &ShadowSetting::color)
            .Field("distance", &ShadowSetting::distance);
    }
};

struct GraphicStyleSetting {
    ShadowSetting shadowSetting, outlineSetting;

    void StyleShadow(Engine::Ref<Engine::Shadow> shadow) const { shadowSetting.ApplyTo(shadow); }
    // An outline is a kind of shadow, so it goes through the same ApplyTo, with its own colour and
    // distance.
    void StyleOutline(Engine::Ref<Engine::Outline> outline) const { outlineSetting.ApplyTo(outline); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("shadowSetting", &GraphicStyleSetting::shadowSetting)
            .Field("outlineSetting", &GraphicStyleSetting::outlineSetting);
    }
};

struct TextStyleSetting : GraphicStyleSetting {
    FontSetting fontSetting;

    void StyleText(Engine::Label& text) const;

    template <class Type>
    static void Describe(Type& type) {
        // Describes the base into the same type, so shadowSetting and outlineSetting stand beside
        // fontSetting and not in a nested object.
        GraphicStyleSetting::Describe(type);
        type.Field("fontSetting", &TextStyleSetting::fontSetting);
    }
};

/// A text style for code that applies it by itself.
struct StyleSetting : TextStyleSetting {};

struct ImageStyleSetting : GraphicStyleSetting {
    ImageSetting imageSetting;

    void StyleImage(Engine::Image& image) const;

    template <class Type>
    static void Describe(Type& type) {
        // As with text styles, the effects stand on the same level as imageSetting.
        GraphicStyleSetting::Describe(type);
        type.Field("imageSetting", &ImageStyleSetting::imageSetting);
    }
};

}  // namespace Vantor::Style
