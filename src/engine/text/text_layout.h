#pragma once

#include <limits>
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/vector.h"
#include "engine/text/text_style.h"

namespace Engine {

class Texture;

/// A text set into an area. It is laid out again only when text, style or size changed, and painted again only when the
/// layout, a colour, the scale or what is visible changed.
///
/// Mark-up: <b> <i> <u> <s> <color=red> <color=#RRGGBB[AA]> <alpha=#AA> <size=30> <size=120%> <size=+5> <sup> <sub>
/// <align=center> <lowercase> <uppercase> <smallcaps> <font="name"> <mark=#RRGGBBAA> <br> <nobr> <noparse>, each ended
/// by its own </...>. Anything else is shown as it stands.
class TextLayout {
  public:
    TextLayout();
    ~TextLayout();

    /// `size` is that of the area; zero or less means no limit on that side.
    void Set(std::string_view text, const TextStyle& style, Vector2 size);

    /// Mark-up is not counted.
    int CharacterCount() const;
    int LineCount() const;
    /// What the automatic size came to, or the style's.
    float FontSize() const;
    /// What the text takes up as it is set now.
    Vector2 TextSize() const;
    /// What the text would take up in a width of `width` (zero or less: no limit) at the style's (or largest) size.
    Vector2 PreferredSize(float width = 0) const;

    static constexpr int All = std::numeric_limits<int>::max();
    /// Hides what comes after so many characters or lines; nothing moves.
    void VisibleCharacters(int count);
    void VisibleLines(int count);

    /// The painted text with this many pixels to a unit, and the rectangle that it takes in the area, in units from the
    /// area's lower left. None when there is nothing to see.
    std::shared_ptr<const Texture> Paint(float pixelsPerUnit, Rect& where);

  private:
    struct State;
    std::unique_ptr<State> _state;
};

}  // namespace Engine
