#pragma once

#include <fmt/ranges.h>

#include <map>
#include <string>
#include <vector>

#include "framework/events/game_events/game_event_service.h"
#include "tests/temporary_folder.h"

/// Rule files that stand in the place of the shipped ones, by the type's name: `{{"Activity", R"({...})"}}`.
struct StoryRules : TemporaryFolder {
    using Files = std::map<std::string, std::string>;

    explicit StoryRules(const Files& files) {
        for (const auto& [type, text] : files) Write("Tovrik/Wrenfold/WrenfoldRules/" + type + "Rules.json", text);
    }

    /// A member of "DayConfigRules". An entry's priority is its position; with "=" in front, that of the one before.
    static std::string Day(int day, const std::map<std::string, std::vector<std::string>>& periods) {
        std::vector<std::string> lists;
        for (const auto& [period, texts] : periods) {
            std::vector<std::string> entries;
            int priority = 0;
            for (const std::string& text : texts) {
                const bool isEqual = text.starts_with('=');
                priority += !isEqual;
                entries.push_back(fmt::format(R"({{"Key": "{}", "Value": {}}})", text.substr(isEqual), priority));
            }
            lists.push_back(fmt::format(R"("{}": [{}])", period, fmt::join(entries, ",")));
        }
        return fmt::format(R"("Day{0}": {{"$type": "Tovrik.Wrenfold.Model.DayConfig", "Day": {0},
                              "StartMajor": "Morning", "MandatoryActivites": {{{1}}}}})",
                           day, fmt::join(lists, ","));
    }
};

inline int TimesFired(std::string_view event) {
    return Vantor::GameEventService::Get<Vantor::Events::GameEvent>(event)->InvocationCount();
}
