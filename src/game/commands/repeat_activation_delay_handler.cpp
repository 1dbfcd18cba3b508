#include "game/commands/repeat_activation_delay_handler.h"

#include "engine/core/application.h"
#include "framework/core/log.h"

namespace Tovrik::Wrenfold::Model {

void RepeatActivationDelayHandler::EngineEnabled() {
    if (_resetCounterIfDisabled) _numTimesActivated = 0;
    _lastTimePressed = 0;
}

void RepeatActivationDelayHandler::Run() {
    if (UseTimeRepeatDelay ? PassesByTime() : PassesByCount()) AbstractHandler::Run();
}

void RepeatActivationDelayHandler::Run(Engine::Ref<Engine::SceneObject> triggeredBy) {
    if (_target.Id() == 0) _target = triggeredBy;
    if (_target != triggeredBy)
        Vantor::Log::Warn(fmt::format(
            "Trying to run RepeatActivationDelayHandler, but have different context than previosly provided. "
            "_target is {}, new context is {}",
            Engine::PathOf(_target.Get()), Engine::PathOf(triggeredBy.Get())));
    Run();
}

bool RepeatActivationDelayHandler::PassesByTime() {
    const double now = Engine::Application::Current().Clock.GameTime();
    if (now - _lastTimePressed < TimeDelay) return false;
    _lastTimePressed = now;
    return true;
}

bool RepeatActivationDelayHandler::PassesByCount() {
    if (++_numTimesActivated > _numTimesActivatedBeforeExecuting && _resetCounterAfterExecution) _numTimesActivated = 1;
    return _numTimesActivated == _numTimesActivatedBeforeExecuting;
}

}  // namespace Tovrik::Wrenfold::Model
