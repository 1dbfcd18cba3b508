#include "framework/commands/properties/register_properties.h"

#include "engine/types/type_builder.h"
#include "framework/commands/properties/link_progress_to_game_property.h"
#include "framework/commands/properties/property_handlers.h"
#include "framework/commands/properties/scriptable_game_property.h"

namespace Vantor {

void RegisterPropertyBehaviours() {
    Engine::Register<CheckPropertyOnStartHandler, PropertyChangedHandler, LinkProgressToGameProperty,
                     ScriptableGameProperty>();
}

}  // namespace Vantor
