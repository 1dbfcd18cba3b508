#include "port/gamepad/rooms/register_rooms.h"

#include "port/gamepad/rooms/go_back.h"
#include "port/gamepad/rooms/sub_room_controller.h"
#include "port/gamepad/rooms/sub_room_manager.h"

namespace Port {

void RegisterRooms() {
    Engine::Register<GoBackFromOutside, GoBackFromShop, GoBackSubRoom, SubRoomManager, SubRoomController>();
}

}  // namespace Port
