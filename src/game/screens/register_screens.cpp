#include "game/screens/register_screens.h"

#include "game/screens/books/register_books.h"
#include "game/screens/clock/register_clock.h"
#include "game/screens/notifications/register_notifications.h"
#include "game/screens/tweens/register_tweens.h"
#include "game/screens/visuals/register_visuals.h"

namespace Tovrik::Wrenfold {

void RegisterScreens() {
    RegisterVisuals();
    RegisterBooks();
    RegisterTweens();
    RegisterNotifications();
    RegisterClock();
}

}  // namespace Tovrik::Wrenfold
