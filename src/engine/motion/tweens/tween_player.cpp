#include "engine/motion/tweens/tween_player.h"

#include "engine/motion/animators.h"
#include "engine/motion/tweens/tween_step.h"

namespace Engine {

TweenPlayer::TweenPlayer() {
    // Animators have their turn first: a tween has the last word.
    Application::Current().Get<Animators>();
}

TweenPlayer::~TweenPlayer() {
    // A callback may hold the handle of the tween that holds it.
    for (const Entry& entry : _playing) entry.Step->Forget();
}

void TweenPlayer::Add(std::shared_ptr<TweenStep> step) { _playing.push_back({std::move(step), !_isAdvancing}); }

void TweenPlayer::Kill(std::string_view id) {
    // What `OnKill` starts lives, also under the same id.
    for (std::size_t i = 0, count = _playing.size(); i < count; ++i) {
        auto step = _playing[i].Step;
        if (step->Id == id && !step->IsPart()) step->Kill();
    }
}

void TweenPlayer::Motion() {
    double seconds = Application::Current().Clock.DeltaTime();
    // What a callback makes now begins with the next step, and has this one's whole time then.
    _isAdvancing = true;
    for (std::size_t i = 0, count = _playing.size(); i < count; ++i) {
        bool isNew = std::exchange(_playing[i].IsNew, false);
        if (_playing[i].Step->IsIdle()) continue;
        auto step = _playing[i].Step;
        if (!step->IsDead() && !step->IsPart()) step->Advance(isNew ? 0 : seconds);
    }
    _isAdvancing = false;
    std::erase_if(_playing, [](const Entry& entry) {
        const TweenStep& step = *entry.Step;
        bool isWaiting = step.IsPaused() || step.IsDone() || step.IsEmpty();
        return step.IsDead() || step.IsPart() || (isWaiting && entry.Step.use_count() == 1);
    });
}

}  // namespace Engine
