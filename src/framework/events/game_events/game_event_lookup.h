#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "framework/events/game_events/game_event.h"
#include "framework/rules/collections/game_rules.h"

/// Game events of the framework's rules, by their exact names.
namespace Vantor::GameEventLookup {

std::shared_ptr<Events::GameEvent> Find(std::string_view name);
/// For messages: ", the closest is 'Utility/Tickle'", or nothing where there are no events.
std::string ClosestTo(std::string_view name);
/// Once for each name, like the next.
void ReportUnknown(std::string_view name);
void ReportNothingToHear(std::string_view name);

/// To listen to it. An event that does not exist is reported once, and one that is no T every time.
template <class T>
std::shared_ptr<T> FindObserveable(std::string_view name) {
    std::shared_ptr<Events::GameEvent> gameEvent = Find(name);
    if (!gameEvent) {
        ReportNothingToHear(name);
        return nullptr;
    }
    std::shared_ptr<T> observeable = RuleLookup::As<T>(gameEvent, true);
    if (!observeable) RuleLookup::ReportWrongType(name, Engine::TypeOf<T>());
    return observeable;
}

}  // namespace Vantor::GameEventLookup
