/*
 * Registers the components for moving through rooms. The headers for buttons and indicators supply
 * types that the headers of RoomMovementController and SubRoomInteractable only declare, though
 * their described fields refer to them.
 */
#include "port/gamepad/rooms/register_rooms.h"

#include "game/world/rooms/buttons/navigation_button.h"
#include "game/world/rooms/buttons/utility_button.h"
#include "game/world/rooms/indicators/indicators.h"
#include "port/gamepad/rooms/go_back.h"
#include "port/gamepad/rooms/room_movement_controller.h"
#include "port/gamepad/rooms/sub_room_controller.h"
#include "port/gamepad/rooms/sub_room_manager.h"

namespace Port {

void RegisterRooms() {
    Engine::Register<GoBackFromOutside, GoBackFromShop, GoBackSubRoom, SubRoomManager, SubRoomController>();
    Engine::Register<SubRoomInteractable, RoomMovementController>();
}

}  // namespace Port
