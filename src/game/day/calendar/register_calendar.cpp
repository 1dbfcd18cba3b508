#include "game/day/calendar/register_calendar.h"

#include "engine/types/type_builder.h"
#include "game/day/calendar/calendar.h"
#include "game/day/calendar/calendar_day.h"
#include "game/day/calendar/calendar_handler.h"
#include "game/day/calendar/day_to_day_panel.h"
#include "game/day/calendar/game_season.h"
#include "game/day/calendar/game_season_service.h"

namespace Tovrik::Wrenfold {

void RegisterCalendar() {
    Engine::Register<ICalendarDay, CalendarDay, GameSeason, GameSeasonService>();
    Engine::Register<Model::Calendar, AttackClockToCalender, CalendarHandler, CalendarCell, DayToDayPanel>();
}

}  // namespace Tovrik::Wrenfold
