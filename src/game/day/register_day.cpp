#include "game/day/register_day.h"

#include "engine/types/type_builder.h"
#include "game/day/away_state.h"
#include "game/day/basic_event.h"
#include "game/day/parenting_style.h"
#include "game/day/time/register_time.h"
#include "game/day/wrenfold_rules.h"

namespace Tovrik::Wrenfold {

void RegisterDay() {
    Engine::Register<Model::AwayState, Model::InteractionState, ParentingStyle, WrenfoldRules, Model::BasicEvent>();
    RegisterTime();
}

}  // namespace Tovrik::Wrenfold
