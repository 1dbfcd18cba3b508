#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/maths/color.h"
#include "engine/maths/vector.h"

namespace Engine {

class Font;

enum class FontStyle : std::uint32_t {
    Normal = 0,
    Bold = 1,
    Italic = 2,
    Underline = 4,
    LowerCase = 8,
    UpperCase = 16,
    SmallCaps = 32,
    Strikethrough = 64,
};
constexpr FontStyle operator|(FontStyle a, FontStyle b) {
    return static_cast<FontStyle>(static_cast<std::uint32_t>(a) | static_cast<std::uint32_t>(b));
}
constexpr FontStyle operator&(FontStyle a, FontStyle b) {
    return static_cast<FontStyle>(static_cast<std::uint32_t>(a) & static_cast<std::uint32_t>(b));
}
constexpr bool Has(FontStyle style, FontStyle bit) { return (style & bit) != FontStyle::Normal; }

enum class HorizontalAlignment { Left, Center, Right, Justified };
enum class VerticalAlignment { Top, Middle, Bottom };

/// A text or picture drawn once more behind itself.
struct TextEffect {
    bool Outline = false;
    Engine::Color Color = {0, 0, 0, 0.5f};
    /// An outline is drawn at this distance to all sides, a shadow once.
    Vector2 Distance = {1, -1};

    /// Calls `draw` with each distance at which there is a copy.
    template <class Call>
    void ForEachCopy(Call&& draw) const {
        if (!Outline) return draw(Distance);
        for (float x : {-1.0f, 0.0f, 1.0f})
            for (float y : {-1.0f, 0.0f, 1.0f})
                if (x != 0 || y != 0) draw(Distance * Vector2{x, y});
    }

    friend constexpr bool operator==(const TextEffect&, const TextEffect&) = default;
};

struct TextStyle {
    /// None: the game's standard font. Characters that a font lacks come from those that the system has.
    std::shared_ptr<const Engine::Font> Font;
    /// Height of the font in units of the area.
    float Size = 36;
    FontStyle Style = FontStyle::Normal;
    Engine::Color Color = Color::White();
    HorizontalAlignment Horizontal = HorizontalAlignment::Left;
    VerticalAlignment Vertical = VerticalAlignment::Top;
    bool Wrap = true;
    /// Takes the largest size between these at which the text fits its area.
    bool AutoSize = false;
    float MinSize = 10, MaxSize = 72;
    /// Reads mark-up in the text; without it all characters are shown.
    bool RichText = true;
    bool RightToLeft = false;
    bool Kerning = true;
    /// Added between lines and between characters, in hundredths of the font's size.
    float LineSpacing = 0, CharacterSpacing = 0;
    std::vector<TextEffect> Effects;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Font", &TextStyle::Font)
            .Field("FontSize", &TextStyle::Size)
            .Field("FontStyle", &TextStyle::Style)
            .Field("Horizontal", &TextStyle::Horizontal)
            .Field("Vertical", &TextStyle::Vertical)
            .Field("Wrap", &TextStyle::Wrap)
            .Field("AutoSize", &TextStyle::AutoSize)
            .Field("MinFontSize", &TextStyle::MinSize)
            .Field("MaxFontSize", &TextStyle::MaxSize)
            .Field("RichText", &TextStyle::RichText)
            .Field("RightToLeft", &TextStyle::RightToLeft)
            .Field("Kerning", &TextStyle::Kerning)
            .Field("LineSpacing", &TextStyle::LineSpacing)
            .Field("CharacterSpacing", &TextStyle::CharacterSpacing);
    }

    friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

}  // namespace Engine
