#include "game/day/register_day.h"

#include "engine/types/type_builder.h"
#include "game/day/basic_event.h"

namespace Tovrik::Wrenfold {

void RegisterDay() { Engine::Register<Model::BasicEvent>(); }

}  // namespace Tovrik::Wrenfold
