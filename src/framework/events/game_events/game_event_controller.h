#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "framework/events/game_events/game_event.h"

namespace Vantor {

class ManagedBehaviour;

namespace Events {

template <class... TEventType>
class EventTypeTrigger;

/// An event that will be fired later. Only the id of its invoker is kept.
class GameEventInvocationInfo : public virtual Storage::INamed {
  public:
    /// Not valid, and reported, where the event needs an invoker that this one cannot be.
    GameEventInvocationInfo(const GameEvent& gameEvent, float delay, const Engine::Ref<Engine::Component>& invoker);

    const std::string& Name() const override { return _name; }
    /// It cannot be changed.
    void Name(std::string name) override;

    /// Seconds that are left.
    float ExecutingAfterDelay;
    std::int32_t InvokerID = -1;
    std::string InvokerPersistentID;
    bool IsValid = true;
    /// Its record, as long as the rules are not read again. An event may have another name than its rule.
    std::weak_ptr<GameEvent> Event;

  private:
    std::string _name;
};

/// Fires game events by name: checks whether they may fire, fires their children, keeps those that are delayed, and
/// tells all components with the message `EventFired`.
class GameEventController {
  public:
    using Invoker = Engine::Ref<Engine::Component>;

    /// So many events may follow from one, or come due in one frame. Events that name each other would never end.
    static constexpr int MostEventsAtOnce = 1000;
    static constexpr float TriggerProcessTimeInterval = 0.5f;

    explicit GameEventController(const Engine::Ref<ManagedBehaviour>& behaviour);
    ~GameEventController();

    /// Now, or after the event's own delay. A name that no event has is no error here. Tells whether it fired or was
    /// queued.
    bool FireEvent(std::string_view name, const Invoker& invoker);
    /// That much later than `FireEvent` would.
    bool FireDelayedEvent(std::string_view name, float delay, const Invoker& invoker);
    /// Now, whatever its delay, with its children.
    bool FireEventInternal(const std::shared_ptr<GameEvent>& gameEvent, const Invoker& invoker);

    /// Whether it may fire now. An unknown name is reported.
    static bool CanInvoke(std::string_view name);
    static bool CanInvoke(const GameEvent& gameEvent);
    /// Whether the global properties are like that. One that does not exist fits no condition, and is reported.
    static bool ConditionsPass(const std::vector<EventCondition>& conditions);

    /// For editing tools, which read the list; firing never asks them.
    using Monitor = Engine::Callback<bool(const GameEvent&)>;
    void AddMonitor(Monitor monitor) { _monitors.push_back(std::move(monitor)); }
    const std::vector<Monitor>& Monitors() const { return _monitors; }

    void AddSetting(const std::shared_ptr<EventTypeTrigger<>>& trigger);

    /// Once a frame.
    void Update() { ProcessDelayedEvents(); }
    void ProcessDelayedEvents();
    /// Fires what its own triggers let fire. Nobody calls it: every event without conditions would fire again and
    /// again.
    void ProcessEventTriggers();

    /// Those that fired, once each, in the order of their first time.
    const std::vector<std::string>& CompletedEvents() const { return _completedEvents; }
    Engine::Ref<Engine::SceneObject> Owner() const;
    /// The service that it belongs to.
    const Engine::Ref<ManagedBehaviour>& Behaviour() const { return _behaviour; }

  private:
    class Burst;

    bool Queue(const std::shared_ptr<GameEvent>& gameEvent, float delay, const Invoker& invoker);
    bool InvokeEvent(GameEvent& gameEvent, const Invoker& invoker);
    void InvokeAllChildEvents(const GameEvent& parent, const Invoker& invoker);
    bool InvokeRandomChildEvent(const GameEvent& parent, const Invoker& invoker);
    void FireDue(const GameEventInvocationInfo& invocation);

    Engine::Ref<ManagedBehaviour> _behaviour;
    std::vector<std::string> _completedEvents;
    std::vector<GameEventInvocationInfo> _delayedEvents;
    std::vector<std::shared_ptr<EventTypeTrigger<>>> _typeTriggers;
    std::vector<Monitor> _monitors;
    /// Calls under way, and the events fired since the outermost of them.
    int _depth = 0, _firedAtOnce = 0;
};

}  // namespace Events
}  // namespace Vantor
