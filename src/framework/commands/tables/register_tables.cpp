/*
 * Makes eight command handler types known to the engine. Nothing is built here.
 */
#include "framework/commands/tables/register_tables.h"

#include "engine/types/type_builder.h"
#include "framework/commands/goals/gameplay.h"
#include "framework/commands/tables/animator_command.h"
#include "framework/commands/tables/audio_command.h"
#include "framework/commands/tables/debug_command.h"
#include "framework/commands/tables/event_command.h"
#include "framework/commands/tables/framework_command.h"
#include "framework/commands/tables/game_object_command.h"
#include "framework/commands/tables/scene_command.h"
#include "framework/commands/tables/ui_command.h"
#include "presentation/panels/abstract_panel.h"

namespace Vantor::Commands {

void RegisterTables() {
    // UICommand holds a Ref<AbstractPanel>, a type its own header only forward-declares; the
    // include of abstract_panel.h gives the full type here.
    Engine::Register<GameObjectCommand, UICommand, SceneCommand, DebugCommand>();
    Engine::Register<AudioCommand, AnimatorCommand, EventCommand, FrameworkCommand>();
}

}  // namespace Vantor::Commands
