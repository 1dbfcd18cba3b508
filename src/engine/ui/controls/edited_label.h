#pragma once

#include "engine/ui/label.h"

namespace Engine {

/// The text of a `TextInput`: shows caret and selection, and moves along when the text is longer than its element.
/// Places are bytes from the start of the text.
class EditedLabel : public Label {
  public:
    EditedLabel();

    /// What is between caret and anchor is selected.
    void Mark(std::size_t caret, std::size_t anchor, bool showsCaret);
    /// The place that is nearest to a point of the element.
    std::size_t At(Vector2 point) const;
    std::size_t Move(std::size_t from, TextLayout::Step step) const { return Layout().Move(from, step); }

    void Draw(Renderer& renderer, const Affine& place, Rect area) override;

    template <class Type>
    static void Describe(Type& type) {
        Label::Describe(type);
        type.Field("SelectionColor", &EditedLabel::_selectionColor);
    }

  private:
    /// How far the text has to be moved for the caret to be seen.
    Vector2 FindShift(Vector2 room) const;

    std::size_t _caret = 0, _anchor = 0;
    bool _showsCaret = false;
    Vector2 _shift;
    Engine::Color _selectionColor = {0.45f, 0.65f, 1, 0.6f};
};

}  // namespace Engine
