#pragma once

#include <any>
#include <span>
#include <string>

#include "engine/ui/controls/button.h"
#include "framework/core/managed_behaviour.h"

namespace Audio {

/// Plays a sound at an object: when it is called, enabled, or the game is loaded.
class AudioTrigger : public Vantor::ManagedBehaviour {
  public:
    const std::string& AudioEvent() const { return _eventName; }
    /// It is heard everywhere.
    float Size() const { return 2147483648.f; }
    void Execute(std::span<const std::any>) { PlayAudio(); }
    void PlayAudio();

    void EngineEnabled() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_eventName", &AudioTrigger::_eventName)
            .Field("_playOnLoad", &AudioTrigger::_playOnLoad)
            .Field("_playOnEnable", &AudioTrigger::_playOnEnable)
            .Field("_playOnObject", &AudioTrigger::_playOnObject)
            .Operation("PlayAudio", &AudioTrigger::PlayAudio);
    }

  protected:
    void OnGameLoaded() override;

  private:
    std::string _eventName;
    bool _playOnLoad = false, _playOnEnable = false;
    /// None is its own.
    Engine::Ref<Engine::SceneObject> _playOnObject;
};

}  // namespace Audio

/// Gives the button on its object a sound.
class AutomaticButtonAudioHookup : public Vantor::ManagedBehaviour {
  public:
    void ButtonPressed();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_audioEvent", &AutomaticButtonAudioHookup::_audioEvent);
    }

  protected:
    void OnStart() override;

  private:
    std::string _audioEvent = "SFX/ButtonClick";
};
