#pragma once

#include <memory>
#include <string>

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
    /// As soon as it is enabled.
    bool PlayOnEnable() const { return _playOnEnable; }
    void PlayOnEnable(bool play) { _playOnEnable = play; }

    /// From the start; nothing without a clip.
    void Play();
    void Stop() { _voice.reset(); }
    bool IsPlaying() const { return _voice && _voice->IsPlaying(); }

    void EngineCreated() override;
    void EngineEnabled() override;
    void EngineDisabled() override { Stop(); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Clip", &AudioSource::_clipPath)
            .Field("Loop", &AudioSource::_loop)
            .Field("PlayOnEnable", &AudioSource::_playOnEnable)
            .Field("Volume", &AudioSource::_volume);
    }

  private:
    /// A resource, for scenes.
    std::string _clipPath;
    std::shared_ptr<SoundClip> _clip;
    bool _loop = false, _playOnEnable = true;
    float _volume = 1;
    std::unique_ptr<Voice> _voice;
};

}  // namespace Engine
