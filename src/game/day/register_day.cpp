/*
 * Registers the types of the day with the engine: first those that go through aliases, then the
 * rules, the manager and the screen, and after them each area through its own function. A type
 * that belongs to an area, such as the menu, is added in that area's function and not here.
 */
#include "game/day/register_day.h"

#include "engine/types/type_builder.h"
#include "framework/util/types/type_alias.h"
#include "game/day/activities/register_activities.h"
#include "game/day/away_state.h"
#include "game/day/basic_event.h"
#include "game/day/calendar/register_calendar.h"
#include "game/day/events/register_events.h"
#include "game/day/game_manager.h"
#include "game/day/menu/register_menu.h"
#include "game/day/parenting_style.h"
#include "game/day/screen.h"
#include "game/day/session/register_session.h"
#include "game/day/start_handler.h"
#include "game/day/summary/register_summary.h"
#include "game/day/time/register_time.h"
#include "game/day/wrenfold_rules.h"

namespace Tovrik::Wrenfold {

void RegisterDay() {
    // ParentingStyle is a plain enumeration without a Describe of its own.
    Vantor::RegisterWithAlias<Model::AwayState, Model::InteractionState, ParentingStyle>();
    Engine::Register<WrenfoldRules, Model::BasicEvent>();
    Engine::Register<GameManager, Vantor::StartHandler, Model::Screen>();
    RegisterTime();
    RegisterActivities();
    RegisterSession();
    RegisterDayEvents();
    RegisterCalendar();
    RegisterMenu();
    RegisterSummary();
}

}  // namespace Tovrik::Wrenfold
