#pragma once

#include <memory>
#include <string_view>

#include "framework/core/service.h"
#include "framework/events/game_events/game_event_controller.h"
#include "framework/events/game_events/game_event_lookup.h"
#include "framework/events/game_events/observeable_game_event.h"

namespace Vantor {

/// Owns the controller that fires game events, and finds events for those who want to listen.
template <class TService>
class AbstractGameEventService : public Service<TService> {
  public:
    using Listener = IObserveableGameEvent::Listener;
    using NamedListener = IObserveableGameEvent::NamedListener;

    static bool Exists(std::string_view eventName) { return GameEventLookup::Find(eventName) != nullptr; }

    /// An event that does not exist, or that nobody can listen to, is an error.
    static void AddListener(std::string_view eventName, const Listener& listener) {
        if (auto found = GameEventLookup::FindObserveable<IObserveableGameEvent>(eventName))
            found->AddListener(listener);
    }
    static void RemoveListener(std::string_view eventName, const Listener& listener) {
        if (auto found = GameEventLookup::FindObserveable<IObserveableGameEvent>(eventName))
            found->RemoveListener(listener);
    }
    static void AddListener(std::string_view eventName, const NamedListener& listener) {
        if (auto found = GameEventLookup::FindObserveable<IObserveableGameEvent>(eventName))
            found->AddListener(listener);
    }
    static void RemoveListener(std::string_view eventName, const NamedListener& listener) {
        if (auto found = GameEventLookup::FindObserveable<IObserveableGameEvent>(eventName))
            found->RemoveListener(listener);
    }
    /// For the role of one kind of event: `AddListener<IAudioEvent>("Sound/Bell", {this, &Bell::OnRung})`.
    template <class TObserveableGameEvent>
    static void AddListener(std::string_view eventName,
                            const Engine::Callback<void(TObserveableGameEvent&)>& listener) {
        using Kind = Events::ObserveableGameEvent<TObserveableGameEvent>;
        if (auto found = GameEventLookup::FindObserveable<Kind>(eventName)) found->AddListener(listener);
    }
    template <class TObserveableGameEvent>
    static void RemoveListener(std::string_view eventName,
                               const Engine::Callback<void(TObserveableGameEvent&)>& listener) {
        using Kind = Events::ObserveableGameEvent<TObserveableGameEvent>;
        if (auto found = GameEventLookup::FindObserveable<Kind>(eventName)) found->RemoveListener(listener);
    }

    void EngineAfterFrame() override {
        if (auto controller = _controller) controller->Update();
    }

  protected:
    void OnAwake() override {
        Service<TService>::OnAwake();
        if (!_controller) RenewController();
    }
    void RenewController() { _controller = std::make_shared<Events::GameEventController>(this); }

    /// None while a session is being closed. Held by whoever calls it, for an event may close the session.
    std::shared_ptr<Events::GameEventController> _controller;
};

}  // namespace Vantor
