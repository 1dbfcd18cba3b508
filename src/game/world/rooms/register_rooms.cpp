#include "game/world/rooms/register_rooms.h"

#include "engine/types/type_builder.h"
#include "game/world/rooms/grouped_navigation.h"
#include "game/world/rooms/navigation.h"

namespace Tovrik::Wrenfold {

void RegisterRooms() { Engine::Register<INavigation, Navigation, GroupedNavigation>(); }

}  // namespace Tovrik::Wrenfold
