#pragma once

#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/data_model.h"
#include "game/day/time/time_of_day_period.h"

namespace Tovrik::Wrenfold {

class IMajorTimePeriod : public virtual Vantor::Storage::IStorage {
  public:
    /// Its time units are numbered from 1 to this.
    virtual int NumMinorPeriods() const = 0;
    virtual Vantor::GameTime::TimeOfDayPeriod MajorPeriod() const = 0;
    virtual Vantor::GameTime::TimeOfDayPeriod NextTimePeriod() const = 0;
    /// The next period begins by itself once the units are spent and nothing mandatory is left.
    virtual bool AutomaticRun() const = 0;

    template <class Type>
    static void Describe(Type& type) {
        type.Mark(::Model::DataModelAttribute());
    }
};

/// The rule of one period, named like "EveningTimePeriod".
class MajorTimePeriod : public Vantor::Storage::AbstractRule, public virtual IMajorTimePeriod {
  public:
    int NumMinorPeriods() const override { return _numMinorPeriods; }
    Vantor::GameTime::TimeOfDayPeriod MajorPeriod() const override { return _majorPeriod; }
    Vantor::GameTime::TimeOfDayPeriod NextTimePeriod() const override { return _nextTimePeriod; }
    bool AutomaticRun() const override { return _automaticRun; }

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Field("NumMinorPeriods", &MajorTimePeriod::_numMinorPeriods)
            .Field("MajorPeriod", &MajorTimePeriod::_majorPeriod)
            .Field("NextTimePeriod", &MajorTimePeriod::_nextTimePeriod)
            .Field("AutomaticRun", &MajorTimePeriod::_automaticRun);
    }

  private:
    int _numMinorPeriods = 0;
    Vantor::GameTime::TimeOfDayPeriod _majorPeriod{}, _nextTimePeriod{};
    bool _automaticRun = false;
};

}  // namespace Tovrik::Wrenfold
