#include "game/day/calendar/calendar.h"

#include <algorithm>

#include "framework/core/game.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/util/text/string_extensions.h"
#include "game/day/calendar/story_date.h"
#include "game/day/time/game_time_service.h"
#include "presentation/localisation/localisation_service.h"

namespace Tovrik::Wrenfold::Model {

using Vantor::GameTimeService;
using Vantor::LocalisationService;

namespace {

constexpr std::string_view MonthNames[] = {"January", "February", "March",     "April",   "May",      "June",
                                           "July",    "August",   "September", "October", "November", "December"};
constexpr std::string_view LanguagesOfTheirOwnSize[] = {"Turkish", "Russian", "French",
                                                        "Korean",  "Chinese", "Japanese"};

}  // namespace

std::string Calendar::GetMonthAbbrevText(std::chrono::sys_days date, bool toUpper) {
    const std::string_view month = MonthNames[static_cast<unsigned>(std::chrono::year_month_day(date).month()) - 1];
    const std::string key = std::string("Time_Month_Abbreviated_").append(month);
    const std::string text =
        LocalisationService::HasKey(key, false) ? LocalisationService::GetText(key) : std::string(month.substr(0, 3));
    return toUpper ? Vantor::StringExtensions::ToUpper(text) : text;
}

void Calendar::ShowDay(int day, Engine::Label& dayText, Engine::Label& monthText) {
    const std::chrono::sys_days date = DateOfStoryDay(day);
    const bool isRed =
        std::chrono::weekday(date) == std::chrono::Sunday || std::ranges::count(RedOverrideDays, day) > 0;
    dayText.Text(std::to_string(static_cast<unsigned>(std::chrono::year_month_day(date).day())));
    dayText.Color({isRed ? 1.f : 0.f, 0, 0, 1});
    monthText.Text(GetMonthAbbrevText(date, true));
}

int Calendar::GetDay() const { return GameTimeService::Instance()->Day(); }

void Calendar::UpdateCalendar() {
    StyleMonth();
    ShowDay(GetDay(), *_dayRichText, *_monthRichText);
}

void Calendar::StyleMonth() {
    const std::string language = LocalisationService::GetLanguage();
    const bool isArabic = Vantor::StringExtensions::EqualsInvariant(language, "Arabic");
    _monthRichText->FontStyle(isArabic ? Engine::FontStyle::Bold : Engine::FontStyle::Normal);
    _monthRichText->RightToLeft(isArabic);
    if (!isArabic && std::ranges::count(LanguagesOfTheirOwnSize, language) == 0)
        _monthRichText->MinFontSize(_normalFontSizeMin);
}

void Calendar::OnDaySkip() { Vantor::GameEventService::Fire("Utility/Day2DayTransition", this); }

void Calendar::OnRegister() {
    ManagedBehaviour::OnRegister();
    Vantor::Game::Register(*this);
}

void Calendar::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    GameTimeService::Instance()->OnGameTimeChanged.Renew({this, &Calendar::UpdateCalendar});
    LocalisationService::Instance()->OnLanguageUpdated.Renew({this, &Calendar::UpdateCalendar});
    UpdateCalendar();
}

}  // namespace Tovrik::Wrenfold::Model

void AttackClockToCalender::RunFreeTimeActivity(Engine::Ref<Engine::SceneObject> invoker) {
    FindObject<Tovrik::Wrenfold::Model::Calendar>()->FreeActivity->Run(invoker);
}
