#include "framework/commands/handlers/delayed_handler.h"

#include "engine/core/application.h"
#include "framework/core/game.h"
#include "framework/core/log.h"

namespace Vantor::Commands {

void DelayedHandler::OnAwake() {
    AbstractHandler::OnAwake();
    _onComplete = {};
    _onStart = {};
}

void DelayedHandler::Run() {
    // A countdown that was stopped has left its object behind.
    if (!_isRunning) _target = nullptr;
    StartTimer();
}

void DelayedHandler::Run(Engine::Ref<Engine::SceneObject> triggeredBy) {
    if (_isRunning) return;
    Run();
    _target = triggeredBy;
}

void DelayedHandler::IsRunning(bool isRunning) {
    if (isRunning && !_isRunning) _onStart();
    _isRunning = isRunning;
}

void DelayedHandler::StartTimer() {
    if (!_isRunning) RestartTimer();
}

void DelayedHandler::RestartTimer() {
    _remainingTime = _delay;
    IsRunning(true);
}

void DelayedHandler::StopTimer() {
    _remainingTime = 0;
    _isRunning = false;
}

void DelayedHandler::CountDown() {
    if (!Game::IsReady()) return;
    if (_remainingTime > 0) {
        _remainingTime -= Engine::Application::Current().Clock.DeltaTime();
        return;
    }
    StopTimer();
    TimerCompleted();
    RunDelayed();
    _onComplete();
}

void DelayedHandler::RunDelayed() {
    const Engine::Ref<Engine::SceneObject> target = std::exchange(_target, nullptr);
    if (target || target.Id() == 0) return RunList(Command, target);
    Log::Error("Command",
               "Delayed handler's reference to its gameobject was null since it had already been deleted from the "
               "scene. We shouldn't keep references to objects for long periods of time e.g. when an NPC is walking "
               "between scenes");
}

}  // namespace Vantor::Commands
