/*
 * Follows one clip from waiting to its end, on a mixer channel if there is a chunk, else by the
 * game clock. The constructor or a later Advance calls Begin once the clip is ready. Advance must
 * go on being called after that, as fades move only there.
 */
#include "engine/sound/voice.h"

#include <SDL_mixer.h>

#include <algorithm>

#include "engine/core/application.h"
#include "engine/sound/sound_device.h"

namespace Engine {

Voice::Voice(std::shared_ptr<SoundClip> clip, bool isLooping, float volume, std::shared_ptr<const SoundGroup> group)
    : _clip(std::move(clip)), _group(std::move(group)), _isLooping(isLooping), _volume(volume) {
    if (_clip->IsReady()) Begin();
}

void Voice::Begin() {
    _hasBegun = true;
    // A clip of length 0 must not loop, or without a chunk it would never end.
    _isLooping &= _clip->Seconds() > 0;
    if (!_clip->_chunk) {
        _end = Application::Current().Clock.GameTime() + _clip->Seconds();
        return;
    }
    RunState<SoundDevice>().Play(_channel, _clip->_chunk, _isLooping, Loudness());
}

bool Voice::IsPlaying() const {
    if (!_hasBegun) return true;
    if (_clip->_chunk) return _channel >= 0 && Mix_Playing(_channel);
    return _isLooping || Application::Current().Clock.GameTime() < _end - 1e-6;
}

void Voice::Stop() {
    // Set also for a voice that has not begun, so that Advance cannot start it any more.
    _hasBegun = true;
    if (_clip->_chunk) RunState<SoundDevice>().GiveBack(_channel);
    _isLooping = false;
    _end = 0;
}

void Voice::FadeTo(float share, float seconds) {
    _fadeTarget = share;
    _fadeSpeed = seconds > 0 ? 1 / seconds : 1e9f;
    _stopsWhenSilent = false;
}

void Voice::Silence() {
    _faded = 0;
    ApplyLoudness();
}

void Voice::FadeOutAndStop(float seconds) {
    if (seconds <= 0 || !_hasBegun) return Stop();
    FadeTo(0, seconds);
    _stopsWhenSilent = true;
}

void Voice::Advance(float seconds) {
    if (!_hasBegun) {
        if (!_clip->IsReady()) return;
        Begin();
    }
    float step = _fadeSpeed * seconds;
    // Moves toward the target without passing it: a fade from 1 to 0 in 2 seconds has speed 0.5,
    // so 0.1 seconds give 0.95.
    _faded = std::clamp(_fadeTarget, _faded - step, _faded + step);
    if (_stopsWhenSilent && _faded == 0) return Stop();
    ApplyLoudness();
}

float Voice::Loudness() const { return std::clamp(_volume * _faded * (_group ? _group->Volume : 1), 0.f, 1.f); }

void Voice::ApplyLoudness() {
    if (_channel >= 0) RunState<SoundDevice>().Volume(_channel, Loudness());
}

}  // namespace Engine
