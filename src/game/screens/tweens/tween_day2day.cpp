/*
 * Rolls a calendar's day numbers, weekday names and months from the previous game day to the
 * current one. Preparing turns both day counts into dates and labels the strips with the old one;
 * running then builds one sequence for days and, if the month changes, a second for months. Each
 * repeat of a strip moves its labels on while the strip jumps back, which makes a few labels look
 * like an endless band. The reset puts strips and font sizes back and leaves the new date showing.
 */
#include "game/screens/tweens/tween_day2day.h"

#include <ctime>

#include "engine/motion/tweens/interface_tweens.h"
#include "engine/motion/tweens/transform_tweens.h"
#include "framework/core/log.h"
#include "game/day/time/game_time_service.h"
#include "presentation/localisation/localisation_service.h"

using Vantor::GameTimeService;
using Vantor::LocalisationService;

namespace {

constexpr float RollStep = 2, WholeRoll = 4;
constexpr float SmallNumber = 27, LargeNumber = 60;
constexpr std::chrono::days OneDay{1};

struct CalendarRoll {
    bool HasStarted = false;
};

std::chrono::sys_days DateOfDay(int day) { return GameTimeService::Instance()->InitialDateTime() + day * OneDay; }

// Keeps the year, so that December to January counts as one month forward and not as eleven back.
std::chrono::year_month MonthOf(std::chrono::year_month_day date) { return date.year() / date.month(); }

std::string DayOfMonth(std::chrono::year_month_day date) { return std::to_string(static_cast<unsigned>(date.day())); }

std::string EnglishName(const char* format, const std::tm& time) {
    char name[16];
    // The buffer is filled before the string copies it, and `strftime` returns the length to copy.
    // The names are English as long as the C locale is in force; the longest have nine letters, so
    // 16 characters are enough.
    return {name, std::strftime(name, sizeof name, format, &time)};
}

std::string WeekdayText(std::chrono::sys_days date) {
    // `%A` reads nothing but `tm_wday`, and both sides count from Sunday as 0.
    const std::tm time{.tm_wday = static_cast<int>(std::chrono::weekday(date).c_encoding())};
    return TweenDay2Day::GetTranslatedTime(EnglishName("%A", time), TweenDay2Day::TimeName::Day);
}

std::string MonthText(std::chrono::month month) {
    // `tm_mon` counts from 0 but chrono's months from 1: July is 7 there and 6 here.
    const std::tm time{.tm_mon = static_cast<int>(static_cast<unsigned>(month)) - 1};
    return TweenDay2Day::GetTranslatedTime(EnglishName("%B", time), TweenDay2Day::TimeName::Month);
}

Engine::Tween Slide(Engine::Ref<Engine::Transform> strip, Engine::Ref<Engine::Transform> target, int times) {
    return Engine::MoveTo(strip, target->Position(), RollStep).Ease(Engine::Ease::Linear).Loops(times);
}

}  // namespace

bool TweenDay2Day::HasStarted() { return Engine::RunState<CalendarRoll>().HasStarted; }
void TweenDay2Day::HasStarted(bool hasStarted) { Engine::RunState<CalendarRoll>().HasStarted = hasStarted; }

std::string TweenDay2Day::GetTranslatedTime(const std::string& englishName, TimeName kind) {
    const std::string key = (kind == TimeName::Day ? "Time_Day_" : "Time_Month_") + englishName;
    if (LocalisationService::HasKey(key)) return LocalisationService::GetText(key);
    // A missing key is logged once, and the player sees the English name instead of an empty
    // label.
    Vantor::Log::ErrorOnce("Localisation", "Localisation key does not exist: " + key);
    return englishName;
}

void TweenDay2Day::OnGameLoaded() {
    AbstractTween::OnGameLoaded();
    // On a screen that sleeps until the first night, this comes when the roll has begun.
    if (!_fullSequence.IsPlaying()) InitializeDate();
}

void TweenDay2Day::InitializeDate() { UpdateAllDateValues(DateOfDay(GameTimeService::Instance()->Day())); }

void TweenDay2Day::PrepareTween() {
    AbstractTween::PrepareTween();
    _oldDateTime = DateOfDay(GameTimeService::Instance()->GetPreviousDay());
    _newDateTime = DateOfDay(GameTimeService::Instance()->Day());
    UpdateAllDateValues(_oldDateTime);
}

void TweenDay2Day::RunTween(Finished onFinished) {
    HasStarted(true);
    // A roll still under way has to stop before the resting places are stored again, or a strip
    // halfway along could be taken for one at rest.
    ForceKill();
    // Each night has its own dates.
    PrepareTween();
    _tweenDate = _oldDateTime;
    StartSequence(onFinished);
    // Without a later date there is no step to append, and a count of zero or less must not reach
    // the loops.
    if (_newDateTime <= _oldDateTime) return Engine::Sequence(_fullSequence).Kill();
    RollDays(static_cast<int>((_newDateTime - _oldDateTime).count()));
    RollMonths(static_cast<int>((MonthOf(_newDateTime) - MonthOf(_oldDateTime)).count()));
}

void TweenDay2Day::RollDays(int count) {
    // After the last step the strip does not jump back, so its labels stay.
    const Finished nextDay(this, [this] {
        // Rolling from the 3rd to the 6th makes three steps: the repeats relabel to the 4th and
        // the 5th, and the comparison keeps the 6th for the reset.
        if ((_tweenDate += OneDay) < _newDateTime) UpdateDayDateValues(_tweenDate);
    });
    // The strips and both font sizes share the step length and the count, so the number growing to
    // 60 and the one shrinking to 27 stay in time with the slide.
    _fullSequence.Append(Slide(_days, _daysTarget, count))
        .Join(Slide(_namedDays, _namedDaysTarget, count))
        .Join(Engine::MaxFontSizeTo(_currentDay, SmallNumber, RollStep).Loops(count).OnRepeat(nextDay))
        .Join(Engine::MaxFontSizeTo(_nextDay, LargeNumber, RollStep).Loops(count))
        .Ease(_easing)
        .TimeScale(count * RollStep / WholeRoll);
}

// Needs a sequence of its own because its count differs from that of the days: 30 January to 2
// February is three day steps but one month step. The time scale evens this out. One step of 2
// seconds runs at 0.5 and three steps of 6 seconds at 1.5, so both last 4 seconds.
void TweenDay2Day::RollMonths(int count) {
    if (count == 0) return;
    auto nextMonth = [this, month = MonthOf(_oldDateTime)]() mutable {
        // The callback carries its own month from repeat to repeat; `month / 1` is the first day
        // of that month.
        if ((month += std::chrono::months(1)) < MonthOf(_newDateTime)) UpdateMonthDateValues(month / 1);
    };
    _monthDateSequence = Engine::Sequence::Create();
    _monthDateSequence.Append(Slide(_months, _monthsTarget, count).OnRepeat({this, nextMonth}))
        .Ease(_easing)
        .TimeScale(count * RollStep / WholeRoll);
}

void TweenDay2Day::StoreTweenObjectValues() {
    _daysStart = Vantor::RestingPlace(*_days);
    _namedDaysStart = Vantor::RestingPlace(*_namedDays);
    _monthsStart = Vantor::RestingPlace(*_months);
    _currentDaySize = _currentDay->MaxFontSize();
    _nextDaySize = _nextDay->MaxFontSize();
}

void TweenDay2Day::ResetTweenObjectValues() {
    // The month strip runs outside the main sequence, so it must be stopped here, or it would go
    // on moving after the restore.
    _monthDateSequence.Kill();
    _daysStart.Restore(*_days);
    _namedDaysStart.Restore(*_namedDays);
    _monthsStart.Restore(*_months);
    _currentDay->MaxFontSize(_currentDaySize);
    _nextDay->MaxFontSize(_nextDaySize);
    // At the end of a roll the strip rests on its target with the new day under "next". Moving it
    // back and making that day "current" in the same go leaves the picture as it was.
    UpdateAllDateValues(_newDateTime);
}

void TweenDay2Day::UpdateAllDateValues(Date date) {
    const bool isArabic = LocalisationService::IsLanguage("Arabic");
    for (const auto& name : {_currentNamedDay, _nextNamedDay, _currentMonth, _nextMonth}) name->RightToLeft(isArabic);
    UpdateDayDateValues(date);
    UpdateMonthDateValues(date);
}

void TweenDay2Day::UpdateDayDateValues(Date date) {
    // The arithmetic runs on whole dates, so month ends need no special case: for 31 July the four
    // labels read 30, 31, 1 and 2.
    _previousDay->Text(DayOfMonth(date - OneDay));
    _currentDay->Text(DayOfMonth(date));
    _nextDay->Text(DayOfMonth(date + OneDay));
    _nextAgainDay->Text(DayOfMonth(date + 2 * OneDay));
    _currentNamedDay->Text(WeekdayText(date));
    _nextNamedDay->Text(WeekdayText(date + OneDay));
}

void TweenDay2Day::UpdateMonthDateValues(Date date) {
    const std::chrono::month month = MonthOf(date).month();
    _currentMonth->Text(MonthText(month));
    // Adding to a chrono month wraps around, so December is followed by January.
    _nextMonth->Text(MonthText(month + std::chrono::months(1)));
}
