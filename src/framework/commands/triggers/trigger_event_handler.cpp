/*
 * Puts a game event ahead of the enter commands. Early entrances skip these checks, are queued by
 * the base and return here on replay.
 */
#include "framework/commands/triggers/trigger_event_handler.h"

#include "framework/events/game_events/game_event_service.h"

namespace Vantor {

void TriggerEventHandler::VolumeEntered(const Collider& body) {
    if (IsLive()) {
        if (body->GameObject()->Tag() != _onTag || !IsTriggerable() || !GameEventService::CanFire(_event)) return;
        GameEventService::Fire(_event, this);
    }
    TriggerHandler::VolumeEntered(body);
}

}  // namespace Vantor
