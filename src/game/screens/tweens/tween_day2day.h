#pragma once

#include <chrono>
#include <string>

#include "engine/ui/label.h"
#include "game/screens/tweens/abstract_tween.h"

/// Rolls a calendar from the day played last to today, in four seconds however many lie between. Each strip moves to
/// its target once for a day or a month, jumps back, and shows the next ones.
class TweenDay2Day : public AbstractTween {
  public:
    enum class TimeName { Day, Month };

    /// The night clears it, and goes on when a roll has set it.
    static bool HasStarted();
    static void HasStarted(bool hasStarted);
    /// "Monday" or "July" in the player's language.
    static std::string GetTranslatedTime(const std::string& englishName, TimeName kind);

    /// Shows today.
    void InitializeDate();
    /// Shows the day played last.
    void PrepareTween() override;
    void RunTween(Finished onFinished) override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractTween::Describe(type);
        type.Field("sequenceTimeScale", &TweenDay2Day::_sequenceTimeScale)
            .Field("easing", &TweenDay2Day::_easing)
            .Field("PreviousDay", &TweenDay2Day::_previousDay)
            .Field("CurrentDay", &TweenDay2Day::_currentDay)
            .Field("NextDay", &TweenDay2Day::_nextDay)
            .Field("NextAgainDay", &TweenDay2Day::_nextAgainDay)
            .Field("CurrentNamedDay", &TweenDay2Day::_currentNamedDay)
            .Field("NextNamedDay", &TweenDay2Day::_nextNamedDay)
            .Field("CurrentMonth", &TweenDay2Day::_currentMonth)
            .Field("NextMonth", &TweenDay2Day::_nextMonth)
            .Field("DayContainer", &TweenDay2Day::_days)
            .Field("DayContainerTarget", &TweenDay2Day::_daysTarget)
            .Field("NamedDayContainer", &TweenDay2Day::_namedDays)
            .Field("NamedDayContainerTarget", &TweenDay2Day::_namedDaysTarget)
            .Field("MonthContainer", &TweenDay2Day::_months)
            .Field("MonthContainerTarget", &TweenDay2Day::_monthsTarget);
    }

  protected:
    void OnGameLoaded() override;
    void StoreTweenObjectValues() override;
    void ResetTweenObjectValues() override;

  private:
    using Date = std::chrono::sys_days;

    void RollDays(int count);
    void RollMonths(int count);
    void UpdateAllDateValues(Date date);
    void UpdateDayDateValues(Date date);
    void UpdateMonthDateValues(Date date);

    /// Scenes may carry it; every roll takes the same time.
    float _sequenceTimeScale = 1;
    Engine::Ease _easing = Engine::Ease::Linear;
    Engine::Ref<Engine::Label> _previousDay, _currentDay, _nextDay, _nextAgainDay;
    Engine::Ref<Engine::Label> _currentNamedDay, _nextNamedDay, _currentMonth, _nextMonth;
    Engine::Ref<Engine::RectTransform> _days, _daysTarget, _namedDays, _namedDaysTarget, _months, _monthsTarget;

    Date _oldDateTime, _newDateTime, _tweenDate;
    Engine::Sequence _monthDateSequence;
    Vantor::RestingPlace _daysStart, _namedDaysStart, _monthsStart;
    float _currentDaySize = 0, _nextDaySize = 0;
};
