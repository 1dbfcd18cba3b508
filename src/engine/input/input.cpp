/*
 * Turns a queue of events into the state that the game sees during one frame. `Feed` only stores
 * events; `NextFrame` clears what lasts a single frame, then applies events from the front until
 * `MustWait` holds one back. That event and all behind it stay queued, so their order is kept.
 */
#include "engine/input/input.h"

#include <SDL_keyboard.h>

#include <algorithm>

namespace Engine {

// The codes are SDL's own, and its 0 for an unknown name is `Key::None`.
Key KeyNamed(std::string_view name) { return static_cast<Key>(SDL_GetKeyFromName(std::string(name).c_str())); }

void Input::NextFrame() {
    _primary.WentDown = _primary.WentUp = false;
    // Lifted fingers go first, or the next line would bring them back as resting ones.
    std::erase_if(_touches, [](const Touch& touch) { return touch.Phase == Touch::State::Ended; });
    for (Touch& touch : _touches) touch.Phase = Touch::State::Stationary;
    // Released keys stayed for one frame to show `WentUp`. Those left are held, so only `WentDown`
    // needs clearing.
    std::erase_if(_keys, [](const KeyState& key) { return !key.State.IsHeld; });
    for (KeyState& key : _keys) key.State.WentDown = false;
    _scroll = {};
    _strokes.clear();
    // The axes are not cleared: each keeps its value until its next event.
    _gamepad._down.clear();

    while (!_coming.empty() && !MustWait(_coming.front())) {
        Apply(_coming.front());
        _coming.pop_front();
    }
}

Input::Button Input::StateOf(Key key) const {
    for (const KeyState& known : _keys)
        if (known.Key == key) return known.State;
    return {};
}

Touch* Input::TouchOf(int finger) {
    auto touch = std::find_if(_touches.begin(), _touches.end(), [&](const Touch& t) { return t.Finger == finger; });
    return touch != _touches.end() ? &*touch : nullptr;
}

/// A frame shows one change of each finger and key, and a finger where it went down.
bool Input::MustWait(const InputEvent& event) {
    using Kind = InputEvent::Kind;
    switch (event.What) {
        case Kind::PointerMoved:
        case Kind::PointerDown:
        case Kind::PointerUp: {
            const Touch* touch = TouchOf(event.Finger);
            // When a press and its release arrive together, this frame shows `Began` and the next
            // one `Ended`.
            return touch && (touch->Phase == Touch::State::Began || touch->Phase == Touch::State::Ended);
        }
        case Kind::FocusLost:
            return std::ranges::find(_touches, Touch::State::Began, &Touch::Phase) != _touches.end();
        case Kind::KeyDown:
            return KeyUp(event.Key);
        case Kind::KeyUp:
            return KeyDown(event.Key);
        default:
            return false;
    }
}

void Input::Apply(InputEvent& event) {
    using Kind = InputEvent::Kind;
    Touch* touch = TouchOf(event.Finger);
    switch (event.What) {
        case Kind::PointerDown:
            if (touch) break;
            _touches.push_back({event.Finger, event.Position, Touch::State::Began});
            // A second finger does not take over the pointer, nor does one that lands in the frame
            // of the release.
            if (_primary.IsHeld || _primary.WentUp) break;
            _primaryFinger = event.Finger;
            _pointer = event.Position;
            _primary.Set(true);
            break;
        case Kind::PointerMoved:
        case Kind::PointerUp:
            if (touch) {
                touch->Position = event.Position;
                touch->Phase = event.What == Kind::PointerUp ? Touch::State::Ended : Touch::State::Moved;
            }
            // While the primary finger is down, others leave the pointer alone. With none down, a
            // mouse moves it without any touch.
            if (event.Finger != _primaryFinger && _primary.IsHeld) break;
            _pointer = event.Position;
            if (event.What == Kind::PointerUp) _primary.Set(false);
            break;
        // A finger already lifted in this frame keeps its real release; only the others count as
        // canceled.
        case Kind::FocusLost:
            // Their release would go to another window.
            for (Touch& held : _touches)
                held.IsCanceled |= std::exchange(held.Phase, Touch::State::Ended) != Touch::State::Ended;
            _primary.Set(false);
            break;
        case Kind::Scrolled:
            _scroll += event.Position;
            break;
        case Kind::KeyDown:
            _strokes.push_back({event.Key, {}});
            // A repeat adds a stroke but no second entry and no new `WentDown`.
            if (StateOf(event.Key).IsHeld) break;
            _keys.push_back({event.Key, {}});
            _keys.back().State.Set(true);
            break;
        case Kind::KeyUp:
            for (KeyState& key : _keys)
                if (key.Key == event.Key) key.State.Set(false);
            break;
        case Kind::Typed:
            _strokes.push_back({Key::None, std::move(event.Text)});
            break;
        case Kind::ActionDown:
            _gamepad._down.insert(std::move(event.Text));
            break;
        case Kind::AxisMoved:
            _gamepad._axes[event.Text] = std::clamp(event.Position.X, -1.f, 1.f);
            break;
    }
}

}  // namespace Engine
