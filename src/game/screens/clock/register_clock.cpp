#include "game/screens/clock/register_clock.h"

#include "engine/types/type_builder.h"
#include "game/screens/clock/action_ball_counter.h"
#include "game/screens/clock/daytime_listener.h"
#include "game/screens/clock/temp_clock.h"
#include "game/screens/clock/time_unit_indicator.h"

namespace Tovrik::Wrenfold {

void RegisterClock() {
    Engine::Register<Clock, Model::TempClock, TempWiredClock, SwitchClocks>();
    Engine::Register<DaytimeListener, TimeUnitIndicator, ActivityCostIndicator, ActionBallCounter>();
}

}  // namespace Tovrik::Wrenfold
