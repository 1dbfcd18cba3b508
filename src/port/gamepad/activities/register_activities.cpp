/*
 * Registers the gamepad activity types with the engine, grouped roughly by the kind of screen they
 * work. The shared bases for books, carousels and crafting are not listed; the classes derived
 * from them are.
 */
#include "port/gamepad/activities/register_activities.h"

#include "engine/ui/label.h"
#include "game/world/activities/home/paint_card.h"
#include "game/world/rooms/buttons/restriction_handlers.h"
#include "port/gamepad/activities/activity_controller.h"
#include "port/gamepad/activities/button_controllers.h"
#include "port/gamepad/activities/carousel_controllers.h"
#include "port/gamepad/activities/crafting_controllers.h"
#include "port/gamepad/activities/fishing_activity.h"
#include "port/gamepad/activities/forest_items.h"
#include "port/gamepad/activities/scratch_controllers.h"
#include "port/gamepad/activities/shop_items.h"
#include "port/gamepad/activities/sleep.h"
#include "port/gamepad/activities/washing_controllers.h"
#include "port/gamepad/activities/work_activity.h"

namespace Port {

void RegisterActivities() {
    // `ActivityController` is listed itself, as it can stand on an object without a derived class.
    Engine::Register<ActivityController, ActivityManager, BasicStartActivity>();
    Engine::Register<CraftActivity, CraftFood, BathKid, SinkActivities, SelectClothes, SelectFood, WorkActivity>();
    // `PhotoDrawingAlbum` and `ReadDiary` have the same code but are separate types, so each needs
    // its own entry.
    Engine::Register<PhotoDrawingAlbum, ReadDiary, NewspaperController, PlayWithBallController, ReadNoteController>();
    Engine::Register<FishingActivity, ForestItem, ForestItems, ShopItem, ShopToBuyItem, ShopItems>();
    Engine::Register<Sleep>();
    Engine::Register<DrawActivity, RevealNewspaperController>();
}

}  // namespace Port
