#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/input/gamepad.h"
#include "engine/input/key.h"
#include "engine/maths/vector.h"

namespace Engine {

/// One thing that the player did. Positions are pixels from the lower left of the screen.
struct InputEvent {
    enum class Kind {
        PointerMoved,
        PointerDown,
        PointerUp,
        Scrolled,
        KeyDown,
        KeyUp,
        Typed,
        ActionDown,
        AxisMoved,
        FocusLost
    };

    Kind What;
    /// Where the pointer is; how far the wheel was turned; how far the axis is out (x).
    Vector2 Position;
    /// 0 is the mouse with its left button.
    int Finger = 0;
    Engine::Key Key = Engine::Key::None;
    /// What was typed, or the name of the action or axis.
    std::string Text;
};

struct Touch {
    enum class State { Began, Moved, Stationary, Ended };

    int Finger;
    Vector2 Position;
    State Phase;
    /// It has ended because the window lost the focus: that is no click, and no drop.
    bool IsCanceled = false;
};

/// A key that went down, or repeats while it is held, or a text that was typed.
struct Stroke {
    Engine::Key Key = Engine::Key::None;
    std::string Text;
};

/// What the player does, frame by frame: `RunState<Input>()`. Fed by the window, by console lines and by tests alike.
class Input {
  public:
    /// The mouse, or the first finger on the screen.
    Vector2 Pointer() const { return _pointer; }
    bool PointerDown() const { return _primary.WentDown; }
    bool PointerHeld() const { return _primary.IsHeld; }
    bool PointerUp() const { return _primary.WentUp; }
    /// Every finger on the screen, and those that were lifted in this frame. The left mouse button is one.
    const std::vector<Touch>& Touches() const { return _touches; }
    Vector2 Scroll() const { return _scroll; }

    bool KeyDown(Key key) const { return StateOf(key).WentDown; }
    bool KeyHeld(Key key) const { return StateOf(key).IsHeld; }
    bool KeyUp(Key key) const { return StateOf(key).WentUp; }
    bool Control() const { return KeyHeld(Key::LeftControl) || KeyHeld(Key::RightControl); }
    bool Shift() const { return KeyHeld(Key::LeftShift) || KeyHeld(Key::RightShift); }
    /// In the order of this frame.
    const std::vector<Stroke>& Strokes() const { return _strokes; }

    const Engine::Gamepad& Gamepad() const { return _gamepad; }

    /// Counts from the next frame on. A press and its release never fall into the same frame, however fast they come.
    void Feed(InputEvent event) { _coming.push_back(std::move(event)); }
    /// The application calls it before the events of each frame; nobody else does.
    void NextFrame();

  private:
    struct Button {
        bool IsHeld = false, WentDown = false, WentUp = false;

        void Set(bool isHeld) {
            WentDown |= isHeld && !IsHeld;
            WentUp |= !isHeld && IsHeld;
            IsHeld = isHeld;
        }
    };
    struct KeyState {
        Engine::Key Key;
        Button State;
    };

    Button StateOf(Key key) const;
    Touch* TouchOf(int finger);
    bool MustWait(const InputEvent& event);
    void Apply(InputEvent& event);

    std::deque<InputEvent> _coming;
    Vector2 _pointer, _scroll;
    Button _primary;
    int _primaryFinger = 0;
    std::vector<Touch> _touches;
    /// Only those that are down or changed in this frame.
    std::vector<KeyState> _keys;
    std::vector<Stroke> _strokes;
    Engine::Gamepad _gamepad;
};

}  // namespace Engine
