/*
 * Switches off the current activity, if there is one, before pressing the back button.
 */
#include "port/gamepad/rooms/go_back.h"

#include "port/gamepad/activities/activity_controller.h"

void GoBackSubRoom::GoBack() {
    if (const auto manager = ActivityManager::instance(); manager && manager->currentActivity())
        manager->currentActivity()->DisableActivity();
    Port::Press(_goBackButton);
}
