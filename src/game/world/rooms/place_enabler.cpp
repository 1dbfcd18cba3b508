#include "game/world/rooms/place_enabler.h"

#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"

namespace Tovrik::Wrenfold {

void PlaceEnabler::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    Vantor::GlobalProperties::Register("Place", {this, &PlaceEnabler::OnPlaceChanged});
}

void PlaceEnabler::OnPlaceChanged() {
    const auto place = Vantor::GlobalProperties::Get<std::string>("Place");
    if (_activeRoomLocations == RoomLocation{} || place == "Undefined") return;
    const std::optional<RoomLocation> here = Engine::ParseEnum<RoomLocation>(place);
    if (!here)
        return Vantor::Log::ErrorOnce(
            "Time", "Time.ChangedTime",
            "Caught exception when trying to parse " + place + " to RoomLocation enum: it has no such member");
    GameObject()->Active((static_cast<int>(*here) & ~static_cast<int>(_activeRoomLocations)) == 0);
}

}  // namespace Tovrik::Wrenfold
