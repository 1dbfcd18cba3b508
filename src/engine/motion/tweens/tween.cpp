/*
 * Passes the calls made on a handle to the step it shares with the player, and lets sequences
 * gather steps on a timeline. Control of playback goes through `Root`, which gives null for a step
 * that is dead or a part, so such calls then do nothing. Whatever should move by itself has to be
 * added to the `TweenPlayer` first.
 */
#include "engine/motion/tweens/tween.h"

#include "engine/motion/tweens/tween_player.h"

namespace Engine {

bool Tween::IsPlaying() const {
    auto step = Root();
    return step && !step->IsPaused() && !step->IsDone() && !step->IsEmpty();
}

void Tween::Play() const {
    if (auto step = Root()) step->Play();
}
void Tween::Pause() const {
    if (auto step = Root()) step->Pause();
}
void Tween::Rewind() const {
    if (auto step = Root()) step->Rewind();
}
void Tween::RewindSmoothly() const {
    if (auto step = Root()) step->RewindSmoothly();
}
void Tween::Restart() const {
    if (auto step = Root()) {
        // The order matters: `Rewind` leaves the step paused, and only `Play` sets it going again.
        step->Rewind();
        step->Play();
    }
}
void Tween::Complete(bool withCallbacks) const {
    if (auto step = Root()) step->Complete(withCallbacks);
}
void Tween::Kill() const {
    if (auto step = Root()) step->Kill();
}

Tween StartTween(std::shared_ptr<TweenStep> step) {
    // Copied here and moved below, so player and handle own the step together; the player lets go
    // of a paused one once no handle is left.
    Application::Current().Get<TweenPlayer>().Add(step);
    return Tween(std::move(step));
}

void KillTweens(std::string_view id) { Application::Current().Get<TweenPlayer>().Kill(id); }

Sequence Sequence::Create() {
    auto timeline = std::make_shared<Timeline>();
    Application::Current().Get<TweenPlayer>().Add(timeline);
    return Sequence(std::move(timeline));
}

Sequence& Sequence::Append(const Tween& tween) {
    if (Timeline* parts = Parts(); parts && tween.IsActive()) parts->Append(tween._step);
    return *this;
}
Sequence& Sequence::Join(const Tween& tween) {
    if (Timeline* parts = Parts(); parts && tween.IsActive()) parts->Join(tween._step);
    return *this;
}
Sequence& Sequence::Insert(float seconds, const Tween& tween) {
    if (Timeline* parts = Parts(); parts && tween.IsActive()) parts->Insert(seconds, tween._step);
    return *this;
}
Sequence& Sequence::AppendInterval(float seconds) {
    // Not given to the player, since it only fills time within this timeline.
    if (Timeline* parts = Parts()) parts->Append(std::make_shared<IntervalStep>(seconds));
    return *this;
}
Sequence& Sequence::AppendCallback(Callback<void()> callback) {
    if (Timeline* parts = Parts()) parts->AppendCallback(std::move(callback));
    return *this;
}
Sequence& Sequence::InsertCallback(float seconds, Callback<void()> callback) {
    if (Timeline* parts = Parts()) parts->InsertCallback(seconds, std::move(callback));
    return *this;
}

}  // namespace Engine
