/*
 * Plays one clip through a single voice, whose frames pass no time since nothing here fades.
 */
#include "engine/sound/audio_source.h"

namespace Engine {

void AudioSource::Play() {
    if (_clip) _voice = std::make_unique<Voice>(_clip, _loop, _volume, nullptr);
}

void AudioSource::EngineFrame() {
    if (_voice) _voice->Advance(0);
}

void AudioSource::EngineEnabled() {
    if (_playOnEnable) Play();
}

}  // namespace Engine
