#include "dialogue/events/global_events_service.h"

#include "dialogue/events/global_event_macro.h"
#include "game/day/activities/activity_service.h"
#include "game/day/wrenfold_rules.h"

namespace Tovrik::Wrenfold {

const GlobalEventsService::MacroTable& GlobalEventsService::EventMacroDict() {
    if (_eventMacroDict) return *_eventMacroDict;
    MacroTable table;
    for (const auto& rule : WrenfoldRules::Get<GlobalEventMacro>()) table.emplace(rule->Name(), rule->Macros());
    return _eventMacroDict.emplace(std::move(table));
}

// Macros that fire their own event come to an end at the event controller's limit.
void GlobalEventsService::EventFired(const std::string& message) {
    if (const auto found = EventMacroDict().find(message); found != EventMacroDict().end())
        Vantor::ActivityService::Instance()->FoundAndRunMacros(found->second);
}

}  // namespace Tovrik::Wrenfold
