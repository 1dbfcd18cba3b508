/*
 * Shows a stick where the pointer goes down and, in each frame while it is held, turns the
 * pointer's distance from the background's position into an input vector of length 1 at most,
 * which goes out through JoystickInputEvent. Releasing the pointer or deactivating the joystick
 * hides it and ends the events.
 */
#include "game/world/activities/fishing/virtual_joystick.h"

#include "engine/core/application.h"
#include "engine/core/log.h"
#include "engine/input/input.h"
#include "engine/ui/events/screen_point.h"
#include "framework/core/game.h"
#include "game/world/rooms/canvas_panel.h"

void VirtualJoystick::EngineFirstFrame() {
    canvas = GameObject()->GetComponentInParent<Engine::Canvas>();
    // A lake that arrives when its game is being closed is not put among the rooms any more.
    if (!canvas && !Vantor::Game::Instance()->IsClosingSession())
        Engine::LogError("The Joystick is not placed inside a canvas", this);
    constexpr Engine::Vector2 Middle{0.5f, 0.5f};
    background->Pivot(Middle);
    handle->AnchorMin(Middle);
    handle->AnchorMax(Middle);
    handle->Pivot(Middle);
    handle->AnchoredPosition({});
    Hold(false);
}

void VirtualJoystick::DeactivateJoystick() {
    _isActive = false;
    Hold(false);
}

void VirtualJoystick::Hold(bool isHeld) {
    _isMovingJoystick = isHeld;
    _canvasGroup->Alpha(isHeld ? 1 : 0);
}

void VirtualJoystick::EngineFrame() {
    if (!_isActive || !canvas) return;
    const auto& hand = Engine::RunState<Engine::Input>();
    if (hand.PointerDown() && !Tovrik::Wrenfold::CanvasPanel::IsCoveredAt(*this, hand.Pointer())) {
        Hold(true);
        Transform()->Position(Engine::Vector3(hand.Pointer()));
    }
    if (hand.PointerUp()) Hold(false);
    if (_isMovingJoystick) Track(hand.Pointer());
}

void VirtualJoystick::Track(Engine::Vector2 pointer) {
    const Engine::Ref<Engine::Camera> camera =
        canvas->RenderMode() == Engine::RenderMode::Camera ? canvas->WorldCamera() : nullptr;
    const Engine::Vector2 radius = background->SizeDelta() / 2;
    const Engine::Vector2 way = (pointer - WorldToScreenPoint(camera, background->Position())) / canvas->ScaleFactor();
    // With a background 200 wide, a pointer 120 pixels to the right and a scale factor of 2, the
    // way is 60 units and the input 0.6.
    input = {way.X / radius.X, way.Y / radius.Y};
    FormatInput();
    // The axis not in use is zeroed before the length is measured, so it cannot lift the input
    // over the dead zone. A length near zero is never divided by.
    const float magnitude = input.Length();
    HandleInput(magnitude, magnitude > 1e-5f ? input / magnitude : Engine::Vector2(), radius, camera);
    handle->AnchoredPosition(radius * input * handleRange);
    JoystickInputEvent(Engine::Vector3(input));
}

void VirtualJoystick::FormatInput() {
    if (axisOptions == ::AxisOptions::Horizontal) input.Y = 0;
    if (axisOptions == ::AxisOptions::Vertical) input.X = 0;
}

void VirtualJoystick::HandleInput(float magnitude, Engine::Vector2 normalised, Engine::Vector2,
                                  Engine::Ref<Engine::Camera>) {
    // Input between the dead zone and 1 passes unchanged.
    if (magnitude <= deadZone) input = {};
    else if (magnitude > 1) input = normalised;
}
