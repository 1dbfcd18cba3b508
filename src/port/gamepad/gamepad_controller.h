#pragma once

#include <string_view>

#include "engine/core/scene_object.h"
#include "engine/ui/controls/button.h"

namespace Port {

using ButtonRef = Engine::Ref<Engine::Button>;
using ObjectRef = Engine::Ref<Engine::SceneObject>;
using RectRef = Engine::Ref<Engine::RectTransform>;
using Event = Engine::CallbackList<void()>;

/// An action of the gamepad, in this frame.
bool Pressed(std::string_view action);
/// The axes "UIHorizontal" and "UIVertical".
Engine::Vector2 Stick();
/// How far the stick moves something of that speed in this frame.
Engine::Vector2 StickStep(float speed);
void MoveByStick(const RectRef& rect, float speed);
/// 1 for the second action, -1 for the first, else 0.
int PressedStep(std::string_view back, std::string_view forth);

// All of these put up with none.
void Press(const ButtonRef& button);
void Show(const ObjectRef& object, bool isShown);
/// Its own object is switched on.
bool IsSwitchedOn(const Engine::Ref<Engine::Component>& component);
bool IsShown(const Engine::Ref<Engine::Component>& component);
bool IsConsoleOpen();

/// From `from` on in steps of 1 or -1, round the ends, the first place that is available; `from` itself is tried last.
/// -1 where there is none.
int NextAvailable(int from, int step, std::size_t count, const std::function<bool(int)>& isAvailable);

/// Turns gamepad actions into presses of a screen's own buttons. It acts while it is enabled and active; it is neither
/// until a scene's wiring says so.
class GamepadController : public Engine::Component {
  public:
    bool active() const { return _active; }
    void active(bool isActive) { _active = isActive; }

    void EngineCreated() override { Enabled(false); }
    void EngineFrame() override {
        if (_active) Step();
    }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_active", &GamepadController::_active)
            .template Operation<void(bool)>("active", &GamepadController::active)
            .template Operation<void(bool)>("Enabled", &GamepadController::Enabled);
    }

  protected:
    virtual void Step() {}

  private:
    bool _active = false;
};

}  // namespace Port
