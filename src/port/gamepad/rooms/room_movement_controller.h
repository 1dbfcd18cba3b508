#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"

namespace Tovrik::Wrenfold {
class NavigationButton;
}

/// The shoulder buttons go round the rooms of the house, past those that are locked. It is disabled until a scene's
/// wiring says otherwise.
class RoomMovementController : public Engine::Component {
  public:
    /// Tells it where the player is; a room that is not on the shelf changes nothing.
    void GetCurrentRoom(const std::string& roomName);

    void EngineCreated() override { Enabled(false); }
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_navigationButtons", &RoomMovementController::_navigationButtons)
            .Field("_currentRoom", &RoomMovementController::_currentRoom)
            .Operation("GetCurrentRoom", &RoomMovementController::GetCurrentRoom)
            .template Operation<void(bool)>("Enabled", &RoomMovementController::Enabled);
    }

  private:
    std::vector<Engine::Ref<Tovrik::Wrenfold::NavigationButton>> _navigationButtons;
    int _currentRoom = 0;
};
