#include "game/screens/register_screens.h"

#include "game/screens/clock/register_clock.h"
#include "game/screens/tweens/register_tweens.h"
#include "game/screens/visuals/register_visuals.h"

namespace Tovrik::Wrenfold {

void RegisterScreens() {
    RegisterVisuals();
    RegisterTweens();
    RegisterClock();
}

}  // namespace Tovrik::Wrenfold
