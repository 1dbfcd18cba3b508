#include "online/register_online.h"

#include "engine/types/type_builder.h"
#include "online/overlay_main_menu_canvas.h"

namespace Tovrik::Wrenfold {

void RegisterOnline() { Engine::Register<OverlayMainMenuCanvas>(); }

}  // namespace Tovrik::Wrenfold
