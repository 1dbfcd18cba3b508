#pragma once

#include <memory>

#include "engine/sound/sound_clip.h"

namespace Engine {

/// Sounds that are mixed together: the music, the effects.
struct SoundGroup {
    /// 0 to 1.
    float Volume = 1;
};

/// One sound that is being heard, or would be if there were a sound device: then it lasts as long by the game's clock.
class Voice {
  public:
    /// It begins as soon as the clip is ready.
    Voice(std::shared_ptr<SoundClip> clip, bool isLooping, float volume, std::shared_ptr<const SoundGroup> group);
    ~Voice() { Stop(); }
    Voice(const Voice&) = delete;
    Voice& operator=(const Voice&) = delete;

    bool IsPlaying() const;
    void Stop();

    /// To silence at 0 or full volume at 1, from how loud it is now. A silent one still plays.
    void FadeTo(float share, float seconds);
    /// Starts from silence.
    void Silence();
    bool IsFadingOut() const { return _fadeTarget == 0; }
    void FadeOutAndStop(float seconds);

    /// In every frame, with the time since the last: fades go on, and the volume follows that of the group.
    void Advance(float seconds);

  private:
    void Begin();
    float Loudness() const;
    void ApplyLoudness();

    std::shared_ptr<SoundClip> _clip;
    std::shared_ptr<const SoundGroup> _group;
    bool _isLooping, _hasBegun = false;
    float _volume;
    float _faded = 1, _fadeTarget = 1, _fadeSpeed = 0;
    bool _stopsWhenSilent = false;
    /// Of the mixer; none when it is over or nobody hears it.
    int _channel = -1;
    /// In game time, for what nobody hears.
    double _end = 0;
};

}  // namespace Engine
