#include "game/day/session/register_session.h"

#include "engine/types/type_builder.h"
#include "game/day/session/pre_day_logic.h"
#include "game/day/session/scene_loader.h"

namespace Tovrik::Wrenfold {

void RegisterSession() { Engine::Register<SceneLoader, PreDayLogic>(); }

}  // namespace Tovrik::Wrenfold
