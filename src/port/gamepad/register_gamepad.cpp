/*
 * Registers all gamepad components through one call: the shared selectors and dialog controllers
 * here, then those of activities, rooms and menus through their own functions, where a new
 * component of such an area belongs.
 */
#include "port/gamepad/register_gamepad.h"

#include "port/gamepad/activities/register_activities.h"
#include "port/gamepad/click_button_event.h"
#include "port/gamepad/controller_selector.h"
#include "port/gamepad/dialog_controllers.h"
#include "port/gamepad/menus/register_menus.h"
#include "port/gamepad/rooms/register_rooms.h"
#include "port/gamepad/spawned_item_glow_selector.h"

namespace Port {

void RegisterGamepad() {
    Engine::Register<ControllerSelector, ClickButtonEvent, SpawnedItemGlowSelector>();
    Engine::Register<BubbleDialogController, DialogController, NotificationController>();
    RegisterActivities();
    RegisterRooms();
    RegisterMenus();
}

}  // namespace Port
