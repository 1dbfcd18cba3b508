#pragma once

#include "framework/events/game_events/observeable_game_event.h"
#include "game/day/time/time_of_day_period.h"

namespace Tovrik::Wrenfold::Model {

class ITimeEvent : public virtual Vantor::IObserveableGameEvent {
  public:
    virtual Vantor::GameTime::TimeOfDayPeriod MajorPeriod() const = 0;
    virtual int MinorPeriod() const = 0;
};

/// Puts the clock to a period and unit, with that period's mandatory activities.
class TimeEvent : public Vantor::Events::ObserveableGameEvent<ITimeEvent> {
  public:
    Vantor::GameTime::TimeOfDayPeriod MajorPeriod() const override { return _majorPeriod; }
    int MinorPeriod() const override { return _minorPeriod; }
    bool CanInvoke() const override;

    template <class Type>
    static void Describe(Type& type) {
        GameEvent::Describe(type);
        type.Field("MajorPeriod", &TimeEvent::_majorPeriod).Field("MinorPeriod", &TimeEvent::_minorPeriod);
    }

  protected:
    bool InvokeInternal() override;

  private:
    Vantor::GameTime::TimeOfDayPeriod _majorPeriod{};
    int _minorPeriod = 0;
};

/// Only reports the day that it would lead to: days change by night, in `PreDayLogic`.
class DayEvent : public Vantor::Events::GameEvent {
  public:
    int DayIncrementer() const { return _dayIncrementer; }
    bool CanInvoke() const override;

    template <class Type>
    static void Describe(Type& type) {
        GameEvent::Describe(type);
        type.Field("DayIncrementer", &DayEvent::_dayIncrementer);
    }

  protected:
    bool InvokeInternal() override;

  private:
    int _dayIncrementer = 0;
};

}  // namespace Tovrik::Wrenfold::Model
