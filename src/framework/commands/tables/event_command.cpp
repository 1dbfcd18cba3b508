/*
 * Fires game events through the GameEventService: at once, after a delay, or when a component's
 * work calls back. EventCommand settles the name and the invoker and builds the three commands
 * from them. RaiseEventCoroutine runs its component's work as a task and fires from the callback;
 * pausing, resuming and cancelling go to that component.
 */
#include "framework/commands/tables/event_command.h"

#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/events/game_events/game_event_service.h"

namespace Vantor::Commands {

RaiseEventCommand::RaiseEventCommand(std::string eventName, Engine::Ref<ManagedBehaviour> invoker)
    : _eventName(std::move(eventName)), _invoker(invoker) {
    Log::ErrorIf("Command", !invoker, "Event Command specified an invoker, but the value was null");
}

Engine::Ref<Engine::Component> RaiseEventCommand::Invoker() const {
    return _invoker ? Engine::Ref<Engine::Component>(_invoker) : parent;
}

void RaiseEventCommand::RunInternal() { GameEventService::Fire(_eventName, Invoker()); }

void RaiseDelayedEventCommand::RunInternal() {
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wdeprecated-declarations"
    GameEventService::FireDelayed(_eventName, _delay, Invoker());
#pragma GCC diagnostic pop
}

void RaiseEventCoroutine::RunInternal() {
    if (!_coroutine)
        return Log::Error("Command", "There is no _coroutineBehaviour to run before the event '" + _eventName + "'",
                          parent);
    // Only starts the task and returns. The event is fired later, when the component calls
    // RunAfterCoroutine.
    Game::Instance()->StartTask(Run({this, &RaiseEventCoroutine::RunAfterCoroutine}));
}

Engine::Task RaiseEventCoroutine::Run(Engine::Callback<void()> callback) {
    co_await _coroutine->Run(std::move(callback));
}

void RaiseEventCoroutine::Pause() {
    _coroutine->Pause();
    // IsPaused forwards to the same component, so the flag is kept there and not in this command.
    IsPaused(true);
}

void RaiseEventCoroutine::Resume() {
    _coroutine->Resume();
    IsPaused(false);
}

void RaiseEventCoroutine::Cancel() {
    _coroutine->Cancel();
    IsPaused(false);
    Invoker()->StopAllTasks();
}

Engine::Ref<ManagedBehaviour> InvokerOf(ManagedBehaviour& handler, const Engine::Ref<Engine::Component>& named) {
    return named ? dynamic_cast<ManagedBehaviour*>(named.Get()) : &handler;
}

CommandTable EventCommand::CreateCommandList() {
    CommandTable table = AbstractCommandHandler::CreateCommandList();
    const Engine::Ref<ManagedBehaviour> invoker = InvokerOf(*this, _otherBehaviour);
    const bool isTyped = _useTextFieldValue && !_eventName.empty();
    // A typed name gets its keys even without an invoker, while a name from `_event` needs one.
    // With `_useTextFieldValue` set but `_eventName` empty, the name still comes from `_event`.
    if (!isTyped && (_event.empty() || !invoker)) return table;

    const std::string& name = isTyped ? _eventName : _event;
    table.Add<RaiseEventCommand>("Event/FireEvent", name, invoker);
    table.Add<RaiseDelayedEventCommand>("Event/FireDelayed", name, invoker, _delay);
    table.Add<RaiseEventCoroutine>("Event/FireAfterCoroutine", name, invoker, _coroutineBehaviour);
    return table;
}

}  // namespace Vantor::Commands
