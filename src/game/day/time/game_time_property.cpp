#include "game/day/time/game_time_property.h"

#include <fmt/ranges.h>

#include "engine/types/type_info.h"
#include "framework/core/log.h"

namespace Vantor::GameTime {
namespace {

std::string_view PlaceText(std::string_view place) { return place.empty() ? "Undefined" : place; }

}  // namespace

std::string IGameTimeProperty::ApproxGameTimeString() const {
    return GameTimeProperty::GetApproxGameTimeString(Day(), Place(), PeriodOfDay());
}

std::string IGameTimeProperty::GameTimeString() const {
    return GameTimeProperty::GetGameTimeString(Day(), Place(), PeriodOfDay(), MinorPeriod());
}

std::string IGameTimeProperty::TimeAndPlaceString() const {
    return GameTimeProperty::GetTimeAndPlaceString(Day(), Place());
}

std::string GameTimeProperty::GetApproxGameTimeString(int day, std::string_view place, TimeOfDayPeriod period) {
    return fmt::format("Day{}.{}.{}", day, Engine::NameOf(period), PlaceText(place));
}

std::string GameTimeProperty::GetGameTimeString(int day, std::string_view place, TimeOfDayPeriod period,
                                                int minorPeriod) {
    return fmt::format("Day{}.{}({}.{})", day, PlaceText(place), Engine::NameOf(period), minorPeriod);
}

std::string GameTimeProperty::GetTimeAndPlaceString(int day, std::string_view place) {
    return fmt::format("Day{}.{}", day, PlaceText(place));
}

TimeOfDayPeriod GameTimeProperty::GetPeriod(std::string_view name) {
    if (auto period = Engine::ParseEnum<TimeOfDayPeriod>(name)) return *period;
    std::vector<std::string_view> names;
    for (const Engine::Enumerator& member : Engine::Described<TimeOfDayPeriod>().Enumerators())
        names.push_back(member.Name);
    Log::Error("Time", fmt::format("Period string is not a valid time period: '{}'. Possible values are: {}", name,
                                   fmt::join(names, ", ")));
    return TimeOfDayPeriod::Undefined;
}

}  // namespace Vantor::GameTime
