#pragma once

#include <memory>
#include <vector>

#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace Tovrik::Wrenfold {
class ICalendarDay;
}

/// One square of the wall calendar.
class CalendarCell : public Engine::Component {
  public:
    /// Of the month; 0 for an empty square.
    int Day() const { return _day; }

    void ClearAll();
    void SetDay(int day);
    void SetCrossedDay() { _crossedImage->GameObject()->Active(true); }
    /// It has an entry, and its button works.
    void SetActiveDay() { ShowEntry(true); }
    /// Has the calendar around it show this day's entry.
    void ShowCloseup();

    template <class Type>
    static void Describe(Type& type) {
        type.Field("textDay", &CalendarCell::_textDay)
            .Field("activeImage", &CalendarCell::_activeImage)
            .Field("crossedImage", &CalendarCell::_crossedImage)
            .Field("day", &CalendarCell::_day)
            .Operation("ShowCloseup", &CalendarCell::ShowCloseup);
    }

  private:
    void ShowEntry(bool hasEntry);

    Engine::Ref<Engine::Label> _textDay;
    Engine::Ref<Engine::Image> _activeImage, _crossedImage;
    int _day = 0;
};

/// The wall calendar: this month as it was on its first frame, with the past days crossed out.
class CalendarHandler : public Engine::Component {
  public:
    void InitialMonthSetup();
    void SetDateTime();
    void CleanUpDays();
    void UpdateMonthDays();
    void MarkDaysOnCalendar();
    bool IsActiveDay(int day) const { return GetCalendarDay(day) != nullptr; }
    /// The entry of that day of this month, or none.
    std::shared_ptr<Tovrik::Wrenfold::ICalendarDay> GetCalendarDay(int day) const;
    void PopulateDayCloseup(Engine::Ref<CalendarCell> cell);

    void EngineFirstFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("calendarDays", &CalendarHandler::_calendarDays)
            .Field("MonthText", &CalendarHandler::_monthText)
            .Field("CloseupDay", &CalendarHandler::_closeupDay)
            .Field("CloseupText", &CalendarHandler::_closeupText)
            .Field("_currentSetMonth", &CalendarHandler::_currentSetMonth)
            .Operation("InitialMonthSetup", &CalendarHandler::InitialMonthSetup)
            .Operation("PopulateDayCloseup", &CalendarHandler::PopulateDayCloseup);
    }

  private:
    /// The cells are the ones below it: six weeks in reading order, Monday first.
    std::vector<Engine::Ref<CalendarCell>> Cells() const;
    void OnLanguageChanged();

    Engine::Ref<Engine::SceneObject> _calendarDays;
    Engine::Ref<Engine::Label> _closeupDay, _closeupText;
    /// May be none.
    Engine::Ref<Engine::Label> _monthText;
    /// The month that the scene shows as it is; 0 for none.
    int _currentSetMonth = 0;
    std::vector<std::shared_ptr<Tovrik::Wrenfold::ICalendarDay>> _thisMonthDays;
    int _day = 0, _month = 0;
    /// Whose entry is shown, if any.
    Engine::Ref<CalendarCell> _chosenCell;
};
