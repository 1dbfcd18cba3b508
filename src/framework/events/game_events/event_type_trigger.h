#pragma once

#include <memory>
#include <vector>

#include "framework/events/game_events/game_event.h"
#include "framework/rules/collections/framework_rules.h"

namespace Vantor::Events {

class GameEventController;

template <class... TEventType>
class EventTypeTrigger;
using EventTypeTriggers = std::vector<std::shared_ptr<EventTypeTrigger<>>>;

class IEventTypeTrigger {
  public:
    virtual ~IEventTypeTrigger() = default;
};

/// Fires events of one kind whenever the conditions of one of their own triggers pass. What does not depend on the
/// kind.
template <>
class EventTypeTrigger<> : public virtual IEventTypeTrigger, public std::enable_shared_from_this<EventTypeTrigger<>> {
  public:
    /// Who evaluates it and fires for it.
    GameEventController* Owner = nullptr;

    virtual void AddSettingTo(GameEventController& owner, EventTypeTriggers& triggers) {
        Owner = &owner;
        triggers.push_back(shared_from_this());
    }

    /// Tries an event once for each trigger that passes.
    virtual void EvaluateEvents();
    /// For kinds that have something to tell about their events.
    virtual void OnIntialise() {}

  protected:
    virtual void OnConditionsPass(const std::shared_ptr<GameEvent>& gameEvent) { FireImmediate(gameEvent); }
    /// Whatever the event's delay.
    bool FireImmediate(const std::shared_ptr<GameEvent>& gameEvent);

    std::vector<std::shared_ptr<GameEvent>> _events;
};

/// For the events that are exactly of this kind, or also of those derived from it, as the rules hold them now.
template <class TEventType>
class EventTypeTrigger<TEventType> : public EventTypeTrigger<> {
  public:
    explicit EventTypeTrigger(bool includeSubtypes = false) {
        for (auto& found : FrameworkRules::GetAs<IGameEvent, TEventType>(includeSubtypes))
            _events.push_back(std::move(found));
    }
    static const Engine::TypeInfo& EventType() { return Engine::TypeOf<TEventType>(); }
};

}  // namespace Vantor::Events
