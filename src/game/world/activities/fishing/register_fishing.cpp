/*
 * Registers the fishing components with the engine. AbstractLine itself is not among them, as it
 * cannot be constructed without a width or from outside its subclasses.
 */
#include "game/world/activities/fishing/register_fishing.h"

#include "game/world/activities/fishing/activity_fishing.h"
#include "game/world/activities/fishing/fishing_activity_controller.h"
#include "game/world/activities/fishing/fishing_line.h"

namespace Tovrik::Wrenfold {

void RegisterFishing() {
    Engine::Register<FishingActivityController, FloaterRippleAnimation, FishAI, VirtualJoystick>();
    Engine::Register<FishingLine, UILineRenderer, ActivityFishing>();
}

}  // namespace Tovrik::Wrenfold
