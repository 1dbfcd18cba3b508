#include "framework/commands/handlers/register_handlers.h"

#include "engine/types/type_builder.h"
#include "framework/commands/handlers/animation_handlers.h"
#include "framework/commands/handlers/message_handlers.h"

namespace Vantor {

void RegisterHandlers() {
    Engine::Register<AbstractHandler, EventFiredHandler, GoalCompletedHandler, GameLoadedHandler>();
    Engine::Register<AnimationHandler, AnimationKeyframeEventHandler, AnimationEventHandler>();
}

}  // namespace Vantor
