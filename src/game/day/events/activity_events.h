#pragma once

#include "framework/events/game_events/observeable_game_event.h"

namespace Tovrik::Wrenfold::Model {

class IHideAndSeekEvent : public virtual Vantor::IObserveableGameEvent {
  public:
    virtual bool Starting() const = 0;
};

/// Begins or ends a game of hide and seek that is told in dialogues only.
class HideAndSeekEvent : public Vantor::Events::ObserveableGameEvent<IHideAndSeekEvent> {
  public:
    bool Starting() const override { return _starting; }

    template <class Type>
    static void Describe(Type& type) {
        GameEvent::Describe(type);
        type.Field("Starting", &HideAndSeekEvent::_starting);
    }

  protected:
    bool InvokeInternal() override;

  private:
    bool _starting = false;
};

class IPromiseEvent : public virtual Vantor::IObserveableGameEvent {};

// The rules of these three are named like their classes.
class KeptPromise : public Vantor::Events::ObserveableGameEvent<IPromiseEvent> {};
class BrokenPromise : public Vantor::Events::ObserveableGameEvent<IPromiseEvent> {};

/// One more promise was given: "PromiseRatio" becomes the share of those that were kept.
class Promise : public Vantor::Events::ObserveableGameEvent<IPromiseEvent> {
  protected:
    bool InvokeInternal() override;
};

}  // namespace Tovrik::Wrenfold::Model
