/*
 * Keeps an index of the current room and runs the navigation button of the next available one when
 * a shoulder button is pressed. Running activities or an open console block this.
 */
#include "port/gamepad/rooms/room_movement_controller.h"

#include "engine/types/text.h"
#include "game/day/activities/activity_service.h"
#include "game/world/rooms/buttons/navigation_button.h"
#include "port/gamepad/activities/activity_controller.h"

void RoomMovementController::GetCurrentRoom(const std::string& roomName) {
    // The order here must match _navigationButtons: "kitchen" in any case gives 1, which is then
    // the Kitchen button's index.
    for (int place = 0; const char* room : {"WorkRoom", "Kitchen", "BathRoom", "BedRoom", "LivingRoom"}) {
        if (Engine::EqualsIgnoringCase(roomName, room)) _currentRoom = place;
        ++place;
    }
}

void RoomMovementController::EngineFrame() {
    const int step = Port::PressedStep("LeftNavigation", "RightNavigation");
    if (step == 0 || ActivityManager::IsActivityActive() || Port::IsConsoleOpen()) return;
    if (Vantor::ActivityService::RunningActivity() == "HideAndSeekNavigation") return;
    const int next = Port::NextAvailable(_currentRoom, step, _navigationButtons.size(),
                                         [&](int place) { return _navigationButtons[place]->CurrentState(); });
    // A negative result means that no room can be entered, so the index stays.
    if (next < 0) return;
    _navigationButtons[next]->Run();
    _currentRoom = next;
}
