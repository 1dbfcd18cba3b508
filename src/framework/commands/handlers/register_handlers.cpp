#include "framework/commands/handlers/register_handlers.h"

#include "engine/types/type_builder.h"
#include "framework/commands/handlers/animation_handlers.h"
#include "framework/commands/handlers/delayed_handler.h"
#include "framework/commands/handlers/gameobject_toggled_handler.h"
#include "framework/commands/handlers/message_handlers.h"

namespace Vantor {

void RegisterHandlers() {
    Engine::Register<EventFiredHandler, GoalCompletedHandler, GameLoadedHandler>();
    Engine::Register<AnimationHandler, AnimationKeyframeEventHandler, AnimationEventHandler>();
    Engine::Register<Commands::DelayedHandler, Commands::TimedHandler, Commands::LoopableClockHandler>();
    Engine::Register<AbstractHandler, Commands::GameobjectToggledHandler>();
}

}  // namespace Vantor
