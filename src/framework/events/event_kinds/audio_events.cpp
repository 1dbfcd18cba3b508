/*
 * Plays or stops a named sound through the audio controller. The play mode is turned into an
 * invocation target during initialisation, so that GameEvent::Invoke has found the invoker and
 * target before InvokeInternal picks the object to play on. Both kinds fail when the sound has no
 * name or there is no controller.
 */
#include "framework/events/event_kinds/audio_events.h"

#include "framework/core/game.h"
#include "framework/core/log.h"
#include "presentation/audio/audio_manager.h"

namespace Vantor {

void AbstractAudioEvent::OnInitialise() {
    ObserveableGameEvent::OnInitialise();
    if (_audioEvent.empty()) _audioEvent = Undefined;
}

bool AbstractAudioEvent::HasAudioEvent() const {
    bool isThere = !IsNullOrUndefined(_audioEvent);
    Log::ErrorIf("Events", !isThere, "AudioEvent '" + _audioEvent + "' was not specified.");
    return isThere;
}

// Replaces the targetting held so far, except in Player mode, which takes its object from Game and
// leaves the setting alone.
void PlayAudioEvent::OnInitialise() {
    AbstractAudioEvent::OnInitialise();
    switch (PlayMode()) {
        case AudioPlayMode::Global:
            return Targetting(InvocationTarget::Camera);
        case AudioPlayMode::OnInvoker:
            return Targetting(InvocationTarget::Invoker);
        case AudioPlayMode::OnTarget:
            return Targetting(InvocationTarget::Target);
        case AudioPlayMode::Player:
            return;
    }
}

// Target and invoker are used without a null check because OnInitialise chose a targetting that
// makes Invoke fail earlier if either is missing. Global has no source object and is handled
// before this is called.
Engine::Ref<Engine::SceneObject> PlayAudioEvent::Source() const {
    switch (PlayMode()) {
        case AudioPlayMode::Player:
            return Game::PlayerObject();
        case AudioPlayMode::OnTarget:
            return Target()->GameObject();
        case AudioPlayMode::OnInvoker:
            return InvokingBehaviour()->GameObject();
        default:
            return nullptr;
    }
}

bool PlayAudioEvent::InvokeInternal() {
    Audio::IAudioController* audio = HasAudioEvent() ? Audio::AudioManager::Controller() : nullptr;
    if (!audio) return false;
    if (PlayMode() == AudioPlayMode::Global) {
        audio->PlayAudioEvent(AudioEvent(), true);
        return true;
    }
    Engine::Ref<Engine::SceneObject> source = Source();
    if (source) audio->PlayAudioEventOnObject(AudioEvent(), source);
    else
        Log::Error("Events", "Audio Event '" + AudioEvent() +
                                 "' found nothing to play it on by the playmode: " + Engine::NameOf(PlayMode()));
    // Without a source nothing was played, so the firing must not count.
    return static_cast<bool>(source);
}

bool StopAudioEvent::InvokeInternal() {
    Audio::IAudioController* audio = HasAudioEvent() ? Audio::AudioManager::Controller() : nullptr;
    if (audio) audio->StopAudioEvent(AudioEvent());
    return audio;
}

}  // namespace Vantor
