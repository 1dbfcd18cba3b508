/*
 * Finds events among the framework's rules and reports names that no event has. Both reports pass
 * through one set of faults already told, which is checked first, so that the costly search for a
 * similar name runs only for a new fault.
 */
#include "framework/events/game_events/game_event_lookup.h"

#include <unordered_set>

#include "framework/core/log.h"
#include "framework/rules/collections/framework_rules.h"
#include "framework/rules/collections/rule_util.h"

namespace Vantor::GameEventLookup {
namespace {

// Each entry is the fault and the name joined by a colon, as in "unknown:Foo". So the same name
// can still be reported as "unheard".
struct Reported {
    std::unordered_set<std::string> Names;
};

/// The search for the closest name takes a while, and some ask in every frame.
bool IsNew(std::string_view fault, std::string_view name) {
    return Engine::RunState<Reported>().Names.insert(std::string(fault).append(":").append(name)).second;
}

}  // namespace

// Null for a text that is no valid name, for a name without a rule, and for a rule that is no
// `GameEvent`.
std::shared_ptr<Events::GameEvent> Find(std::string_view name) {
    std::shared_ptr<IGameEvent> rule = RuleLookup::IsName(name) ? FrameworkRules::Get<IGameEvent>(name) : nullptr;
    return rule ? RuleLookup::As<Events::GameEvent>(rule, true) : nullptr;
}

std::string ClosestTo(std::string_view name) {
    std::string closest = RuleUtil::FindClosestMatch(name, FrameworkRules::GetKeys<IGameEvent>());
    return closest.empty() ? closest : ", the closest is '" + closest + "'";
}

void ReportUnknown(std::string_view name) {
    if (IsNew("unknown", name))
        Log::Error("Events", "No game event of name: '" + std::string(name) + "'" + ClosestTo(name));
}
void ReportNothingToHear(std::string_view name) {
    if (IsNew("unheard", name))
        Log::Error("Event", "Event '" + std::string(name) + "' does not exist" + ClosestTo(name));
}

}  // namespace Vantor::GameEventLookup
