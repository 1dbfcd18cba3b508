/*
 * Makes the day's event classes known to the engine's type registry, grouped into time and
 * activities, scenes, and promises.
 */
#include "game/day/events/register_events.h"

#include "engine/types/type_builder.h"
#include "game/day/events/activity_events.h"
#include "game/day/events/read_mail_game_event.h"
#include "game/day/events/scene_events.h"
#include "game/day/events/time_events.h"

namespace Tovrik::Wrenfold {

// The event headers hold no registration of their own, so a new class must be added to a list
// here.
void RegisterDayEvents() {
    Engine::Register<Model::TimeEvent, Model::DayEvent, Model::HideAndSeekEvent, Model::ReadMailGameEvent>();
    Engine::Register<Model::ChangeSceneEvent, Model::ChangeSceneEventSimple, Model::SwitchSceneEvent,
                     Vantor::Events::ScreenEvent>();
    Engine::Register<Model::Promise, Model::KeptPromise, Model::BrokenPromise>();
}

}  // namespace Tovrik::Wrenfold
