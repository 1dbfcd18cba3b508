#include "game/child/properties/link_progress_to_cleanliness.h"

#include <algorithm>

#include "framework/rules/properties/global_properties.h"
#include "game/child/properties/wrenfold_property.h"

namespace Tovrik::Wrenfold {

void LinkProgressToCleanliness::OnGameLoaded() {
    AbstractProgressLink::OnGameLoaded();
    if (!FindDisplay()) return;
    for (std::string_view property : {"CleanlinessBody", "CleanlinessFace", "CleanlinessClothes"})
        Vantor::GlobalProperties::Register(property, {this, &LinkProgressToCleanliness::Recalculate});
    Recalculate();
}

void LinkProgressToCleanliness::Recalculate() { Show(std::max(WrenfoldProperty::Cleanliness(), 0.0f)); }

}  // namespace Tovrik::Wrenfold
