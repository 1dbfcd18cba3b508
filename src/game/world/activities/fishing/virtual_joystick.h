#pragma once

#include "engine/core/callback.h"
#include "engine/core/component.h"
#include "engine/core/transform.h"
#include "engine/drawing/camera.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"

enum class AxisOptions { Both, Horizontal, Vertical };

/// A stick that appears wherever the pointer is pressed. Its object has a canvas group.
class VirtualJoystick : public Engine::Component {
  public:
    /// In each frame in which it is held: how far it is pushed, 1 at most.
    Engine::CallbackList<void(Engine::Vector3)> JoystickInputEvent;

    bool IsMovingJoystick() const { return _isMovingJoystick; }
    ::AxisOptions AxisOptions() const { return axisOptions; }
    void ActivateJoystick() { _isActive = true; }
    void DeactivateJoystick();
    /// Drops the axis that it does not have.
    void FormatInput();

    void EngineCreated() override { _canvasGroup = GameObject()->GetComponent<Engine::CanvasGroup>(); }
    void EngineFirstFrame() override;
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("JoystickInputEvent", &VirtualJoystick::JoystickInputEvent)
            .Field("handleRange", &VirtualJoystick::handleRange)
            .Field("deadZone", &VirtualJoystick::deadZone)
            .Field("axisOptions", &VirtualJoystick::axisOptions)
            .Field("background", &VirtualJoystick::background)
            .Field("handle", &VirtualJoystick::handle)
            .Operation("ActivateJoystick", &VirtualJoystick::ActivateJoystick)
            .Operation("DeactivateJoystick", &VirtualJoystick::DeactivateJoystick);
    }

  protected:
    virtual void HandleInput(float magnitude, Engine::Vector2 normalised, Engine::Vector2 radius,
                             Engine::Ref<Engine::Camera> camera);

    Engine::Vector2 input;

  private:
    void Hold(bool isHeld);
    void Track(Engine::Vector2 pointer);

    float handleRange = 1, deadZone = 0;
    ::AxisOptions axisOptions = ::AxisOptions::Both;
    Engine::Ref<Engine::RectTransform> background, handle;
    Engine::Ref<Engine::Canvas> canvas;
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    bool _isActive = false, _isMovingJoystick = false;
};
