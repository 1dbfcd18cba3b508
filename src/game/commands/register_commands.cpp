#include "game/commands/register_commands.h"

#include "engine/drawing/particle_system.h"
#include "engine/types/type_builder.h"
#include "engine/ui/controls/button.h"
#include "game/commands/activity_command.h"
#include "game/commands/game_item_command.h"
#include "game/commands/game_object_position_command.h"
#include "game/commands/interaction_state_command.h"
#include "game/commands/listening_handlers.h"
#include "game/commands/logic_handlers.h"
#include "game/commands/particles_command.h"
#include "game/commands/quit_app.h"
#include "game/commands/repeat_activation_delay_handler.h"
#include "game/commands/toggleable_commands.h"
#include "game/commands/tween_handlers.h"
#include "game/screens/tweens/abstract_tween.h"
#include "game/world/items/rules/game_item.h"

namespace Tovrik::Wrenfold {

void RegisterGameCommands() {
    Engine::Register<Model::ButtonCommand, Model::GameObjectExtendedCommand, Model::GameObjectPositionCommand>();
    Engine::Register<Model::ActivityCommand, Model::ParticlesCommand, Model::QuitApp, GameItemCommand,
                     InteractionStateCommand>();
    Engine::Register<LogicHandler, InventoryLogicHandler, Model::RestrictionsHandler,
                     Model::RepeatActivationDelayHandler>();
    Engine::Register<GoalFailedHandler, Model::ObserableEventFiredHandler, Model::TweenCommand,
                     Model::TweenEventHandler>();
}

}  // namespace Tovrik::Wrenfold
