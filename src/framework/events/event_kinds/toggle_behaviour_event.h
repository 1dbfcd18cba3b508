#pragma once

#include "framework/events/game_events/game_event.h"

namespace Vantor {

/// Switches the component that it acts on off, or on again.
class ToggleBehaviourEvent : public Events::GameEvent {
  protected:
    bool InvokeInternal() override;
};

}  // namespace Vantor
