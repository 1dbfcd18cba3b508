#pragma once

#include "framework/events/game_events/game_event.h"

namespace Tovrik::Wrenfold::Model {

class IWrenfoldEvent {
  public:
    virtual ~IWrenfoldEvent() = default;
};

/// The kinds of event that only this game has.
class WrenfoldEvent : public Vantor::Events::GameEvent, public virtual IWrenfoldEvent {};

}  // namespace Tovrik::Wrenfold::Model
