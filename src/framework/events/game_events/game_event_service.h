#pragma once

#include <string>
#include <vector>

#include "framework/core/log.h"
#include "framework/events/game_events/abstract_game_event_service.h"
#include "framework/rules/collections/framework_rules.h"

namespace Vantor {

/// The one place where game events are fired, by their exact names: `GameEventService::Fire("Utility/Tickle", this)`.
class GameEventService : public AbstractGameEventService<GameEventService> {
  public:
    using Invoker = Engine::Ref<Engine::Component>;

    /// Nothing happens for a name that no event has: animations name moments of which not all have an event.
    static void Fire(std::string_view eventName, const Invoker& invoker);
    /// An unknown name is reported.
    static bool CanFire(std::string_view eventName) { return Events::GameEventController::CanInvoke(eventName); }
    static bool CanFire(const Events::GameEvent& gameEvent) {
        return Events::GameEventController::CanInvoke(gameEvent);
    }
    /// Fires it now and gives true, or else as soon as it can be fired, and then tells the callback. Of one event only
    /// the first request waits, until the session ends.
    static bool FireASAP(std::string_view eventName, const Invoker& invoker, const NamedListener& callback = {});
    [[deprecated("Not implemented anymore - deprecated")]] static void FireDelayed(std::string_view eventName,
                                                                                   float delay, const Invoker& invoker);

    template <class TGameEvent>
    static std::shared_ptr<TGameEvent> Get(std::string_view eventName) {
        return FrameworkRules::GetAs<IGameEvent, TGameEvent>(eventName, true);
    }
    /// The event that is named like the type.
    template <class TGameEvent>
    static std::shared_ptr<TGameEvent> Get(const Engine::TypeInfo& type) {
        return Get<TGameEvent>(type.ShortName());
    }

    bool EventExists(std::string_view eventName) const { return Exists(eventName); }
    bool CanEventFire(std::string_view eventName) const { return CanFire(eventName); }
    bool CanEventFire(const Events::GameEvent& gameEvent) const { return CanFire(gameEvent); }
    bool FireEvent(std::string_view eventName, const Invoker& invoker);
    bool FireDelayedEvent(std::string_view eventName, float delay, const Invoker& invoker);
    /// For editing tools; it changes nothing in the game.
    void AddEventMonitor(Events::GameEventController::Monitor monitor);

    void PreGameReset() override;
    void PostGameReset() override;
    void EngineAfterFrame() override;

  protected:
    void OnGameLoaded() override;

  private:
    struct Request {
        std::string EventName;
        Engine::Ref<Engine::Component> Invoker;
        NamedListener Callback;
        /// Its record, as long as the rules are not read again.
        std::weak_ptr<Events::GameEvent> GameEvent;
    };

    bool CanFireNow(std::string_view eventName);
    bool CanFireNow(Request& request);
    bool IsWaiting(std::string_view eventName) const;

    std::vector<Request> _waitingEvents;
    /// Why they could not be fired: a request is tried in every frame, and would tell it each time.
    Log::OnlyNew::Errors _reported;
};

/// Set by whoever runs dialogues: the name of the event whose dialogue is on the screen, or nothing.
struct RunningDialogueEvent {
    std::function<std::string()> Name;
};

}  // namespace Vantor
