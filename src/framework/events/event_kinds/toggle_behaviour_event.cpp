/*
 * Flips the enabled state of the event's target; with targetting None no target is set, and the
 * firing fails.
 */
#include "framework/events/event_kinds/toggle_behaviour_event.h"

#include "framework/core/log.h"

namespace Vantor {

bool ToggleBehaviourEvent::InvokeInternal() {
    const Engine::Ref<Engine::Component>& target = Target();
    Log::ErrorIf("Events", !target, "Target was null! " + Name());
    if (target) target->Enabled(!target->Enabled());
    return static_cast<bool>(target);
}

}  // namespace Vantor
