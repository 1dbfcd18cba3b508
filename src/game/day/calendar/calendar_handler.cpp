#include "game/day/calendar/calendar_handler.h"

#include <algorithm>

#include "engine/ui/controls/button.h"
#include "game/day/calendar/calendar.h"
#include "game/day/calendar/calendar_day.h"
#include "game/day/calendar/story_date.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"
#include "presentation/localisation/localisation_service.h"

using Tovrik::Wrenfold::ICalendarDay;

void CalendarCell::ClearAll() {
    _day = 0;
    _textDay->Text("");
    _crossedImage->GameObject()->Active(false);
    ShowEntry(false);
}

void CalendarCell::SetDay(int day) {
    _day = day;
    _textDay->Text(std::to_string(day));
}

void CalendarCell::ShowCloseup() { GameObject()->GetComponentInParent<CalendarHandler>()->PopulateDayCloseup(this); }

void CalendarCell::ShowEntry(bool hasEntry) {
    _activeImage->GameObject()->Active(hasEntry);
    if (auto button = GameObject()->GetComponent<Engine::Button>()) button->Enabled(hasEntry);
}

void CalendarHandler::EngineFirstFrame() {
    InitialMonthSetup();
    // After the label of the entry, which puts its hint there.
    Vantor::LocalisationService::Instance()->OnLanguageUpdated.Renew({this, &CalendarHandler::OnLanguageChanged});
}

void CalendarHandler::OnLanguageChanged() {
    using Tovrik::Wrenfold::Model::Calendar;
    if (_monthText) _monthText->Text(Calendar::GetMonthAbbrevText(std::chrono::year(1951) / _month / 1, true));
    if (_chosenCell) PopulateDayCloseup(_chosenCell);
}

void CalendarHandler::InitialMonthSetup() {
    SetDateTime();
    UpdateMonthDays();
    if (_currentSetMonth == _month) return;
    CleanUpDays();
    MarkDaysOnCalendar();
}

void CalendarHandler::SetDateTime() {
    const std::chrono::year_month_day today =
        Tovrik::Wrenfold::DateOfStoryDay(Vantor::GameTimeService::Instance()->Day());
    _day = static_cast<int>(static_cast<unsigned>(today.day()));
    _month = static_cast<int>(static_cast<unsigned>(today.month()));
    if (_monthText) _monthText->Text(Tovrik::Wrenfold::Model::Calendar::GetMonthAbbrevText(today, true));
}

std::vector<Engine::Ref<CalendarCell>> CalendarHandler::Cells() const {
    return _calendarDays->GetComponentsInChildren<CalendarCell>(Engine::Search::WithInactive);
}

void CalendarHandler::CleanUpDays() {
    for (const auto& cell : Cells()) cell->ClearAll();
}

void CalendarHandler::UpdateMonthDays() {
    _thisMonthDays = Tovrik::Wrenfold::WrenfoldRules::Get<ICalendarDay>();
    std::erase_if(_thisMonthDays, [&](const auto& entry) { return entry->Month() != _month; });
}

void CalendarHandler::MarkDaysOnCalendar() {
    // The family never bought a new one: it is the calendar of 1951 in any year.
    const std::chrono::year_month month = std::chrono::year(1951) / _month;
    const auto length = static_cast<int>(static_cast<unsigned>((month / std::chrono::last).day()));
    const auto cells = Cells();
    std::size_t place = std::chrono::weekday(month / 1).iso_encoding() - 1;
    for (int day = 1; day <= length && place < cells.size(); ++day, ++place) {
        cells[place]->SetDay(day);
        if (day < _day) cells[place]->SetCrossedDay();
        if (IsActiveDay(day)) cells[place]->SetActiveDay();
    }
}

std::shared_ptr<ICalendarDay> CalendarHandler::GetCalendarDay(int day) const {
    const auto found = std::ranges::find(_thisMonthDays, day, &ICalendarDay::Day);
    return found != _thisMonthDays.end() ? *found : nullptr;
}

void CalendarHandler::PopulateDayCloseup(Engine::Ref<CalendarCell> cell) {
    _chosenCell = cell;
    const std::shared_ptr<ICalendarDay> entry = GetCalendarDay(cell->Day());
    _closeupDay->Text(std::to_string(cell->Day()));
    using Tovrik::Wrenfold::WrenfoldRules;
    _closeupText->Text(entry ? WrenfoldRules::GetLocalisedGameText<ICalendarDay>(entry->Text(), entry->Name(), "Text")
                             : "");
}
