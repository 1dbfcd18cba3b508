/*
 * Makes the behaviours and commands of the home activities known to the engine, all through one
 * function.
 */
#include "game/world/activities/home/register_home.h"

#include "engine/types/type_builder.h"
#include "game/world/activities/home/activity_drawing.h"
#include "game/world/activities/home/activity_eat.h"
#include "game/world/activities/home/book_effects.h"
#include "game/world/activities/home/clothes_activities.h"
#include "game/world/activities/home/crafting_materials.h"
#include "game/world/activities/home/findable_drawing.h"
#include "game/world/activities/home/grooming.h"
#include "game/world/activities/home/making_activities.h"
#include "game/world/activities/home/small_helpers.h"

namespace Tovrik::Wrenfold {

// A new home activity has to be added to one of these lists. `AbstractMakingActivity` and
// `AbstractCleanActivity` are left out, since they cannot be created themselves; the fields of the
// first are still described, because `ActivityBake` and `ActivityCraft` call its `Describe`.
void RegisterHomeActivities() {
    Engine::Register<ActivityEat, ActivityComb, CleanSinkActivity, CleanTubActivity, ActivityChangeClothes,
                     ActivityClothes>();
    Engine::Register<ActivityBake, ActivityCraft, PaperBox, PickUpSwing>();
    Engine::Register<PaintCard, ActivityDrawing, FindableDrawingContainer, FindableDrawingHookup, BookInstantiater,
                     BookDestroyer>();
    Engine::Register<ForcedCakeHider, ForcedEndDrag, AddNextLevelDependency, BallAudio>();
}

}  // namespace Tovrik::Wrenfold
