#include "game/world/rooms/place_enabler.h"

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
    // A room of the story's own has no flag: it is none of those that were listed.
    GameObject()->Active(here && (static_cast<int>(*here) & ~static_cast<int>(_activeRoomLocations)) == 0);
}

}  // namespace Tovrik::Wrenfold
