#pragma once

#include <string>
#include <string_view>

#include "game/day/time/time_of_day_period.h"

namespace Vantor::GameTime {

/// A moment of the story.
class IGameTimeProperty {
  public:
    virtual ~IGameTimeProperty() = default;

    virtual int Day() const = 0;
    /// The time unit inside the period; the first is 1.
    virtual int MinorPeriod() const = 0;
    /// The scene name of the room.
    virtual std::string Place() const = 0;
    virtual TimeOfDayPeriod PeriodOfDay() const = 0;

    /// "Day12.Morning.Kitchen"
    std::string ApproxGameTimeString() const;
    /// "Day12.Kitchen(Morning.2)"
    std::string GameTimeString() const;
    /// "Day12.Kitchen"
    std::string TimeAndPlaceString() const;
};

/// A moment that stays as it is.
class GameTimeProperty : public IGameTimeProperty {
  public:
    GameTimeProperty(int day, std::string place, TimeOfDayPeriod period, int minorPeriod)
        : _minorPeriod(minorPeriod), _day(day), _place(std::move(place)), _periodOfDay(period) {}

    int Day() const override { return _day; }
    int MinorPeriod() const override { return _minorPeriod; }
    std::string Place() const override { return _place; }
    TimeOfDayPeriod PeriodOfDay() const override { return _periodOfDay; }
    std::string ToString() const { return GameTimeString(); }

    static std::string GetApproxGameTimeString(const IGameTimeProperty& time) { return time.ApproxGameTimeString(); }
    static std::string GetApproxGameTimeString(int day, std::string_view place, TimeOfDayPeriod period);
    static std::string GetGameTimeString(const IGameTimeProperty& time) { return time.GameTimeString(); }
    static std::string GetGameTimeString(int day, std::string_view place, TimeOfDayPeriod period, int minorPeriod);
    static std::string GetTimeAndPlaceString(const IGameTimeProperty& time) { return time.TimeAndPlaceString(); }
    static std::string GetTimeAndPlaceString(int day, std::string_view place);

    static bool Equals(const IGameTimeProperty& time, TimeOfDayPeriod period) { return time.PeriodOfDay() == period; }
    static bool Equals(const IGameTimeProperty& time, int minorPeriod) { return time.MinorPeriod() == minorPeriod; }
    static bool Equals(const IGameTimeProperty& time, int day, std::string_view area) {
        return time.Day() == day && time.Place() == area;
    }

    /// Letter case does not count. `Undefined`, and reported, for a name that no period has.
    static TimeOfDayPeriod GetPeriod(std::string_view name);

  private:
    int _minorPeriod, _day;
    std::string _place;
    TimeOfDayPeriod _periodOfDay;
};

}  // namespace Vantor::GameTime
