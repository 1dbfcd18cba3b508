#include "presentation/audio/audio_trigger.h"

#include "presentation/audio/audio_manager.h"

namespace Audio {

void AudioTrigger::PlayAudio() {
    IAudioController* audio = AudioManager::Controller();
    if (audio && audio->IsAudioReady())
        audio->PlayAudioEventOnObject(_eventName, _playOnObject ? _playOnObject : GameObject());
}

void AudioTrigger::EngineEnabled() {
    if (_playOnEnable) PlayAudio();
}

void AudioTrigger::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    if (_playOnLoad) PlayAudio();
}

}  // namespace Audio

void AutomaticButtonAudioHookup::OnStart() {
    if (auto button = GameObject()->GetComponent<Engine::Button>())
        button->OnClick.Renew({this, &AutomaticButtonAudioHookup::ButtonPressed});
    ManagedBehaviour::OnStart();
}

void AutomaticButtonAudioHookup::ButtonPressed() {
    if (Audio::IAudioController* audio = Audio::AudioManager::Controller()) audio->PlayAudioEvent(_audioEvent, true);
}
