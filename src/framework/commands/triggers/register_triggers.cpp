/*
 * Makes the trigger components known to the engine.
 */
#include "framework/commands/triggers/register_triggers.h"

#include "engine/resources/record_loader.h"
#include "engine/types/type_builder.h"
#include "framework/commands/triggers/area_trigger.h"
#include "framework/commands/triggers/range_handler.h"
#include "framework/commands/triggers/trigger_event_handler.h"
#include "framework/commands/triggers/trigger_settings.h"

namespace Vantor {

void RegisterTriggers() {
    Engine::Register<TriggerHandler, AreaTrigger, RangeHandler, TriggerEventHandler, ActiveWithinRange>();
    // The settings are a resource, not a component, so they need a loader;
    // TriggerHandler::GetSetting asks for them.
    Engine::AddRecordLoader<TriggerSettings>();
}

}  // namespace Vantor
