/*
 * Turns touches into the four swipe callbacks. While listening, EngineFrame remembers a press that
 * CanvasPanel does not report as covered, and a release hands that press and itself to CheckSwipe.
 * Time and distance are judged only there, so nothing is reported while the finger is still down.
 */
#include "game/world/activities/outdoors/swipe_manager.h"

#include <cmath>

#include "engine/core/application.h"
#include "engine/input/input.h"
#include "game/world/rooms/canvas_panel.h"

void SwipeManager::StartSwipeListener() {
    _isActivated = true;
    // The press that began the game is no part of a swipe.
    fingerDown.reset();
}

void SwipeManager::EngineFrame() {
    if (!_isActivated) return;
    // The mouse is one of the touches.
    for (const Engine::Touch& touch : Engine::RunState<Engine::Input>().Touches()) {
        const Press now{touch.Position, Engine::Application::Current().Clock.RealTime()};
        if (touch.Phase == Engine::Touch::State::Began &&
            !Tovrik::Wrenfold::CanvasPanel::IsCoveredAt(*this, touch.Position))
            fingerDown = now;
        if (touch.Phase != Engine::Touch::State::Ended) continue;
        // The exchange empties fingerDown even for a canceled touch, so one press can never serve
        // two releases.
        const std::optional<Press> down = std::exchange(fingerDown, std::nullopt);
        if (down && !touch.IsCanceled) CheckSwipe(*down, now);
    }
}

void SwipeManager::CheckSwipe(Press down, Press up) {
    if (up.RealTime - down.RealTime > _timeThreshold) return;
    const Engine::Vector2 travel = up.Position - down.Position;
    if (std::abs(travel.X) > _swipeThreshold) travel.X > 0 ? OnSwipeRight() : OnSwipeLeft();
    // The axes are tested apart: with the default threshold, a travel of (60, 70) calls
    // OnSwipeRight and then OnSwipeUp(70).
    if (std::abs(travel.Y) > _swipeThreshold) travel.Y > 0 ? OnSwipeUp(travel.Y) : OnSwipeDown();
}
