#include "framework/commands/properties/abstract_progress_link.h"

#include <algorithm>

#include "framework/core/log.h"

namespace Vantor {

bool AbstractProgressLink::FindDisplay() {
    _progress = dynamic_cast<IProgressController*>(_progressComponent.Get());
    if (_progress) return true;
    GiveUp("Utils", _progressComponent ? "Specified Progress component did not implement the IProgress interface"
                                       : "Progress component was not specified");
    return false;
}

void AbstractProgressLink::Show(float amount) {
    constexpr float NearlyFull = 0.99f, NearlyEmpty = 0.01f;
    if (_invertValue) amount = 1 - amount;
    if (amount >= NearlyFull) OnMaxValue();
    else if (amount <= NearlyEmpty) OnMinValue();
    _progress->SetProgress(offset == 1 ? 0 : maxValue * std::max(amount - offset, 0.f) / (1 - offset));
}

void AbstractProgressLink::GiveUp(std::string_view category, std::string_view reason) {
    Log::Error(category, reason, GameObject());
    Enabled(false);
}

}  // namespace Vantor
