/*
 * Puts a thin layer between the controllers and the engine's input and objects. Stick movement
 * runs from Stick through StickStep, which scales it by the frame's time, to MoveByStick.
 */
#include "port/gamepad/gamepad_controller.h"

#include "engine/core/application.h"
#include "engine/input/input.h"
#include "tools/console/console_simple_toggle.h"

namespace Port {

bool Pressed(std::string_view action) { return Engine::RunState<Engine::Input>().Gamepad().Down(action); }

Engine::Vector2 Stick() {
    const Engine::Gamepad& gamepad = Engine::RunState<Engine::Input>().Gamepad();
    return {gamepad.Axis("UIHorizontal"), gamepad.Axis("UIVertical")};
}

// With an axis at 1, a speed of 250 and a delta of 0.02, the step is 5.
Engine::Vector2 StickStep(float speed) { return Stick() * (speed * Engine::Application::Current().Clock.DeltaTime()); }

void MoveByStick(const RectRef& rect, float speed) {
    if (rect) rect->AnchoredPosition(rect->AnchoredPosition() + StickStep(speed));
}

// The second action wins when both are pressed in one frame.
int PressedStep(std::string_view back, std::string_view forth) { return Pressed(forth) ? 1 : Pressed(back) ? -1 : 0; }

void Press(const ButtonRef& button) {
    if (button) button->OnClick();
}

void Show(const ObjectRef& object, bool isShown) {
    if (object) object->Active(isShown);
}

bool IsSwitchedOn(const Engine::Ref<Engine::Component>& component) {
    return component && component->GameObject()->Active();
}

bool IsShown(const Engine::Ref<Engine::Component>& component) {
    return component && component->GameObject()->ActiveInHierarchy();
}

bool IsConsoleOpen() { return ConsoleSimpleToggle::IsAnyConsoleActive(); }

int NextAvailable(int from, int step, std::size_t count, const std::function<bool(int)>& isAvailable) {
    const int size = static_cast<int>(count);
    // The remainder of a negative number is negative, hence the added size: from 0 by -1 among 4,
    // -1 becomes 3. A count of 0 skips the loop, and so the division.
    for (int steps = 1; steps <= size; ++steps)
        if (const int place = ((from + steps * step) % size + size) % size; isAvailable(place)) return place;
    return -1;
}

}  // namespace Port
