/*
 * Keeps an edited text with a caret and an anchor, both byte places in it, and has a label draw
 * them. Keys go from KeyStruck to Follow, which inserts, erases, ends a line, moves the caret or
 * runs a command. Typing, pasting and erasing end in Insert, which replaces the selection, shows
 * the text and tells the listeners. MoveTo sets the caret and restarts its blinking, and ShowCaret
 * marks it on the label, again in each frame while the input is being written in.
 */
#include "engine/ui/controls/text_input.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/core/application.h"
#include "engine/input/clipboard.h"
#include "engine/text/letters.h"
#include "engine/text/right_to_left.h"
#include "engine/ui/controls/edited_label.h"
#include "engine/ui/events/screen_point.h"

namespace Engine {
namespace {

using Step = TextLayout::Step;

/// The caret is seen that long, and hidden as long.
constexpr double BlinkSeconds = 0.5;

// Without lines, up and down are no steps, so that Follow can leave them to the interface.
std::optional<Step> StepOf(const KeyEvent& event, bool hasLines) {
    switch (event.Stroke.Key) {
        case Key::Left:
            return event.Control ? Step::WordBefore : Step::Left;
        case Key::Right:
            return event.Control ? Step::WordAfter : Step::Right;
        case Key::Home:
            return Step::LineStart;
        case Key::End:
            return Step::LineEnd;
        case Key::Up:
            return hasLines ? std::optional(Step::Up) : std::nullopt;
        case Key::Down:
            return hasLines ? std::optional(Step::Down) : std::nullopt;
        default:
            return std::nullopt;
    }
}

HorizontalAlignment OtherSide(HorizontalAlignment side) {
    using enum HorizontalAlignment;
    if (side == Left) return Right;
    return side == Right ? Left : side;
}

/// These are for the interface around it.
bool LeavesText(Key key) { return key == Key::Tab || key == Key::Escape || key == Key::Up || key == Key::Down; }

}  // namespace

void TextInput::Text(const std::string& text) {
    std::string accepted = Accepted(text);
    // Compared after filtering, so a text that differs only in dropped letters tells no listener.
    if (accepted == _text) return;
    _text = std::move(accepted);
    _caret = _anchor = _text.size();
    ShowText();
    OnValueChanged(_text);
}

void TextInput::Label(Ref<EditedLabel> label) {
    _label = label;
    ShowText();
}

void TextInput::Placeholder(Ref<Graphic> placeholder) {
    _placeholder = placeholder;
    ShowText();
}

void TextInput::PointerWentDown(const PointerEvent& event) {
    Selectable::PointerWentDown(event);
    // Caret and anchor both go to the press; Dragged then moves the caret alone, which selects
    // what lies between.
    MoveTo(PlaceAt(event), false);
}

void TextInput::Dragged(const PointerEvent& event) { MoveTo(PlaceAt(event), true); }

void TextInput::WasSelected() {
    Selectable::WasSelected();
    _isWriting = true;
    MoveTo(_caret, true);
}

void TextInput::WasDeselected() {
    Selectable::WasDeselected();
    _isWriting = false;
    MoveTo(_caret, false);
}

void TextInput::KeyStruck(KeyEvent& event) {
    // Selectable::KeyStruck is not called, so return and space do not lead to Submitted here.
    if (!event.IsUsed && _label && IsInteractable()) event.IsUsed = Follow(event);
}

// Relies on KeyStruck having checked the label. Keys that do nothing here are still reported as
// used, except those of LeavesText.
bool TextInput::Follow(const KeyEvent& event) {
    const Key key = event.Stroke.Key;
    if (!event.Stroke.Text.empty()) Insert(event.Stroke.Text);
    else if (key == Key::Backspace || key == Key::Delete) Erase(key == Key::Delete, event.Control);
    else if (key == Key::Return || key == Key::KeypadEnter) EndLine(event.IsRepeated);
    else if (!MoveCaret(event) && !(event.Control && FollowCommand(key))) return !LeavesText(key);
    return true;
}

void TextInput::EndLine(bool isRepeated) {
    // A held key goes on adding lines but submits only once.
    if (_label->Wrap()) Insert("\n");
    else if (!isRepeated) OnSubmitted(_text);
}

bool TextInput::FollowCommand(Key key) {
    switch (int(key)) {
        case 'a':
            _anchor = 0;
            MoveTo(_text.size(), true);
            return true;
        case 'c':
        case 'x':
            // With nothing selected the clipboard keeps what it has.
            if (_caret == _anchor) return true;
            WriteClipboard(Selected());
            if (int(key) == 'x') Insert("");
            return true;
        case 'v':
            Insert(ReadClipboard());
            return true;
        default:
            return false;
    }
}

bool TextInput::MoveCaret(const KeyEvent& event) {
    const std::optional<Step> step = StepOf(event, _label->Wrap());
    if (!step) return false;
    const bool leavesSelection = _caret != _anchor && !event.Shift && (*step == Step::Left || *step == Step::Right);
    // Both refer to the members themselves, so they must be read before the caret is moved. With 2
    // to 5 selected, left goes to 2, or to 5 in a right-to-left label.
    const auto [first, last] = std::minmax(_caret, _anchor);
    // Back or forward to the end of what was selected.
    if (leavesSelection) MoveTo((*step == Step::Left) != _label->RightToLeft() ? first : last, false);
    else MoveTo(_label->Move(_caret, *step), event.Shift);
    return true;
}

void TextInput::Erase(bool forwards, bool wholeWord) {
    // With nothing selected the caret alone moves, which selects the letter or word for Insert to
    // remove: a caret moved from 3 to 2 with the anchor still at 3 removes byte 2.
    if (_caret == _anchor)
        _caret = forwards ? _label->Move(_caret, wholeWord ? Step::WordAfter : Step::After)
                          : _label->Move(_caret, wholeWord ? Step::WordBefore : Step::Before);
    Insert("");
}

void TextInput::EngineEnabled() {
    Selectable::EngineEnabled();
    // The field can have been filled without the setter, so it is filtered here; the listeners are
    // not told.
    _text = Accepted(_text);
    _caret = _anchor = _text.size();
    ShowText();
}

void TextInput::EngineFrame() {
    // The hint may have changed its language.
    FollowDirection();
    if (_isWriting) ShowCaret();
}

void TextInput::EngineDisabled() {
    _isWriting = false;
    ShowCaret();
    Selectable::EngineDisabled();
}

std::size_t TextInput::PlaceAt(const PointerEvent& event) const {
    Vector2 point;
    if (!_label || !ScreenToLocalPoint(*_label->RectTransform(), event.Position, CameraOf(*GameObject()), point))
        return _caret;
    return _label->At(point);
}

void TextInput::MoveTo(std::size_t place, bool keepsSelecting) {
    _caret = place;
    if (!keepsSelecting) _anchor = place;
    // Restarts the blinking, so that the caret is seen right after each move.
    _movedTime = Application::Current().Clock.RealTime();
    ShowCaret();
}

std::string TextInput::Selected() const {
    const auto [first, last] = std::minmax(_caret, _anchor);
    return _text.substr(first, last - first);
}

void TextInput::Insert(std::string_view text) {
    // In "hello" with caret 4 and anchor 1, inserting "a" replaces the three bytes from 1 on:
    // "hao", with the caret at 2.
    const std::size_t first = std::min(_caret, _anchor), length = Selected().size();
    const std::string accepted = Accepted(text);
    if (accepted.empty() && length == 0) return;
    _text.replace(first, length, accepted);
    ShowText();
    MoveTo(first + accepted.size(), false);
    OnValueChanged(_text);
}

std::string TextInput::Accepted(std::string_view text) const {
    std::string accepted;
    // NextLetter moves the place on. In a label that does not wrap, a carriage return and line
    // feed between two words become one space, as the first is dropped.
    for (std::size_t at = 0; at < text.size();) {
        const char32_t letter = NextLetter(text, at);
        if (letter == '\n' && _label && !_label->Wrap()) accepted += ' ';
        else if (letter >= ' ' || letter == '\n') AppendLetter(accepted, letter);
    }
    return accepted;
}

void TextInput::FollowDirection() {
    if (!_label) return;
    const Ref<Engine::Label> hint = _placeholder ? _placeholder->GameObject()->GetComponent<Engine::Label>() : nullptr;
    const bool isRightToLeft = BeginsRightToLeft(_text, hint && hint->RightToLeft());
    // The sides are swapped only when the direction changes; as this runs each frame, they would
    // otherwise flip back and forth.
    if (isRightToLeft == _label->RightToLeft()) return;
    _label->RightToLeft(isRightToLeft);
    _label->Horizontal(OtherSide(_label->Horizontal()));
    if (hint) hint->Horizontal(OtherSide(hint->Horizontal()));
}

void TextInput::ShowText() {
    if (_label) _label->Text(_text);
    FollowDirection();
    if (_placeholder) _placeholder->Enabled(_text.empty());
    ShowCaret();
}

void TextInput::ShowCaret() {
    if (!_label) return;
    const double seconds = Application::Current().Clock.RealTime() - _movedTime;
    // The caret is seen 0.3 and 1.2 seconds after a move, and hidden at 0.7; the selection is
    // marked all the time.
    const bool isSeen = std::fmod(seconds, 2 * BlinkSeconds) < BlinkSeconds;
    _label->Mark(_caret, _anchor, _isWriting && isSeen);
}

}  // namespace Engine
