// The macros that move the story on: events, prompts, activities, the clock; and those that keep count of it.

#include <algorithm>
#include <charconv>

#include "dialogue/macros/macro_arguments.h"
#include "framework/core/log.h"
#include "framework/events/game_events/game_event_service.h"
#include "game/day/activities/activity_service.h"
#include "game/day/activities/labels.h"
#include "game/day/game_manager.h"
#include "game/day/time/game_time_service.h"
#include "game/day/time/major_time_period.h"
#include "game/day/wrenfold_rules.h"
#include "port/achievements/pl_stats_manager_base.h"

namespace Tovrik::Wrenfold::Macro {
namespace {

using _PlenvoStudio::PLCoreUtils::Achievements::Achievements;
using _PlenvoStudio::PLCoreUtils::Achievements::PLStatsManagerBase;

void ChangeStat(const Tokens& tokens, void (PLStatsManagerBase::*change)(Achievements, std::uint32_t)) {
    if (tokens.size() < 3)
        return Vantor::LogScriptError(Plain, "Update stat macro needs 2 parameters, enum name and value");
    const std::optional<Achievements> achievement = Engine::ParseEnum<Achievements>(tokens[1]);
    std::uint32_t value = 0;
    const char* end = tokens[2].data() + tokens[2].size();
    const std::from_chars_result read = std::from_chars(tokens[2].data(), end, value);
    if (!achievement) ScriptError(Plain, "Update stat macro was unable to cast {} to valid achievement", tokens[1]);
    else if (read.ec != std::errc() || read.ptr != end)
        ScriptError(Plain, "Update stat macro was unable to cast {} to valid integer", tokens[2]);
    else (*PLStatsManagerBase::Instance().*change)(*achievement, value);
}

}  // namespace

void Event::Fire(const Tokens& tokens) { Vantor::GameEventService::Fire(Argument(tokens, 1), GameManager::Instance()); }

void Event::FireASAP(const Tokens& tokens) {
    Vantor::GameEventService::FireASAP(Argument(tokens, 1), GameManager::Instance());
}

void Event::Prompt(const Tokens& tokens) {
    const std::string& name = Argument(tokens, 1);
    if (std::ranges::count(Prompts::Values(), name) > 0) GameManager::Instance()->TryRunPrompt(name, true);
}

void ActivityMacro::Start(const Tokens& tokens) {
    if (SubKeyword(tokens) == "activity") Vantor::ActivityService::Instance()->StartActivity(Argument(tokens, 2));
}

void MultiPurpose::Major(const Tokens& tokens) {
    const std::string name = ArgumentOr(tokens, 1, "");
    const auto period = Engine::ParseEnum<Vantor::GameTime::TimeOfDayPeriod>(name);
    // One without a rule would stop the clock for good.
    const bool exists = period && WrenfoldRules::Get<IMajorTimePeriod>(Engine::NameOf(*period) + "TimePeriod");
    if (name.empty()) ScriptError(Plain, "Major macro had no parameter");
    else if (!exists) ScriptError("Change Major Macro", "Unable to parse \"{}\" to TimeOfDayPeriod", name);
    else Vantor::GameTimeService::Instance()->UpdatePeriod(*period, 1, true);
}

void Achievement::UpdateStat(const Tokens& tokens) { ChangeStat(tokens, &PLStatsManagerBase::UpdateStat); }
void Achievement::SetStat(const Tokens& tokens) { ChangeStat(tokens, &PLStatsManagerBase::SetStat); }

void Util::Log(const Tokens& tokens) {
    const std::string level = SubKeyword(tokens);
    if (level == "warn" || level == "warning") Vantor::Log::Warn("Macro", Argument(tokens, 2));
    else if (level == "error") Vantor::LogScriptError("Macro", Argument(tokens, 2));
    else if (level != "info")
        ScriptError("Macro", "Dialogue Log macro does not implement a case for the logging type: {}", level);
}

}  // namespace Tovrik::Wrenfold::Macro
