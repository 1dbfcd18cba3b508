#include "game/world/register_world.h"

#include "game/world/activities/fishing/register_fishing.h"
#include "game/world/activities/home/register_home.h"
#include "game/world/activities/outdoors/register_outdoors.h"
#include "game/world/activities/study/register_study.h"
#include "game/world/items/register_items.h"
#include "game/world/rooms/register_rooms.h"

namespace Tovrik::Wrenfold {

void RegisterWorld() {
    RegisterRooms();
    RegisterItems();
    RegisterStudyActivities();
    RegisterOutdoorActivities();
    RegisterFishing();
    RegisterHomeActivities();
}

}  // namespace Tovrik::Wrenfold
