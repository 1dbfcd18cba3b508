#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/core/callback.h"
#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/data_model.h"
#include "game/day/time/time_of_day_period.h"

namespace Tovrik::Wrenfold {

namespace Model {
class Activity;
}

/// A limit of days, or of periods within one day, that follows the clock from the moment it is made.
class GameDuration : public std::enable_shared_from_this<GameDuration> {
  public:
    /// Called at every change of the time from the limit on.
    Engine::Callback<void()> expiredCallback;

    GameDuration(int days, int numOfMajorPeriods);

    /// Also begins to listen to the clock, for as long as somebody holds this.
    void CalculatePromiseEndPeriods();
    void OnTimeChanged();

  private:
    bool HasExpired() const;

    int _days, _numOfMajorPeriods, _startDayPromisse;
    Vantor::GameTime::TimeOfDayPeriod _promiseEndTimeOfDayPeriod{};
    int _promiseEndDayPeriod = 0;
};

class IPromiseActivity : public virtual Vantor::Storage::IStorage {
  public:
    virtual int days() const = 0;
    /// Above 0 it holds in place of the days.
    virtual int numOfMajorPeriods() const = 0;

    template <class Type>
    static void Describe(Type& type) {
        type.Mark(::Model::DataModelAttribute());
    }
};

/// As a rule, "BakePromise": how long a promise to bake may stay open. As an open promise it has the activity's name.
class PromiseActivity : public Vantor::Storage::AbstractRule,
                        public virtual IPromiseActivity,
                        public std::enable_shared_from_this<PromiseActivity> {
  public:
    static constexpr std::string_view PromisePropertyPrefix = "Promise";
    static constexpr std::string_view PromiseSuffix = "Kept";

    static std::shared_ptr<PromiseActivity> Create(std::string name, int days, int periods);

    int days() const override { return _days; }
    int numOfMajorPeriods() const override { return _numOfMajorPeriods; }
    std::shared_ptr<Model::Activity> PromisedActivity() const;

    /// Its time begins to run.
    void Init();
    /// Breaks it, once.
    void ExpiredCallback();

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Field("days", &PromiseActivity::_days).Field("numOfMajorPeriods", &PromiseActivity::_numOfMajorPeriods);
    }

  private:
    int _days = 0, _numOfMajorPeriods = 0;
    std::shared_ptr<GameDuration> _duration;
    bool _markForDelete = false;
};

}  // namespace Tovrik::Wrenfold
