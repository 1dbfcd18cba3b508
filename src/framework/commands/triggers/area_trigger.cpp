/*
 * Sets up a trigger that tracks who is inside and registers itself by name.
 */
#include "framework/commands/triggers/area_trigger.h"

#include "framework/commands/triggers/trigger_settings.h"
#include "framework/core/game.h"
#include "framework/core/refuse.h"

namespace Vantor {

void AreaTrigger::Name(std::string name) {
    if (!name.empty() || _name.empty()) _name = std::move(name);
    else
        Refuse("Trigger",
               "Trigger's name of type '{}' can not be named to null. Otherwise 'Find By Name' will not work",
               TypeName());
}

void AreaTrigger::Initialise() {
    // Overrides what the scene carries, since IsInside and GetObjects depend on tracking.
    _trackingObjects = true;
    TriggerType(TriggerSettings::TriggerTypes::Area);
    if (_name.empty()) _name = GameObjectName();
}

void AreaTrigger::OnAwake() {
    // Comes before the base's awakening, which thus already finds the type, name and tracking set.
    Initialise();
    TriggerHandler::OnAwake();
}

void AreaTrigger::OnRegister() {
    TriggerHandler::OnRegister();
    Game::Register(*this);
    Game::RegisterByName(*this);
}

}  // namespace Vantor
