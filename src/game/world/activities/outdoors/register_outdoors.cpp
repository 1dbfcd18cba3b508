#include "game/world/activities/outdoors/register_outdoors.h"

#include "game/world/activities/outdoors/animal_activity_controller.h"
#include "game/world/activities/outdoors/leaves_activity.h"
#include "game/world/activities/outdoors/skipping_stones_activity_controller.h"
#include "game/world/activities/outdoors/snowman_prompt.h"
#include "game/world/activities/outdoors/swing_activity_controller.h"

namespace Tovrik::Wrenfold {

void RegisterOutdoorActivities() {
    Engine::Register<SwipeManager, SkippingStonesActivityController, RockAnimationEventHandler>();
    Engine::Register<SwingActivityController, LeavesActivity, SnowmanPrompt>();
    Engine::Register<AnimalActivityController, DucksActivityController>();
}

}  // namespace Tovrik::Wrenfold
