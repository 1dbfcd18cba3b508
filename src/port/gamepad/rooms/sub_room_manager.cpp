/*
 * Maps room names to controllers and follows the player's place. ChangedPlace tells the scene's
 * way-back components, deactivates the known controllers and picks the one for the new place;
 * starting it is left to EnableCurrentSubRoomController.
 */
#include "port/gamepad/rooms/sub_room_manager.h"

#include "port/gamepad/rooms/go_back.h"
#include "port/gamepad/rooms/sub_room_controller.h"

void SubRoomManager::ChangedPlace(const std::string& place) {
    if (place == _currentRoom) return;
    _currentRoom = place;
    GoBackFromOutside::WithInstance(&GoBackFromOutside::CheckOutside, place);
    GoBackFromShop::WithInstance(&GoBackFromShop::CheckShop, place);
    // What a controller's event does may add another.
    for (const auto controllers = _subRoomControllers; const auto& [room, controller] : controllers)
        if (controller) controller->DeactivateController();

    // Looked up after the loop, so a controller added by an event there is found too.
    const auto found = _subRoomControllers.find(place);
    if (found == _subRoomControllers.end() || !found->second) return;
    if (const auto previous = std::exchange(_currentSubRoom, found->second)) previous->DeactivateController();
}

void SubRoomManager::AddSubRoomController(Engine::Ref<SubRoomController> subRoomController,
                                          const std::string& roomName) {
    Engine::Ref<SubRoomController>& known = _subRoomControllers[roomName];
    // An entry whose reference has become empty is filled anew.
    if (known) return;
    known = subRoomController;
    // The place may have been recorded before its controller arrived, which then becomes current
    // here. With no place recorded yet, the newcomer's room is taken.
    if (roomName != _currentRoom && !_currentRoom.empty()) return;
    _currentRoom = roomName;
    _currentSubRoom = subRoomController;
}

void SubRoomManager::EnableCurrentSubRoomController() {
    if (_currentSubRoom) _currentSubRoom->ActivateController();
}

void SubRoomManager::EngineCreated() {
    FirstCreated::EngineCreated();
    KeepInstanceAcrossLoads();
}
