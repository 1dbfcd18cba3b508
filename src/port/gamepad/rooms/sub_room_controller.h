#pragma once

#include <string>
#include <vector>

#include "port/gamepad/rooms/sub_room_interactable.h"

/// Moves between the spots of one room, and acts on one.
class SubRoomController : public Port::GamepadController {
  public:
    Engine::Ref<SubRoomInteractable> currentSubRoomInteractable() const { return _currentSubRoomInteractable; }
    /// In this edition a room's controller never begins by itself.
    void ActivateController() {}
    void DeactivateController();
    /// Goes to the neighbour that way; from nowhere, to the first spot that can be acted on.
    void GetSubRoom(SubRoomDirection direction);

    template <class Type>
    static void Describe(Type& type) {
        GamepadController::Describe(type);
        type.Field("_interactables", &SubRoomController::_interactables)
            .Field("_roomName", &SubRoomController::_roomName)
            .Field("_onActivate", &SubRoomController::_onActivate)
            .Field("_onDisable", &SubRoomController::_onDisable)
            .Operation("ActivateController", &SubRoomController::ActivateController)
            .Operation("DeactivateController", &SubRoomController::DeactivateController)
            .Operation("GetSubRoom", &SubRoomController::GetSubRoom);
    }

  private:
    void Step() override;
    Engine::Ref<SubRoomInteractable> FirstSpot() const;
    static bool MayAct();

    std::vector<Engine::Ref<SubRoomInteractable>> _interactables;
    std::string _roomName;
    Port::Event _onActivate, _onDisable;
    Engine::Ref<SubRoomInteractable> _currentSubRoomInteractable;
    bool _firstTime = true;
};
