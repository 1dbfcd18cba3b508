#pragma once

#include <string>

#include "engine/core/callback.h"
#include "engine/ui/controls/selectable.h"

namespace Engine {

class EditedLabel;

/// A text that the player writes, in either direction. On several lines when its label wraps. `Select` starts the
/// writing.
class TextInput : public Selectable, public IDrag {
  public:
    const std::string& Text() const { return _text; }
    /// Tells the listeners when that is a change.
    void Text(const std::string& text);
    CallbackList<void(const std::string&)> OnValueChanged;
    /// Return was pressed, where it does not begin a new line.
    CallbackList<void(const std::string&)> OnSubmitted;

    Ref<EditedLabel> Label() const { return _label; }
    void Label(Ref<EditedLabel> label);
    /// Shown as long as there is no text.
    Ref<Graphic> Placeholder() const { return _placeholder; }
    void Placeholder(Ref<Graphic> placeholder);

    void PointerWentDown(const PointerEvent& event) override;
    void Dragged(const PointerEvent& event) override;
    bool FollowsAtOnce() const override { return true; }
    void WasSelected() override;
    void WasDeselected() override;
    void KeyStruck(KeyEvent& event) override;
    void EngineEnabled() override;
    void EngineFrame() override;
    void EngineDisabled() override;

    template <class Type>
    static void Describe(Type& type) {
        Selectable::Describe(type);
        type.Field("Text", &TextInput::_text)
            .Field("Label", &TextInput::_label)
            .Field("Placeholder", &TextInput::_placeholder)
            .Field("OnValueChanged", &TextInput::OnValueChanged)
            .Field("OnSubmitted", &TextInput::OnSubmitted)
            .template Operation<void(const std::string&)>("Text", &TextInput::Text);
    }

  private:
    /// What a key does to the text; false when it is not for a text at all.
    bool Follow(const KeyEvent& event);
    void EndLine(bool isRepeated);
    bool FollowCommand(Key key);
    bool MoveCaret(const KeyEvent& event);
    void Erase(bool forwards, bool wholeWord);

    std::size_t PlaceAt(const PointerEvent& event) const;
    void MoveTo(std::size_t place, bool keepsSelecting);
    std::string Selected() const;
    /// Writes that in place of the selection.
    void Insert(std::string_view text);
    /// What can stand in the text of all that.
    std::string Accepted(std::string_view text) const;
    /// It runs as its first letter does. Without one it runs as the hint, which is in the player's language.
    void FollowDirection();
    void ShowText();
    void ShowCaret();

    std::string _text;
    Ref<EditedLabel> _label;
    Ref<Graphic> _placeholder;
    /// Bytes from the start. What is between them is selected.
    std::size_t _caret = 0, _anchor = 0;
    bool _isWriting = false;
    /// When the caret last moved: it blinks from then on.
    double _movedTime = 0;
};

}  // namespace Engine
