#include "game/screens/visuals/register_visuals.h"

#include "engine/types/type_builder.h"
#include "game/screens/visuals/canvas_command.h"
#include "game/screens/visuals/dialogue_components.h"
#include "game/screens/visuals/enable_panel_on_awake.h"
#include "game/screens/visuals/simple_resource_handler.h"

namespace Tovrik::Wrenfold {

void RegisterVisuals() {
    Engine::Register<SimpleResourceHandler, CanvasCommand, EnablePanelOnAwake, DialogueComponents>();
}

}  // namespace Tovrik::Wrenfold
