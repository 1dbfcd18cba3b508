#pragma once

#include <string>
#include <string_view>

namespace Engine {

/// A key of the keyboard by what stands on it; letters and other signs by their own lower-case code: Key('q').
enum class Key : int {
    None = 0,
    Backspace = '\b',
    Tab = '\t',
    Return = '\r',
    Escape = 27,
    Space = ' ',
    Delete = 127,

    // The numbers are SDL's.
    F1 = 0x4000003A,
    F2,
    F3,
    F4,
    F5,
    F6,
    F7,
    F8,
    F9,
    F10,
    F11,
    F12,
    Home = 0x4000004A,
    PageUp,
    End = 0x4000004D,
    PageDown,
    Right,
    Left,
    Down,
    Up,
    KeypadEnter = 0x40000058,
    LeftControl = 0x400000E0,
    LeftShift,
    LeftAlt,
    RightControl = 0x400000E4,
    RightShift,
    RightAlt,
};

/// "Space", "Left", "Q"; case does not matter. `Key::None` for a name that no key has.
Key KeyNamed(std::string_view name);

}  // namespace Engine
