#pragma once

#include <string>

#include "engine/core/ordered_map.h"
#include "port/core/first_created.h"

class SubRoomController;

/// Knows which room's controller is the one for the place where the player is.
class SubRoomManager : public Port::FirstCreated<SubRoomManager> {
  public:
    /// The game says so at every change of place: `SubRoomManager::WithInstance(&SubRoomManager::ChangedPlace, place)`.
    void ChangedPlace(const std::string& place);
    const std::string& currentRoom() const { return _currentRoom; }
    /// The first one for a room stays, as long as its scene does.
    void AddSubRoomController(Engine::Ref<SubRoomController> subRoomController, const std::string& roomName);
    void EnableCurrentSubRoomController();
    void DisableCurrentSubRoomController() { Enabled(false); }

    void EngineCreated() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Operation("AddSubRoomController", &SubRoomManager::AddSubRoomController)
            .Operation("EnableCurrentSubRoomController", &SubRoomManager::EnableCurrentSubRoomController)
            .Operation("DisableCurrentSubRoomController", &SubRoomManager::DisableCurrentSubRoomController);
    }

  private:
    Engine::OrderedMap<std::string, Engine::Ref<SubRoomController>> _subRoomControllers;
    std::string _currentRoom;
    Engine::Ref<SubRoomController> _currentSubRoom;
};
