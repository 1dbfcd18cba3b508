#include "game/day/time/register_time.h"

#include "engine/types/type_builder.h"
#include "framework/util/types/type_alias.h"
#include "game/day/activities/activity.h"
#include "game/day/time/chapter.h"
#include "game/day/time/day_config.h"
#include "game/day/time/day_skipper.h"
#include "game/day/time/game_time_service.h"
#include "game/day/time/major_time_period.h"
#include "game/day/time/wait_for_condition.h"

namespace Tovrik::Wrenfold {

void RegisterTime() {
    Vantor::RegisterWithAlias<Vantor::GameTime::TimeOfDayPeriod>();
    Engine::Register<Vantor::GameTimeService>();
    Engine::Register<Model::IDayConfig, Model::DayConfig, Model::Day, Model::IDaySkipper, Model::DaySkipper>();
    Engine::Register<IMajorTimePeriod, MajorTimePeriod, IWaitForCondition, WaitForCondition, Model::Chapter>();
}

}  // namespace Tovrik::Wrenfold
