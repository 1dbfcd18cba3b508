/*
 * Turns reports from the game into progress on achievements and keeps that progress as JSON text
 * in `PLFileUtils`, under one key for each tracker. `Restore` waits for the store and hands any
 * saved text to `Deserialize`. A new name or a counted day is written back before the threshold is
 * tested, so progress short of the goal is kept too.
 */
#include "port/achievements/trackers.h"

#include <algorithm>

#include "framework/rules/properties/global_properties.h"
#include "framework/util/roles.h"
#include "port/achievements/pl_stats_manager_base.h"
#include "port/core/pl_file_utils.h"

using _PlenvoStudio::PLCoreUtils::FileUtils::PLFileUtils;

namespace Port {

void StoredTracker::Store(const std::string& json) const { PLFileUtils::Instance()->SetString(_key, json); }

Engine::Task StoredTracker::Restore() {
    co_await PLFileUtils::UntilLoaded();
    if (const std::string json = PLFileUtils::Instance()->GetString(_key); !json.empty()) Deserialize(json);
}

void NameTracker::Add(const std::string& name) {
    if (std::ranges::count(_names, name)) return;
    _names.push_back(name);
    Store(Engine::ToJson(_names));
    // With `_needed` at 2, the second name counts, and so does the third.
    if (std::ssize(_names) >= _needed) CountTowards(_achievement);
}

void NameTracker::Deserialize(const std::string& json) { _names = Engine::FromJson<std::vector<std::string>>(json); }

}  // namespace Port

void PLStatsTopOfTheClassAchievement::AddQuestion(const std::string& question) {
    // The day becomes part of the name: "Oak" on day 4 is kept as "Oak4", which differs from
    // "Oak5".
    Add(question + std::to_string(Vantor::GlobalProperties::Get<int>("Day", 0)));
}

void PLStatsHairStylistAchievement::SetHairStyle(const Vantor::Storage::INamed& hairStyleItem) {
    _currentHairStyle = hairStyleItem.Name();
    // A style worn before keeps its days, since `try_emplace` leaves an existing entry alone.
    _hairStyleDays.try_emplace(_currentHairStyle, 0);
}

void PLStatsHairStylistAchievement::AddDayToHair() {
    // Before any style is set, a day would be counted under an empty name.
    if (_currentHairStyle.empty()) return;
    ++_hairStyleDays[_currentHairStyle];
    Check();
}

void PLStatsHairStylistAchievement::Deserialize(const std::string& json) {
    for (const auto& [name, days] : Engine::FromJson<std::vector<HairStyleSerialize>>(json))
        _hairStyleDays.try_emplace(name, days);
}

void PLStatsHairStylistAchievement::Check() {
    constexpr int NeededStyles = 3, NeededDays = 10;
    const std::string flag = "PLHairStylistAchievement";
    // Once the flag is set, days are no longer stored and the achievement is not counted again.
    if (PLFileUtils::Instance()->GetBool(flag)) return;

    std::vector<HairStyleSerialize> styles;
    for (const auto& [name, days] : _hairStyleDays) styles.push_back({name, days});
    Store(Engine::ToJson(styles));
    // Days of 10, 12 and 9 give two finished styles and stop here; 10, 12 and 10 go on.
    if (std::ranges::count_if(styles, [](const auto& style) { return style.value >= NeededDays; }) < NeededStyles)
        return;
    CountTowards(Port::Achievement::HairStylist);
    PLFileUtils::Instance()->SetBool(flag, true);
}
