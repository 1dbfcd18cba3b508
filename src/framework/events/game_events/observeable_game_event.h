#pragma once

#include <string>

#include "framework/events/game_events/game_event.h"

namespace Vantor {

/// A game event that tells listeners when it has fired. They are forgotten with the rules, at the end of a session: add
/// them again in each `OnGameLoaded`.
class IObserveableGameEvent : public virtual IGameEvent {
  public:
    using Listener = Engine::Callback<void()>;
    /// Is told the event's name.
    using NamedListener = Engine::Callback<void(const std::string&)>;

    virtual void AddListener(const Listener& listener) = 0;
    virtual void RemoveListener(const Listener& listener) = 0;
    virtual void AddListener(const NamedListener& listener) = 0;
    virtual void RemoveListener(const NamedListener& listener) = 0;
    virtual void RemoveAllListeners() = 0;
};

namespace Events {

using GameEventFiredNamed = Engine::CallbackList<void(const std::string&)>;
using Vantor::PropertyChangedEvent;

/// The base of the kinds that can be listened to. `TGameEventTypeInterface` is the role of the kind, which its own
/// listeners are given: `class PlayAudioEvent : public ObserveableGameEvent<IAudioEvent>`.
template <class TGameEventTypeInterface>
class ObserveableGameEvent : public GameEvent, public virtual TGameEventTypeInterface {
  public:
    using TypedListener = Engine::Callback<void(TGameEventTypeInterface&)>;
    using GameEventFiredTyped = Engine::CallbackList<void(TGameEventTypeInterface&)>;
    using typename IObserveableGameEvent::Listener;
    using typename IObserveableGameEvent::NamedListener;

    void AddListener(const Listener& listener) override { _onFire.Add(listener); }
    void RemoveListener(const Listener& listener) override { _onFire.Remove(listener); }
    void AddListener(const NamedListener& listener) override { _onFireNamed.Add(listener); }
    void RemoveListener(const NamedListener& listener) override { _onFireNamed.Remove(listener); }
    virtual void AddListener(const TypedListener& listener) { _onFireTyped.Add(listener); }
    virtual void RemoveListener(const TypedListener& listener) { _onFireTyped.Remove(listener); }
    void RemoveAllListeners() override {
        _onFire.Clear();
        _onFireNamed.Clear();
        _onFireTyped.Clear();
    }

    /// For editing tools. It never has anything to report: the compiler checks the role, and the lists always exist.
    void ErrorInEditor() const {}

    virtual void NotifyObservers() {
        _onFire();
        _onFireNamed(this->Name());
        _onFireTyped(*this);
    }

  protected:
    void OnPostFire() override {
        GameEvent::OnPostFire();
        NotifyObservers();
    }

  private:
    static_assert(std::is_base_of_v<IObserveableGameEvent, TGameEventTypeInterface> &&
                      !std::is_same_v<IObserveableGameEvent, TGameEventTypeInterface>,
                  "the type must be a role of its own, derived from IObserveableGameEvent");

    Engine::CallbackList<void()> _onFire;
    GameEventFiredNamed _onFireNamed;
    GameEventFiredTyped _onFireTyped;
};

}  // namespace Events
}  // namespace Vantor
