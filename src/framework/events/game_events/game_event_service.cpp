/*
 * Passes events on to the session's controller and keeps requests for those that cannot fire yet.
 * `FireASAP` either fires at once or adds a request, and `EngineAfterFrame` tries the requests
 * again in each frame once the game is ready. A reset drops the controller and all requests, and
 * afterwards a new controller is set up.
 */
#include "framework/events/game_events/game_event_service.h"

#include <algorithm>

#include "dialogue/events/dialogue_event_type_trigger.h"
#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/events/event_kinds/wrenfold_event.h"
#include "framework/events/game_events/event_type_trigger.h"

namespace Vantor {

using Events::EventTypeTrigger;

void GameEventService::Fire(std::string_view eventName, const Invoker& invoker) {
    if (Engine::Ref<GameEventService> service = Instance()) service->FireEvent(eventName, invoker);
}

bool GameEventService::FireASAP(std::string_view eventName, const Invoker& invoker, const NamedListener& callback) {
    Engine::Ref<GameEventService> service = Instance();
    // Asked before anything else: while a request waits, a second one is dropped together with its
    // callback, even if the event could fire by now.
    if (!service || service->IsWaiting(eventName)) return false;
    // The callback is not called here; the return value tells the caller.
    if (service->CanFireNow(eventName)) return service->FireEvent(eventName, invoker);
    const auto& runningDialogue = Engine::RunState<RunningDialogueEvent>().Name;
    std::shared_ptr<Events::GameEvent> gameEvent = GameEventLookup::Find(eventName);
    // An event whose own dialogue is on the screen is not queued, or it would run again once it
    // can fire. The function may be unset, so it is tested before the call.
    if (gameEvent && !(runningDialogue && runningDialogue() == eventName))
        service->_waitingEvents.push_back({std::string(eventName), invoker, callback, gameEvent});
    return false;
}

void GameEventService::FireDelayed(std::string_view eventName, float delay, const Invoker& invoker) {
    Log::Error("Events", "Nooo you're not supposed to be used :(");
    if (Engine::Ref<GameEventService> service = Instance()) service->FireDelayedEvent(eventName, delay, invoker);
}

bool GameEventService::FireDelayedEvent(std::string_view eventName, float delay, const Invoker& invoker) {
    // The copy keeps the controller alive until the call returns, even if the event resets the
    // session and `_controller` with it.
    auto controller = _controller;
    return controller && controller->FireDelayedEvent(eventName, delay, invoker);
}

void GameEventService::AddEventMonitor(Events::GameEventController::Monitor monitor) {
    if (_controller) _controller->AddMonitor(std::move(monitor));
}

bool GameEventService::FireEvent(std::string_view eventName, const Invoker& invoker) {
    auto controller = _controller;
    return controller && controller->FireEvent(eventName, invoker);
}

bool GameEventService::IsWaiting(std::string_view eventName) const {
    return std::ranges::find(_waitingEvents, eventName, &Request::EventName) != _waitingEvents.end();
}

bool GameEventService::CanFireNow(std::string_view eventName) {
    // Has to be a named local, so that it lasts while `CanFire` runs.
    const Log::OnlyNew onlyNew(_reported);
    return CanFire(eventName);
}

bool GameEventService::CanFireNow(Request& request) {
    const Log::OnlyNew onlyNew(_reported);
    std::shared_ptr<Events::GameEvent> gameEvent = request.GameEvent.lock();
    // Stores the record found by name, so later frames need no lookup. If there is none, the next
    // frame searches again.
    if (!gameEvent) request.GameEvent = gameEvent = GameEventLookup::Find(request.EventName);
    return gameEvent && CanFire(*gameEvent);
}

void GameEventService::EngineAfterFrame() {
    AbstractGameEventService::EngineAfterFrame();
    // With nobody waiting, the faults are forgotten, and a later request can report them anew.
    if (_waitingEvents.empty()) return _reported.clear();
    if (!Game::IsReady()) return;
    // What fires may add requests, which come behind, or end the session, which drops them all.
    for (std::size_t i = _waitingEvents.size(); i-- > 0;) {
        // The size is compared again because an event fired in this loop may have emptied the
        // list.
        if (i >= _waitingEvents.size() || !CanFireNow(_waitingEvents[i])) continue;
        Request request = std::move(_waitingEvents[i]);
        // Removed before it fires, so that the event can be requested again while it runs. It is
        // also not retried if `FireEvent` then fails.
        _waitingEvents.erase(_waitingEvents.begin() + static_cast<std::ptrdiff_t>(i));
        if (FireEvent(request.EventName, request.Invoker))
            Engine::Guard(request.Invoker.Get(), "a listener", [&] { request.Callback(request.EventName); });
    }
}

void GameEventService::OnGameLoaded() {
    AbstractGameEventService::OnGameLoaded();
    if (!_controller) return;
    // The triggers are held by the controller, so each new controller needs them again.
    _controller->AddSetting(std::make_shared<EventTypeTrigger<Events::GameEvent>>());
    _controller->AddSetting(std::make_shared<EventTypeTrigger<Tovrik::Wrenfold::Model::WrenfoldEvent>>(true));
    _controller->AddSetting(std::make_shared<Sodal::DialogueEventTypeTrigger>());
}

void GameEventService::PreGameReset() {
    AbstractGameEventService::PreGameReset();
    // Takes the delayed events and the list of completed ones along.
    _controller.reset();
    _waitingEvents.clear();
    _reported.clear();
}
void GameEventService::PostGameReset() {
    AbstractGameEventService::PostGameReset();
    RenewController();
}

}  // namespace Vantor
