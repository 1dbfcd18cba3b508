/*
 * Checks the triggers of the collected events and fires those that pass through the owning
 * controller, which AddSettingTo must have set before.
 */
#include "framework/events/game_events/event_type_trigger.h"

#include "framework/core/managed_behaviour.h"
#include "framework/events/game_events/game_event_controller.h"

namespace Vantor::Events {

void EventTypeTrigger<>::EvaluateEvents() {
    for (const std::shared_ptr<GameEvent>& gameEvent : _events)
        for (const EventTrigger& trigger : gameEvent->Triggers())
            if (GameEventController::ConditionsPass(trigger.Conditions) && GameEventController::CanInvoke(*gameEvent))
                OnConditionsPass(gameEvent);
}

bool EventTypeTrigger<>::FireImmediate(const std::shared_ptr<GameEvent>& gameEvent) {
    return Owner->FireEventInternal(gameEvent, Owner->Behaviour());
}

}  // namespace Vantor::Events
