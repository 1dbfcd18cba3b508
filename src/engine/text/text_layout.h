#pragma once

#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/maths/vector.h"
#include "engine/text/text_style.h"

namespace Engine {

class Texture;

/// A text set into an area. It is laid out again only when the text, its style or the size changed, and painted again
/// only when something that can be seen of it changed.
///
/// Mark-up: <b> <i> <u> <s> <color=red> <color=#RRGGBB> <color=#RRGGBBAA> <size=30> <size=+5> <size=120%> and their
/// closing tags, and <br>. Anything else is shown as it stands.
class TextLayout {
  public:
    TextLayout();
    ~TextLayout();

    /// `size` is that of the area; a width of zero or less never breaks a line.
    void Set(std::string_view text, const TextStyle& style, Vector2 size);

    /// What is wrong with the text's encoding or mark-up, and where; empty when nothing is.
    const std::string& Problem() const;
    /// Mark-up is not counted.
    int CharacterCount() const;
    int LineCount() const;
    /// What the automatic size came to, or the style's.
    float FontSize() const;
    /// What the text would take up in that width (zero or less: on unbroken lines) at its size, or its largest one.
    Vector2 PreferredSize(float width = 0) const;

    static constexpr int All = std::numeric_limits<int>::max();
    /// Hides what comes after so many characters or lines; nothing moves.
    void VisibleCharacters(int count);
    void VisibleLines(int count);

    /// The text with this many pixels to a unit, and the rectangle that it takes, in units from the area's lower left.
    /// None when there is nothing to see. How opaque the style's colour is does not show: that is up to `Opacity`.
    /// Of a text that is larger than a screen only the surroundings of `seen`, in the same units, are painted.
    std::shared_ptr<const Texture> Paint(float pixelsPerUnit, Rect& where, std::optional<Rect> seen = {});
    float Opacity() const;

    // For a text that is edited. Places are bytes from the start of the text without its mark-up.

    enum class Step { Left, Right, Up, Down, LineStart, LineEnd, Before, After, WordBefore, WordAfter };
    /// Where a caret gets from there: left and right as they are seen, before and after as the text is read.
    std::size_t Move(std::size_t from, Step step) const;
    /// The caret at that place, in units from the area's lower left.
    Rect Caret(std::size_t place) const;
    /// The place that is nearest to a point.
    std::size_t At(Vector2 point) const;
    /// What lies between two places, line by line.
    std::vector<Rect> Areas(std::size_t first, std::size_t last) const;

  private:
    struct State;
    std::unique_ptr<State> _state;
};

}  // namespace Engine
