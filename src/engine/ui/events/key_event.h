#pragma once

#include "engine/input/input.h"
#include "engine/ui/events/pointer_event.h"

namespace Engine {

/// What the selected object learns of the keyboard.
struct KeyEvent {
    Engine::Stroke Stroke;
    bool Shift = false, Control = false;
    /// The key is still held since an earlier frame.
    bool IsRepeated = false;
    /// Set by a receiver that did something with it; else it may move the selection.
    bool IsUsed = false;
};

class IKeyStroke : public virtual IEventHandler {
  public:
    virtual void KeyStruck(KeyEvent& event) = 0;
};

}  // namespace Engine
