#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "framework/core/service.h"

namespace Engine {
struct SoundGroup;
}
namespace Vantor {
class GameProperty;
}

namespace Tovrik::Wrenfold {

/// What sounds by itself: the ambience of the room at that time of day, getting up from table, bath and bed, the
/// window. It also keeps the player's two volumes.
class SoundService : public Vantor::Service<SoundService> {
  public:
    using Mix = std::shared_ptr<Engine::SoundGroup>;
    static constexpr std::string_view PlayerPrefs_Name_Music = "WFH_Music_Volume";
    static constexpr std::string_view PlayerPrefs_Name_SFX = "WFH_SFX_Volume";

    // From 0 to 1. A change is heard at once, and kept by `SaveVolumeToPreferences` or when the application ends.
    float GetMusicVolume() const { return GetComponentVolume(_musicComponent); }
    float GetSFXVolume() const { return GetComponentVolume(_sfxComponent); }
    void SetMusicVolume(float volume);
    void SetSFXVolume(float volume);
    void SaveVolumeToPreferences();
    void LoadVolumePreferences();
    static float GetComponentVolume(const Mix& component);
    static void SetComponentVolume(const Mix& component, float volume);
    /// Whether the sound project has both groups.
    bool TryGetAndAssignAudioComponents();

    void OnPeriodUpdated() { PlayTimeSpecificAmbientSoundForCurrentPlace(); }
    void OnPlaceChanged(Vantor::GameProperty& place);
    void OnWindowChanged(Vantor::GameProperty& isOpen);
    void OnSleepingChanged(Vantor::GameProperty& isSleeping);
    void PlayTimeSpecificAmbientSoundForCurrentPlace();
    void HandleExitFromSound();
    void HandleCurrentRoomSound();

    void PreGameReset() override;
    void EngineQuit() override;

    template <class Type>
    static void Describe(Type& type) {
        Service::Describe(type);
        type.Field("_audioOpenWindow", &SoundService::_audioOpenWindow)
            .Field("_audioCloseWindow", &SoundService::_audioCloseWindow)
            .Operation("SetMusicVolume", &SoundService::SetMusicVolume)
            .Operation("SetSFXVolume", &SoundService::SetSFXVolume)
            .Operation("SaveVolumeToPreferences", &SoundService::SaveVolumeToPreferences)
            .Operation("LoadVolumePreferences", &SoundService::LoadVolumePreferences);
    }

  protected:
    void OnStart() override;
    void OnGameLoaded() override;

  private:
    void Observe(bool isObserving);
    std::string AmbienceOfPlace() const;
    void ChangeAmbience(const std::string& ambience);

    std::string _previousAmbientSound;
    std::string _previousPlace, _place = "LivingRoom";
    std::string _audioOpenWindow, _audioCloseWindow;
    bool _isWindowOpen = false;
    Mix _musicComponent, _sfxComponent;
    bool _hasUnsavedVolume = false;
};

}  // namespace Tovrik::Wrenfold
