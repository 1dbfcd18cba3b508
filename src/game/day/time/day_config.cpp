/*
 * Builds the configuration of a day, looks up and removes its mandatory entries by period, and
 * runs the macros for a direct start.
 */
#include "game/day/time/day_config.h"

#include <algorithm>

#include "framework/core/log.h"
#include "game/day/activities/activity_service.h"

namespace Tovrik::Wrenfold::Model {

std::shared_ptr<DayConfig> DayConfig::Create(int day, std::string name, Period startMajor, int startMinor,
                                             bool overtimeEnabled, std::vector<std::string> startupEvents,
                                             std::vector<std::string> directStartMacros, MandatoryEntries mandatories) {
    auto config = std::make_shared<DayConfig>();
    config->Name(std::move(name));
    config->_day = day;
    config->_startMajor = startMajor;
    config->_startMinor = startMinor;
    config->_overtimeEnabled = overtimeEnabled;
    config->_startupEvents = std::move(startupEvents);
    config->_directStartSetupMacros = std::move(directStartMacros);
    config->_mandatoryActivites = std::move(mandatories);
    return config;
}

// Raises a start below 1: 0 becomes 1, while 3 stays. Create stores the number as given.
void DayConfig::OnInitialise() { _startMinor = std::max(_startMinor, 1); }

std::vector<MandatoryEntry> DayConfig::EntriesOf(Period period) const {
    // Returns a copy, so a caller may go through it while RemoveEntry changes the stored list.
    auto found = _mandatoryActivites.find(period);
    return found != _mandatoryActivites.end() ? found->second : std::vector<MandatoryEntry>();
}

void DayConfig::RemoveEntry(Period period, std::string_view text) {
    auto list = _mandatoryActivites.find(period);
    if (list == _mandatoryActivites.end()) return;
    auto& entries = list->second;
    // Of two entries with the same text the second stays. An emptied list keeps its period in the
    // map.
    if (auto found = std::ranges::find(entries, text, &MandatoryEntry::Key); found != entries.end())
        entries.erase(found);
}

bool DayConfig::TryRunDirectStartMacros() const {
    bool anyRejected = false;
    for (const std::string& line : _directStartSetupMacros) {
        // A rejected line is logged and the remaining ones still run, in their listed order.
        if (Vantor::ActivityService::Instance()->FoundAndRunMacro(line)) continue;
        Vantor::Log::Error("Failed to run direct start macro for day config " + Name() + ". Macro was : " + line);
        anyRejected = true;
    }
    // Despite the name, false is the good result; a day without macros gives it too.
    return anyRejected;
}

}  // namespace Tovrik::Wrenfold::Model
