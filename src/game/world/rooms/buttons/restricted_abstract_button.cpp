#include "game/world/rooms/buttons/restricted_abstract_button.h"

namespace Tovrik::Wrenfold::Model {

bool RestrictedAbstractButton::CanRun() {
    // WAITS: return !_restrictionsHandler || _restrictionsHandler->PassesRestrictions();
    return true;
}

}  // namespace Tovrik::Wrenfold::Model
