#pragma once

#include <chrono>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "framework/core/service.h"
#include "game/day/time/game_time_property.h"

namespace Tovrik::Wrenfold {
class MajorTimePeriod;
namespace Model {
class Chapter;
class DayConfig;
}  // namespace Model
}  // namespace Tovrik::Wrenfold

namespace Vantor {

/// The story's clock: day, period, time unit and place. All four live in global properties, where everybody can
/// observe them. It does not tick: activities spend its units, and the night turns its day.
class GameTimeService : public Service<GameTimeService>, public GameTime::IGameTimeProperty {
  public:
    using Period = GameTime::TimeOfDayPeriod;
    using DayConfig = Tovrik::Wrenfold::Model::DayConfig;
    using Chapter = Tovrik::Wrenfold::Model::Chapter;
    using Timeout = Engine::Callback<void()>;

    /// Its listeners are forgotten when a session closes.
    Engine::CallbackList<void()> OnGameTimeChanged;

    int Day() const override;
    int MinorPeriod() const override;
    std::string Place() const override;
    Period PeriodOfDay() const override;
    /// These only write the property.
    void MinorPeriod(int minorPeriod);
    void Place(const std::string& place);
    void PeriodOfDay(Period period);

    /// Loads it, with its mandatory activities, if none is loaded. None when the day has none.
    std::shared_ptr<DayConfig> CurrentDayConfig();
    bool HasDayConfig() const { return _currentDayConfig != nullptr; }
    /// The rule of the current period, or none.
    std::shared_ptr<Tovrik::Wrenfold::MajorTimePeriod> GetMajorTimePeriod() const;
    /// The current one counts. A period without a rule has none, which is reported.
    int MinorPeriodsLeft() const;

    /// Days that the story skips do not count.
    int GetNextDay() const { return GetNextDay(Day()); }
    static int GetNextDay(int day);
    int GetPreviousDay() const { return GetPreviousDay(Day()); }
    int GetPreviousDay(int day) const;

    void UpdatePeriod(Period major, int minor, bool loadMandatory);
    /// Another period begins at its first unit.
    void UpdateMajorPeriod(Period major, bool raiseChange);
    void UpdateMinorPeriod(int minor, bool raiseChange);
    void UpdateDate(int day, bool loadConfig, bool loadMandatories);
    /// Sets the place, if it is another.
    void UpdateArea(const std::string& area);
    /// Puts the clock to the start of the current day. False, and reported, when the day has no config or chapter.
    bool LoadDayConfig(bool loadMandatoryActivities);
    bool TryGetDaySetup(int day, std::shared_ptr<DayConfig>& config, std::shared_ptr<Chapter>& chapter) const;

    void RaiseGameTimeChanged();
    void FireMajorPeriodGlobalEvent(Period period);

    /// The date of day 0, from the property "DateTime".
    std::chrono::sys_days InitialDateTime();
    void InitialDateTime(std::chrono::sys_days date) { _initialDateTime = date; }
    void InitializeDateTime();
    /// Sets "NamedDay" to the weekday, and fires its event.
    void UpdateNamedDay();

    /// In game time, which counts while nothing is loading. A callback has one timer at most.
    void StartTimer(float seconds, const Timeout& callback);
    void RemoveTimer(const Timeout& callback);
    bool HasTimers() const { return !_timers.empty(); }
    void ClearTimers() { _timers.clear(); }

    void PreGameReset() override;
    void PostGameReset() override;
    void EngineFrame() override;

  protected:
    void OnGameLoaded() override;

  private:
    struct Timer {
        double DueTime;
        Timeout Callback;
    };

    std::chrono::weekday Weekday();

    std::vector<Timer> _timers;
    std::shared_ptr<DayConfig> _currentDayConfig;
    mutable std::weak_ptr<Tovrik::Wrenfold::MajorTimePeriod> _cachedMajorTimePeriod;
    mutable Period _cachedPeriodOfDayForMajorPeriod = Period::Undefined;
    std::optional<std::chrono::sys_days> _initialDateTime;
};

}  // namespace Vantor
