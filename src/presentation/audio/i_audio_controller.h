#pragma once

#include <string>
#include <vector>

#include "engine/core/ref.h"

namespace Engine {
class SceneObject;
}

namespace Audio {

/// Plays sound by logical names, such as "SFX/ButtonClick", whatever is behind it. There is one implementation.
class IAudioController {
  public:
    virtual ~IAudioController() = default;
    /// Without folder and ending.
    virtual const std::string& MappingFilename() const = 0;
    virtual std::vector<std::string> GetAudioEvents() const = 0;
    virtual void OnResumed() = 0;
    virtual void OnPaused() = 0;
    virtual bool IsAudioReady() const = 0;
    virtual void ShutdownAudio() = 0;
    virtual void PlayAudioEvent(const std::string& audioEvent, bool restartIfPlaying) = 0;
    virtual void PlayMusicEvent(const std::string& audioEvent, bool restartIfPlaying) = 0;
    virtual void PlayAudioEventOnObject(const std::string& audioEvent, Engine::Ref<Engine::SceneObject> go) = 0;
    virtual void StopAudioEvent(const std::string& audioEvent) = 0;
    virtual void StopMusicEvent(const std::string& audioEvent) = 0;
    virtual void SetAudioFloat(const std::string& paramName, float value) = 0;
    virtual void SetAudioBool(const std::string& paramName, bool value) = 0;
    virtual void SetAudioInt(const std::string& paramName, int value) = 0;
};

}  // namespace Audio
