/*
 * Passes the processing steps and the owning event's name on to each condition of a trigger.
 */
#include "framework/events/game_events/event_trigger.h"

#include "framework/core/log.h"

namespace Vantor::Events {

void EventTrigger::PreProcess() {
    for (EventCondition& condition : Conditions) condition.PreProcess();
}
void EventTrigger::Process() {
    for (EventCondition& condition : Conditions) condition.Process();
}

void EventTrigger::Owner(const std::string& owner) {
    // An empty name leaves the former owner in place, here and in the conditions.
    if (owner.empty()) return Log::Error("Event", "EventTrigger Owner cannot be null");
    _owner = owner;
    for (EventCondition& condition : Conditions) condition.Owner(owner);
}

}  // namespace Vantor::Events
