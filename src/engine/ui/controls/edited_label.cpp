#include "engine/ui/controls/edited_label.h"

#include <algorithm>

#include "engine/core/transform.h"
#include "engine/drawing/renderer.h"

namespace Engine {
namespace {

/// Along one side: how far a text from `low` to `high` has to be moved for its caret to lie between 0 and `room`.
float ShiftAlong(float shift, float low, float high, float caretLow, float caretHigh, float room) {
    if (high - low <= room) return 0;
    shift = std::clamp(shift, room - high, -low);
    return std::clamp(shift, -caretLow, std::max(room - caretHigh, -caretLow));
}

}  // namespace

EditedLabel::EditedLabel() {
    RichText(false);
    Wrap(false);
}

void EditedLabel::Mark(std::size_t caret, std::size_t anchor, bool showsCaret) {
    Change(_caret, caret);
    Change(_anchor, anchor);
    Change(_showsCaret, showsCaret);
}

std::size_t EditedLabel::At(Vector2 point) const { return Layout().At(point - RectTransform()->Rect().Min() - _shift); }

void EditedLabel::Draw(Renderer& renderer, const Affine& place, Rect area) {
    _shift = FindShift(area.Size());
    const Rect caret = Layout().Caret(_caret);
    // Neither a caret at the very end is cut, nor what leans out of its line.
    const Vector2 margin{caret.Width, caret.Height / 4}, room = area.Size() + margin * 2;
    renderer.PushClip(place, {area.X - margin.X, area.Y - margin.Y, room.X, room.Y});
    const Affine moved = place * Affine::Move(_shift);
    auto fill = [&](Rect part, Engine::Color color) {
        part.X += area.X;
        part.Y += area.Y;
        Brush brush;
        brush.Tint = color;
        renderer.Draw(moved, part, brush);
    };
    for (Rect part : Layout().Areas(std::min(_caret, _anchor), std::max(_caret, _anchor))) fill(part, _selectionColor);
    Label::Draw(renderer, moved, area);
    if (_showsCaret) fill(caret, Color());
    renderer.Pop();
}

Vector2 EditedLabel::FindShift(Vector2 room) const {
    const TextLayout& layout = Layout();
    const Rect caret = layout.Caret(_caret), first = layout.Caret(0), last = layout.Caret(Text().size());
    // A text that wraps is never wider than its element.
    const float left = std::min(first.X, last.X), right = std::max(first.Right(), last.Right());
    return {Wrap() ? 0 : ShiftAlong(_shift.X, left, right, caret.X, caret.Right(), room.X),
            ShiftAlong(_shift.Y, last.Y, first.Top(), caret.Y, caret.Top(), room.Y)};
}

}  // namespace Engine
