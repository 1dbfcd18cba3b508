/*
 * Turns one number into parameter values on the child's model. A setter stores the number, and
 * UpdateProgress looks for the model and hands both to the Show of the concrete class, which
 * blends ranges, passes the number on, scales it or picks a frame of a motion file. Whether a
 * model was found is remembered, so a value set without one can still be applied by a later call.
 */
#include "game/child/control/puppet_progress.h"

#include <cmath>
#include <stdexcept>

#include "engine/model/model_motion.h"
#include "framework/rules/properties/game_property.h"
#include "game/child/puppet/puppet_app_model.h"
#include "game/child/puppet/puppet_manager.h"

namespace Tovrik::Wrenfold::Model {

void PuppetProgress::SetProgress(float progress) {
    // An equal value is skipped only once it has reached a model. Until then, setting the same
    // value tries again.
    if (std::exchange(_progress, progress) != progress || !_isShown) UpdateProgress();
}

void PuppetProgress::SetProgress(const Vantor::GameProperty& property) { SetProgress(property.Get<float>()); }

void PuppetProgress::UpdateProgress() {
    PuppetAppModel* model = PuppetManager::FindModel();
    _isShown = model != nullptr;
    if (model) Show(*model, _progress);
}

void PuppetParamProgress::Show(PuppetAppModel& model, float progress) const {
    // A range from 10 to 30 gives 15 at a progress of 0.25. std::lerp does not clamp, so 1.5 gives
    // 40.
    for (const PuppetParamClass& range : _puppetParams)
        model.UpdateNamedParam(range.ID, std::lerp(range.MinValue, range.MaxValue, progress));
    model.Update();
}

void ChildParamProgress::SetProgress(const Vantor::GameProperty&) {
    throw std::logic_error("A progress from a property is not implemented");
}

void ChildParamProgress::SetProgress(const IProgressController&) {
    throw std::logic_error("A progress from a controller is not implemented");
}

void ChildParamProgress::Show(PuppetAppModel& model, float progress) const {
    for (const std::string& parameter : _parametersToUpdate) model.UpdateNamedParam(parameter, progress);
}

void ChildCakeMoutOpen::Show(PuppetAppModel& model, float progress) const {
    model.UpdateParam("PARAM_MOUTH_WIDE_OPEN", _multiplier * progress);
}

}  // namespace Tovrik::Wrenfold::Model

void PuppetExpressionProgress::Show(PuppetAppModel& model, float progress) const {
    if (!_expression) return;
    // A start of 10 and a maximum of 40 give frame 15 at a progress of 0.5, not 25.
    const float frame = std::nearbyint(progress * static_cast<float>(_maxFrame - _startFrame));
    for (const Engine::ModelMotion::Track& track : _expression->Tracks)
        if (frame >= 0 && frame < static_cast<float>(track.Frames.size()))
            model.UpdateParam(track.Parameter, track.Frames[static_cast<std::size_t>(frame)]);
}
