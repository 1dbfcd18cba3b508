#include "game/child/traits/trait_influencer.h"

#include <utility>

#include "engine/resources/resources.h"
#include "framework/core/log.h"
#include "game/child/traits/scriptable_curve.h"

namespace Tovrik::Wrenfold::Model {

TraitInfluencer::TraitInfluencer(CharacterMode state, int amount, float duration, std::string curveName)
    : State(state), Duration(duration), Amount(amount), CurveName(std::move(curveName)) {
    PostProcess();
}

const ScriptableCurve* TraitInfluencer::Curve() const {
    // Asked in every frame: one that is missing must not fill the log.
    if (!_curve && !std::exchange(_hasSoughtCurve, true)) _curve = LoadCurveByName(CurveName);
    return _curve.get();
}

std::shared_ptr<ScriptableCurve> TraitInfluencer::LoadCurveByName(const std::string& name) {
    if (name.empty()) return nullptr;
    const std::string path = std::string(CurveFolder) + name;
    auto curve = Engine::LoadResource<ScriptableCurve>(path);
    if (!curve) Vantor::Log::Error("Trait", "Could not load curve from: " + path);
    return curve;
}

}  // namespace Tovrik::Wrenfold::Model
