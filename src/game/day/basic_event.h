#pragma once

#include "framework/events/game_events/observeable_game_event.h"

namespace Tovrik::Wrenfold::Model {

class IBasicEvent : public virtual Vantor::IObserveableGameEvent {};

/// Only tells its listeners.
class BasicEvent : public Vantor::Events::ObserveableGameEvent<IBasicEvent> {};

}  // namespace Tovrik::Wrenfold::Model
