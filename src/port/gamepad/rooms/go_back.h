#pragma once

#include <string>

#include "port/core/first_created.h"
#include "port/gamepad/gamepad_controller.h"

/// Tells a scene whether the way back leads into the house.
class GoBackFromOutside : public Port::FirstCreated<GoBackFromOutside> {
  public:
    void CheckOutside(const std::string& place) { (place == "Outside" ? _onOutside : _notOutside)(); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_onOutside", &GoBackFromOutside::_onOutside)
            .Field("_notOutside", &GoBackFromOutside::_notOutside)
            .Operation("CheckOutside", &GoBackFromOutside::CheckOutside);
    }

  private:
    Port::Event _onOutside, _notOutside;
};

/// Tells a scene whether the way back leads to the yard.
class GoBackFromShop : public Port::FirstCreated<GoBackFromShop> {
  public:
    void CheckShop(const std::string& place) {
        const bool isAway = place == "OutsideStore" || place == "SchoolYard" || place == "Lake" || place == "Forest";
        (isAway ? _onShop : _notShop)();
    }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_onShop", &GoBackFromShop::_onShop)
            .Field("_notShop", &GoBackFromShop::_notShop)
            .Operation("CheckShop", &GoBackFromShop::CheckShop);
    }

  private:
    Port::Event _onShop, _notShop;
};

/// Leaves a part of a room, and with it the activity that has the gamepad.
class GoBackSubRoom : public Engine::Component {
  public:
    void GoBack();

    void EngineEnabled() override { _onEnabled(); }
    void EngineDisabled() override { _onDisabled(); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_onEnabled", &GoBackSubRoom::_onEnabled)
            .Field("_onDisabled", &GoBackSubRoom::_onDisabled)
            .Field("_goBackButton", &GoBackSubRoom::_goBackButton)
            .Operation("GoBack", &GoBackSubRoom::GoBack);
    }

  private:
    Port::Event _onEnabled, _onDisabled;
    Port::ButtonRef _goBackButton;
};
