#include "game/child/properties/link_progress_to_cleanliness.h"

#include "framework/commands/i_progress.h"
#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/properties/wrenfold_property.h"

namespace Tovrik::Wrenfold {

void LinkProgressToCleanliness::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    _progress = dynamic_cast<Vantor::IProgressController*>(_progressComponent.Get());
    if (!_progress) {
        Vantor::Log::Error("Utils",
                           _progressComponent ? "Specified Progress component did not implement the IProgress interface"
                                              : "Progress component was not specified",
                           GameObject());
        return Enabled(false);
    }
    for (std::string_view property : {"CleanlinessBody", "CleanlinessFace", "CleanlinessClothes"})
        Vantor::GlobalProperties::Register(property, {this, &LinkProgressToCleanliness::Recalculate});
    Recalculate();
}

void LinkProgressToCleanliness::Recalculate() {
    const float cleanliness = std::max(WrenfoldProperty::Cleanliness(), 0.0f);
    const float value = _invertValue ? 1 - cleanliness : cleanliness;
    if (value >= 0.99f) OnMaxValue();
    else if (value <= 0.01f) OnMinValue();
    _progress->SetProgress(value > _offset ? _maxValue * (value - _offset) / (1 - _offset) : 0);
}

}  // namespace Tovrik::Wrenfold
