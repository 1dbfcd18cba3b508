#include "game/screens/tweens/abstract_tween.h"

#include "engine/core/log.h"
#include "presentation/audio/audio_manager.h"

void AbstractTween::RunTweenInEditor() {
    PrepareTween();
    RunTween([] { Engine::LogInformation("Finished tween"); });
}

void AbstractTween::ForceKill() {
    // The callback may run the tween again.
    if (Engine::Sequence running = _fullSequence; running.IsPlaying()) running.Kill();
}

void AbstractTween::PrepareTween() {
    StoreTweenObjectValues();
    _wasPrepared = true;
}

void AbstractTween::PrepareIfNeverPrepared() {
    if (!_wasPrepared) PrepareTween();
}

Engine::Sequence& AbstractTween::StartSequence(Finished onFinished) {
    _fullSequence = Engine::Sequence::Create();
    _fullSequence.OnKill({this, [this, onFinished] {
                              ResetTweenObjectValues();
                              onFinished();
                          }});
    return _fullSequence;
}

void AbstractTween::PlaySound(const std::string& audioEvent) {
    if (audioEvent.empty()) return;
    if (Audio::IAudioController* audio = Audio::AudioManager::Controller()) audio->PlayAudioEvent(audioEvent, true);
}

AbstractTween::Placement AbstractTween::Placement::Of(Engine::Ref<Engine::Transform> object) {
    return {Vantor::RestingPlace(*object), object->LocalScale()};
}

void AbstractTween::Placement::Restore(Engine::Ref<Engine::Transform> object) const {
    if (!object) return;
    Place.Restore(*object);
    object->LocalScale(LocalScale);
}
