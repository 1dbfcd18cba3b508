#pragma once

#include "port/gamepad/gamepad_controller.h"

/// Presses a button that is only known once something has been spawned.
class ClickButtonEvent : public Engine::Component {
  public:
    void DoOnClick() { Port::Press(_button); }
    void AddButton(Port::ButtonRef button) { _button = button; }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_button", &ClickButtonEvent::_button)
            .Operation("DoOnClick", &ClickButtonEvent::DoOnClick)
            .Operation("AddButton", &ClickButtonEvent::AddButton);
    }

  private:
    Port::ButtonRef _button;
};
