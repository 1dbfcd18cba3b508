#include "game/day/time/game_time_service.h"

#include <algorithm>
#include <cstdio>

#include "engine/core/application.h"
#include "framework/core/game.h"
#include "framework/core/refuse.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/events/game_events/global_event_constants.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/activity_service.h"
#include "game/day/game_manager.h"
#include "game/day/time/chapter.h"
#include "game/day/time/day_config.h"
#include "game/day/time/day_skipper.h"
#include "game/day/time/major_time_period.h"
#include "game/day/wrenfold_rules.h"
#include "presentation/audio/middleware_audio_controller.h"

namespace Vantor {
namespace {

using Tovrik::Wrenfold::IMajorTimePeriod;
using Tovrik::Wrenfold::MajorTimePeriod;
using Tovrik::Wrenfold::WrenfoldRules;
using Tovrik::Wrenfold::Model::IDayConfig;
using Tovrik::Wrenfold::Model::IDaySkipper;

constexpr std::chrono::sys_days MinimumDate = std::chrono::year(1) / 1 / 1;
constexpr const char* WeekdayNames[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};

std::optional<std::chrono::sys_days> DateOf(int year, unsigned month, unsigned day) {
    const std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
    return date.ok() ? std::optional<std::chrono::sys_days>(date) : std::nullopt;
}

/// "18/7/1951"; failing that "7/18/1951" or "1951-07-18".
std::optional<std::chrono::sys_days> ParseDate(const std::string& text) {
    unsigned day = 0, month = 0;
    int year = 0;
    if (std::sscanf(text.c_str(), "%2u/%2u/%4d", &day, &month, &year) == 3)
        return month <= 12 ? DateOf(year, month, day) : DateOf(year, day, month);
    if (std::sscanf(text.c_str(), "%4d-%2u-%2u", &year, &month, &day) == 3) return DateOf(year, month, day);
    return std::nullopt;
}

std::string_view EventOf(GameTime::TimeOfDayPeriod period) {
    using enum GameTime::TimeOfDayPeriod;
    switch (period) {
        case Morning:
            return GlobalEventConstants::TIME_MORNING;
        case Noon:
            return GlobalEventConstants::TIME_NOON;
        case Afternoon:
            return GlobalEventConstants::TIME_AFTERNOON;
        case Evening:
            return GlobalEventConstants::TIME_EVENING;
        case EveningOvertime:
            return GlobalEventConstants::TIME_EVENINGOVERTIME;
        default:
            return {};
    }
}

}  // namespace

int GameTimeService::Day() const { return GlobalProperties::Get("Day", 0); }
int GameTimeService::MinorPeriod() const { return GlobalProperties::Get("MinorPeriod", 0); }
std::string GameTimeService::Place() const { return GlobalProperties::Get<std::string>("Place"); }
GameTimeService::Period GameTimeService::PeriodOfDay() const {
    return GlobalProperties::Get("PeriodOfDay", Period::Undefined);
}

void GameTimeService::MinorPeriod(int minorPeriod) { GlobalProperties::Set("MinorPeriod", minorPeriod, true); }
void GameTimeService::Place(const std::string& place) { GlobalProperties::Set("Place", place, true); }
void GameTimeService::PeriodOfDay(Period period) { GlobalProperties::Set("PeriodOfDay", period, true); }

std::shared_ptr<GameTimeService::DayConfig> GameTimeService::CurrentDayConfig() {
    if (!_currentDayConfig) LoadDayConfig(true);
    return _currentDayConfig;
}

std::shared_ptr<MajorTimePeriod> GameTimeService::GetMajorTimePeriod() const {
    const Period period = PeriodOfDay();
    std::shared_ptr<MajorTimePeriod> rule = _cachedMajorTimePeriod.lock();
    if (rule && period == _cachedPeriodOfDayForMajorPeriod) return rule;
    rule = WrenfoldRules::GetAs<IMajorTimePeriod, MajorTimePeriod>(Engine::NameOf(period) + "TimePeriod", true);
    _cachedMajorTimePeriod = rule;
    _cachedPeriodOfDayForMajorPeriod = period;
    return rule;
}

int GameTimeService::MinorPeriodsLeft() const {
    if (const auto period = GetMajorTimePeriod()) return period->NumMinorPeriods() - MinorPeriod() + 1;
    WrenfoldRules::Instance().LogMissingRuleError(Engine::TypeOf<IMajorTimePeriod>(),
                                                  Engine::NameOf(PeriodOfDay()) + "TimePeriod", true);
    return 0;
}

int GameTimeService::GetNextDay(int day) {
    for (const auto& skipper : WrenfoldRules::Get<IDaySkipper>())
        if (skipper->IsValid() && skipper->DaySkipFrom() == day + 1) return skipper->DaySkipTo();
    return day + 1;
}

int GameTimeService::GetPreviousDay(int day) const {
    for (const auto& skipper : WrenfoldRules::Get<IDaySkipper>())
        if (skipper->IsValid() && skipper->DaySkipTo() == day) return skipper->DaySkipFrom() - 1;
    return day - 1;
}

void GameTimeService::UpdatePeriod(Period major, int minor, bool loadMandatory) {
    Log::WarnIf("GameTimeService", PeriodOfDay() == major && MinorPeriod() == minor,
                "Setting major & minor period to current values, shouldn't happen (unless game is started directly I "
                "suppose)");
    UpdateMajorPeriod(major, false);
    UpdateMinorPeriod(minor, false);
    RaiseGameTimeChanged();
    if (loadMandatory) ActivityService::Instance()->LoadMandatoryActivities();
}

void GameTimeService::UpdateMajorPeriod(Period major, bool raiseChange) {
    if (PeriodOfDay() == major) return;
    UpdateMinorPeriod(1, false);
    PeriodOfDay(major);
    FireMajorPeriodGlobalEvent(major);
    if (raiseChange) RaiseGameTimeChanged();
}

void GameTimeService::UpdateMinorPeriod(int minor, bool raiseChange) {
    if (MinorPeriod() == minor) return;
    MinorPeriod(minor);
    if (raiseChange) RaiseGameTimeChanged();
}

void GameTimeService::FireMajorPeriodGlobalEvent(Period period) {
    const std::string_view event = EventOf(period);
    if (event.empty()) return;
    GameEventService::Fire(event, this);
    if ((period == Period::Evening || period == Period::EveningOvertime) && Weekday() == std::chrono::Sunday)
        GameEventService::Fire(GlobalEventConstants::TIME_SUNDAY_EVENING, this);
}

void GameTimeService::UpdateDate(int day, bool loadConfig, bool loadMandatories) {
    const auto manager = Tovrik::Wrenfold::GameManager::Instance();
    if (day == Day() && manager && manager->IsLoaded())
        return Log::Error(fmt::format("Game is already on this day '{}' and the game manager is already loaded", day));
    GlobalProperties::Set("Day", day, true);
    if (std::shared_ptr<Chapter> chapter = Chapter::OfDay(day)) GlobalProperties::Set("Chapter", chapter->Name(), true);
    else Refuse("Day", "No chapter could be found for day: {}", day);
    GameEventService::Fire(GlobalEventConstants::TIME_DAYCHANGE, this);
    UpdateNamedDay();
    if (loadConfig) LoadDayConfig(loadMandatories);
    Middleware::MiddlewareAudioController::Current().PlayMusicEvent(false);
}

void GameTimeService::UpdateArea(const std::string& area) {
    if (Place() != area) Place(area);
}

bool GameTimeService::TryGetDaySetup(int day, std::shared_ptr<DayConfig>& config,
                                     std::shared_ptr<Chapter>& chapter) const {
    config = nullptr;
    chapter = nullptr;
    const auto configs = WrenfoldRules::Get<IDayConfig>();
    if (configs.empty()) return Refuse("Day", "No day configs were found");
    auto found = std::ranges::find(configs, day, &IDayConfig::Day);
    if (found != configs.end()) chapter = Chapter::OfDay(day);
    if (chapter) config = RuleLookup::As<DayConfig>(*found, true);
    return config || Refuse("Day", "No day config with the index: {}", day);
}

bool GameTimeService::LoadDayConfig(bool loadMandatoryActivities) {
    std::shared_ptr<DayConfig> config;
    std::shared_ptr<Chapter> chapter;
    if (!TryGetDaySetup(Day(), config, chapter)) return false;
    _currentDayConfig = config;
    UpdatePeriod(config->StartMajor(), config->StartMinor(), false);
    GlobalProperties::Set("Navigation/Outside/IsOvertimeAccessible", config->OvertimeEnabled(), true);
    if (loadMandatoryActivities) ActivityService::Instance()->LoadMandatoryActivities();
    return true;
}

void GameTimeService::RaiseGameTimeChanged() {
    Log::Info(Log::LogVerbosity::INFO, "RaiseGameTime",
              fmt::format("Time has updated : Day={}, Major={}TimePeriod, Minor={}", Day(),
                          Engine::NameOf(PeriodOfDay()), MinorPeriod()));
    GlobalProperties::Set("DayTimeAndPlace", ApproxGameTimeString(), true);
    GlobalProperties::Set("TimeAndPlace", TimeAndPlaceString(), true);
    OnGameTimeChanged();
}

void GameTimeService::InitializeDateTime() {
    if (_initialDateTime) return;
    _initialDateTime = ParseDate(GlobalProperties::Get<std::string>("DateTime"));
    if (!_initialDateTime) Log::ErrorOnce("GameTimeService", "Issue with parsing DateTime to actual DateTime object");
}

std::chrono::sys_days GameTimeService::InitialDateTime() {
    InitializeDateTime();
    return _initialDateTime.value_or(MinimumDate);
}

std::chrono::weekday GameTimeService::Weekday() { return InitialDateTime() + std::chrono::days(Day()); }

void GameTimeService::UpdateNamedDay() {
    const std::chrono::weekday weekday = Weekday();
    GlobalProperties::Set("NamedDay", WeekdayNames[weekday.c_encoding()], true);
    GameEventService::Fire(
        weekday == std::chrono::Sunday ? GlobalEventConstants::TIME_SUNDAY : GlobalEventConstants::TIME_STANDARDDAY,
        this);
}

void GameTimeService::StartTimer(float seconds, const Timeout& callback) {
    if (seconds <= 0) return Log::Error("Time must be positive");
    if (!callback) return Log::Error("Callback cannot be null");
    if (std::erase_if(_timers, [&](const Timer& timer) { return timer.Callback == callback; }) > 0)
        Log::Error("Callback is already registered.", callback.Owner().EngineObject());
    _timers.push_back({Engine::Application::Current().Clock.GameTime() + seconds, callback});
}

void GameTimeService::RemoveTimer(const Timeout& callback) {
    if (!callback) return Log::Error("Callback cannot be null");
    std::erase_if(_timers, [&](const Timer& timer) { return timer.Callback == callback; });
}

void GameTimeService::EngineFrame() {
    if (_timers.empty() || !Game::IsReady()) return;
    const double now = Engine::Application::Current().Clock.GameTime();
    // A callback may start and remove timers: each is looked for anew, the youngest first.
    for (;;) {
        auto due = std::find_if(_timers.rbegin(), _timers.rend(), [&](const Timer& t) { return t.DueTime < now; });
        if (due == _timers.rend()) return;
        const Timeout callback = due->Callback;
        _timers.erase(std::next(due).base());
        callback();
    }
}

void GameTimeService::OnGameLoaded() {
    Service::OnGameLoaded();
    InitializeDateTime();
}

void GameTimeService::PreGameReset() {
    Service::PreGameReset();
    ClearTimers();
    OnGameTimeChanged.Clear();
}

void GameTimeService::PostGameReset() {
    Service::PostGameReset();
    _currentDayConfig = nullptr;
    _cachedMajorTimePeriod.reset();
}

}  // namespace Vantor
