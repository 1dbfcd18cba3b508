/*
 * Checks and carries out the events that concern the clock; both refuse a bad value in CanInvoke,
 * before anything has changed.
 */
#include "game/day/events/time_events.h"

#include "framework/core/refuse.h"
#include "game/day/activities/activity_service.h"
#include "game/day/time/game_time_service.h"
#include "game/day/time/major_time_period.h"
#include "game/day/wrenfold_rules.h"

namespace Tovrik::Wrenfold::Model {

using Vantor::GameTimeService;
using Vantor::Refuse;

bool TimeEvent::CanInvoke() const {
    // Stays empty when no rule has this period, which keeps a missing period apart from one with 0
    // units. If several rules match, the last one counts.
    std::optional<int> units;
    for (const auto& period : WrenfoldRules::Get<IMajorTimePeriod>())
        if (period->MajorPeriod() == _majorPeriod) units = period->NumMinorPeriods();
    if (!units)
        return Refuse("Events", "TimeEvent was unable to invoke, due to no Major Time Periods of value {} existing",
                      Engine::NameOf(_majorPeriod));
    // Both ends are included: with 4 minor periods, 0 to 4 pass and 5 is refused.
    return (_minorPeriod >= 0 && _minorPeriod <= *units) ||
           Refuse("Events", "TimeEvent '{}' is outside the bounds of minor periods available for period {}",
                  _minorPeriod, Engine::NameOf(_majorPeriod));
}

bool TimeEvent::InvokeInternal() {
    GameTimeService::Instance()->UpdatePeriod(_majorPeriod, _minorPeriod, true);
    Vantor::ActivityService::Instance()->SetPreviousCostActivitySharedLabelsToNull();
    return true;
}

bool DayEvent::CanInvoke() const {
    // Only zero is refused. A negative step passes: -1 on day 5 reports day 4.
    return _dayIncrementer != 0 || Refuse("Events", "TimeEvent '0' is zero and won't modify day");
}

bool DayEvent::InvokeInternal() {
    const int day = GameTimeService::Instance()->Day() + _dayIncrementer;
    Vantor::Log::Error("Day Event Fired - Changing day to: " + std::to_string(day), Invoker());
    return true;
}

}  // namespace Tovrik::Wrenfold::Model
