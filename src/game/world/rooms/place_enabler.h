/*
 * Switches an object on and off as the player changes place. The value of "Place" is parsed into a
 * flag by its name, so renaming a flag cuts it off from the property.
 */
#pragma once

#include "framework/core/managed_behaviour.h"

namespace Tovrik::Wrenfold {

/// Flags, named like the values of "Place".
enum class RoomLocation {
    LivingRoom = 1 << 0,
    Kitchen = 1 << 1,
    KitchenTable = 1 << 2,
    KitchenCounter = 1 << 3,
    Bedroom = 1 << 4,
    BedroomCloset = 1 << 5,
    BedroomBed = 1 << 6,
    Bathroom = 1 << 7,
    BathroomSink = 1 << 8,
    BathroomTub = 1 << 9,
    Outside = 1 << 10,
    OutsideStore = 1 << 11,
    SchoolRoad = 1 << 12,
    Outside2 = 1 << 13,
    Lake = 1 << 14,
    Forest = 1 << 15,
    WorkRoom = 1 << 16,
    GrandparentsInside = 1 << 17,
    GrandparentsOutside = 1 << 18,
    Train = 1 << 19,
    SchoolYard = 1 << 20,
    Forest2 = 1 << 21,
};

/// Its object is active only in some places: `"_activeRoomLocations": "Kitchen, KitchenTable"`.
class PlaceEnabler : public Vantor::ManagedBehaviour {
  public:
    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_activeRoomLocations", &PlaceEnabler::_activeRoomLocations);
    }

  protected:
    void OnGameLoaded() override;

  private:
    // With "Kitchen, KitchenTable" the mask is 2 + 4 = 6: Kitchen, 2, leaves no bit outside it and
    // activates the object; Bedroom, 16, does and deactivates it.
    void OnPlaceChanged();

    // Left empty, the object keeps whatever state it has.
    RoomLocation _activeRoomLocations = {};
};

}  // namespace Tovrik::Wrenfold
