#include "engine/sound/audio_source.h"

#include "engine/core/log.h"
#include "engine/resources/resources.h"

namespace Engine {

void AudioSource::Play() {
    if (_clip) _voice = std::make_unique<Voice>(_clip, _loop, _volume, nullptr);
}

void AudioSource::EngineCreated() {
    if (_clipPath.empty()) return;
    _clip = LoadResource<SoundClip>(_clipPath);
    if (!_clip) LogError("There is no sound \"" + _clipPath + "\"", this);
}

void AudioSource::EngineEnabled() {
    if (_playOnEnable) Play();
}

}  // namespace Engine
