#include "port/register_port.h"

#include "port/achievements/register_achievements.h"
#include "port/core/register_core.h"
#include "port/gamepad/register_gamepad.h"

namespace Port {

void RegisterPort() {
    RegisterCore();
    RegisterAchievements();
    RegisterGamepad();
}

}  // namespace Port
