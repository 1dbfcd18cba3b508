#pragma once

#include <string>

#include "framework/events/game_events/observeable_game_event.h"

namespace Vantor {

enum class AudioPlayMode {
    Global,
    /// From where something is.
    Player,
    OnTarget,
    OnInvoker
};

class IAudioEvent : public virtual IObserveableGameEvent {
  public:
    /// The logical name of the sound.
    virtual const std::string& AudioEvent() const = 0;
};

/// What playing and stopping a sound have in common.
class AbstractAudioEvent : public Events::ObserveableGameEvent<IAudioEvent> {
  public:
    const std::string& AudioEvent() const override { return _audioEvent; }
    AudioPlayMode PlayMode() const { return _playMode; }

    template <class Type>
    static void Describe(Type& type) {
        GameEvent::Describe(type);
        type.Field("AudioEvent", &AbstractAudioEvent::_audioEvent).Field("PlayMode", &AbstractAudioEvent::_playMode);
    }

  protected:
    void OnInitialise() override;
    /// False, and reported, without the name of a sound.
    bool HasAudioEvent() const;

  private:
    std::string _audioEvent;
    AudioPlayMode _playMode = AudioPlayMode::Global;
};

class PlayAudioEvent : public AbstractAudioEvent {
  protected:
    /// The mode decides on what the event acts.
    void OnInitialise() override;
    bool InvokeInternal() override;

  private:
    /// None, and perhaps reported, where there is nothing of that kind.
    Engine::Ref<Engine::SceneObject> Source() const;
};

class StopAudioEvent : public AbstractAudioEvent {
  protected:
    bool InvokeInternal() override;
};

}  // namespace Vantor
