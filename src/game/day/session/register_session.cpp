#include "game/day/session/register_session.h"

#include "engine/types/type_builder.h"
#include "game/day/session/scene_loader.h"
#include "presentation/panels/abstract_panel.h"

namespace Tovrik::Wrenfold {

void RegisterSession() { Engine::Register<SceneLoader>(); }

}  // namespace Tovrik::Wrenfold
