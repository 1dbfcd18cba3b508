#include "presentation/audio/sound_service.h"

#include <algorithm>
#include <cmath>

#include "engine/sound/sound_manager.h"
#include "framework/core/settings/app_settings.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/restrictions.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/rooms/navigation.h"
#include "presentation/audio/middleware_audio_controller.h"

namespace Tovrik::Wrenfold {
namespace {

using Middleware::MiddlewareAudioController;
using Vantor::AppSettings;
using Vantor::GlobalProperties;

void PlayFromStart(const std::string& audioEvent) {
    if (!audioEvent.empty()) MiddlewareAudioController::Current().PlayAudioEvent(audioEvent, true);
}

}  // namespace

void SoundService::OnStart() {
    Service::OnStart();
    if (TryGetAndAssignAudioComponents()) LoadVolumePreferences();
}

void SoundService::OnGameLoaded() {
    Service::OnGameLoaded();
    ChangeAmbience("Ambience/LivingRoom");
    Observe(true);
    _isWindowOpen = GlobalProperties::Get<bool>("Navigation/Outside/IsAccessible");
    _place = GlobalProperties::Get<std::string>("Place");
    PlayTimeSpecificAmbientSoundForCurrentPlace();
}

void SoundService::PreGameReset() {
    Service::PreGameReset();
    MiddlewareAudioController::Current().StopAll(0);
    Observe(false);
    _previousAmbientSound.clear();
}

// The sliders save when their sheet goes. Where that goes with the application, the service is out of reach.
void SoundService::EngineQuit() {
    if (_hasUnsavedVolume) SaveVolumeToPreferences();
    Service::EngineQuit();
}

void SoundService::Observe(bool isObserving) {
    auto change = isObserving ? &GlobalProperties::Register : &GlobalProperties::Deregister;
    change("PeriodOfDay", {this, &SoundService::OnPeriodUpdated});
    change("Place", {this, &SoundService::OnPlaceChanged});
    change("Navigation/Outside/IsAccessible", {this, &SoundService::OnWindowChanged});
    change("IsSleeping", {this, &SoundService::OnSleepingChanged});
}

void SoundService::OnPlaceChanged(Vantor::GameProperty& place) {
    // All observers are also told when a game begins, and nobody has got up then.
    if (place.Get<std::string>() == _place) return;
    _previousPlace = std::exchange(_place, place.Get<std::string>());
    HandleExitFromSound();
    HandleCurrentRoomSound();
    PlayTimeSpecificAmbientSoundForCurrentPlace();
}

void SoundService::OnWindowChanged(Vantor::GameProperty& isOpen) {
    if (std::exchange(_isWindowOpen, isOpen.Get<bool>()) == isOpen.Get<bool>()) return;
    PlayFromStart(_isWindowOpen ? _audioOpenWindow : _audioCloseWindow);
}

void SoundService::OnSleepingChanged(Vantor::GameProperty& isSleeping) {
    if (isSleeping.Get<bool>()) HandleCurrentRoomSound();
}

void SoundService::HandleExitFromSound() {
    if (_previousPlace == "KitchenTable") PlayFromStart("SFX/ChairStand");
    else if (_previousPlace == "BedroomCloset") PlayFromStart("SFX/BedroomCupboardClosing");
    else if (_previousPlace == "BathroomTub") PlayFromStart("SFX/GetOutBath");
    else if (_previousPlace == "BedroomBed") MiddlewareAudioController::Current().StopAudioEvent("SFX/Sleeping");
}

void SoundService::HandleCurrentRoomSound() {
    if (_place == "BedroomBed" && GlobalProperties::Get<bool>("IsSleeping")) PlayFromStart("SFX/Sleeping");
}

void SoundService::PlayTimeSpecificAmbientSoundForCurrentPlace() { ChangeAmbience(AmbienceOfPlace()); }

std::string SoundService::AmbienceOfPlace() const {
    for (const auto& room : WrenfoldRules::GetAs<INavigation, Navigation>(true)) {
        if (!Vantor::StringExtensions::EqualsInvariant(room->SceneName, _place)) continue;
        const bool isEvening = Restrictions::Time::IsEvening();
        return isEvening && !room->AmbientSoundEvening.empty() ? room->AmbientSoundEvening : room->AmbientSound;
    }
    return {};
}

void SoundService::ChangeAmbience(const std::string& ambience) {
    if (ambience == _previousAmbientSound) return;
    if (!_previousAmbientSound.empty()) MiddlewareAudioController::Current().StopAudioEvent(_previousAmbientSound);
    PlayFromStart(ambience);
    _previousAmbientSound = ambience;
}

// Volumes

bool SoundService::TryGetAndAssignAudioComponents() {
    Engine::Ref<Engine::SoundManager> sounds = Engine::SoundManager::Instance();
    if (!sounds) return false;
    _musicComponent = sounds->Group("Fabric_Music");
    _sfxComponent = sounds->Group("Fabric_SFX");
    return _musicComponent && _sfxComponent;
}

float SoundService::GetComponentVolume(const Mix& component) { return component ? component->Volume : 1; }

void SoundService::SetComponentVolume(const Mix& component, float volume) {
    if (component && !std::isnan(volume)) component->Volume = std::clamp(volume, 0.f, 1.f);
}

void SoundService::SetMusicVolume(float volume) {
    if (!_musicComponent) TryGetAndAssignAudioComponents();
    SetComponentVolume(_musicComponent, volume);
    _hasUnsavedVolume = true;
}

void SoundService::SetSFXVolume(float volume) {
    if (!_sfxComponent) TryGetAndAssignAudioComponents();
    SetComponentVolume(_sfxComponent, volume);
    _hasUnsavedVolume = true;
}

void SoundService::SaveVolumeToPreferences() {
    AppSettings::SetPlayerPref(PlayerPrefs_Name_Music, GetMusicVolume());
    AppSettings::SetPlayerPref(PlayerPrefs_Name_SFX, GetSFXVolume());
    AppSettings::Save();
    _hasUnsavedVolume = false;
}

void SoundService::LoadVolumePreferences() {
    SetMusicVolume(AppSettings::GetPlayerPref(PlayerPrefs_Name_Music, 1.f, true));
    SetSFXVolume(AppSettings::GetPlayerPref(PlayerPrefs_Name_SFX, 1.f, true));
    _hasUnsavedVolume = false;
}

}  // namespace Tovrik::Wrenfold
