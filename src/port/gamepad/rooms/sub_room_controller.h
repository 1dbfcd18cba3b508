#pragma once

#include <string>

#include "port/gamepad/gamepad_controller.h"

// WAITS: NavigationIndicator
/// Moves between the spots of one room, and acts on one.
class SubRoomController : public Port::GamepadController {
  public:
    /// In this edition a room's controller never begins by itself.
    void ActivateController() {}
    void DeactivateController() {
        active(false);
        _firstTime = true;
        _onDisable();
    }

    template <class Type>
    static void Describe(Type& type) {
        GamepadController::Describe(type);
        type.Field("_roomName", &SubRoomController::_roomName)
            .Field("_onActivate", &SubRoomController::_onActivate)
            .Field("_onDisable", &SubRoomController::_onDisable)
            .Operation("ActivateController", &SubRoomController::ActivateController)
            .Operation("DeactivateController", &SubRoomController::DeactivateController);
    }

  private:
    std::string _roomName;
    Port::Event _onActivate, _onDisable;
    bool _firstTime = true;
};
