#pragma once

#include <memory>

#include "engine/core/component.h"
#include "engine/sound/voice.h"

namespace Engine {

/// Plays one clip from its object, outside of the sound project.
class AudioSource : public Component {
  public:
    const std::shared_ptr<SoundClip>& Clip() const { return _clip; }
    void Clip(std::shared_ptr<SoundClip> clip) { _clip = std::move(clip); }
    bool Loop() const { return _loop; }
    void Loop(bool loop) { _loop = loop; }
    float Volume() const { return _volume; }
    /// From the next start on.
    void Volume(float volume) { _volume = volume; }
    /// As soon as it is enabled.
    bool PlayOnEnable() const { return _playOnEnable; }
    void PlayOnEnable(bool play) { _playOnEnable = play; }

    /// From the start; nothing without a clip.
    void Play();
    void Stop() { _voice.reset(); }
    bool IsPlaying() const { return _voice && _voice->IsPlaying(); }

    void EngineEnabled() override;
    void EngineFrame() override;
    void EngineDisabled() override { Stop(); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Clip", &AudioSource::_clip)
            .Field("Loop", &AudioSource::_loop)
            .Field("PlayOnEnable", &AudioSource::_playOnEnable)
            .Field("Volume", &AudioSource::_volume)
            .Operation("Play", &AudioSource::Play)
            .Operation("Stop", &AudioSource::Stop);
    }

  private:
    std::shared_ptr<SoundClip> _clip;
    bool _loop = false, _playOnEnable = true;
    float _volume = 1;
    std::unique_ptr<Voice> _voice;
};

}  // namespace Engine
