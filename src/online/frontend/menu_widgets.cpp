/*
 * Connects small screen elements to the services behind them: sound volumes, scene loading, the
 * platform's version and a splash panel. The volume sliders are filled from SoundService and write
 * back to it, while the loading label is rewritten on every frame.
 */
#include "online/frontend/menu_widgets.h"

#include "engine/platform/platform.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/label.h"
#include "game/day/summary/summary_panels.h"
#include "presentation/audio/sound_service.h"
#include "presentation/panels/abstract_panel.h"
#include "presentation/scenes/scene_service.h"

using Tovrik::Wrenfold::SoundService;

void NextPreviousDropdown::Step(int by) {
    // Adding count keeps the remainder from going negative: with 4 options, back from 0 gives (0 -
    // 1 + 4) % 4 = 3. An empty list is left alone, as the remainder by 0 is undefined.
    const int count = static_cast<int>(dropdown->Options().size());
    if (count > 0) dropdown->Value((dropdown->Value() + by + count) % count);
}

void OptionsAudioHookup::OnStart() {
    ManagedBehaviour::OnStart();
    ShowVolumes();
}

void OptionsAudioHookup::ShowVolumes() {
    // Set quietly, so that showing a volume does not count as the player changing it.
    _musicSlider->SetValueQuietly(SoundService::Instance()->GetMusicVolume());
    _sfxSlider->SetValueQuietly(SoundService::Instance()->GetSFXVolume());
}

void OptionsAudioHookup::SetMusicAudio(float volume) { SoundService::Instance()->SetMusicVolume(volume); }
void OptionsAudioHookup::SetSFXAudio(float volume) { SoundService::Instance()->SetSFXVolume(volume); }

void OptionsAudioHookup::SaveVolume() {
    if (SoundService::HasInstance()) SoundService::Instance()->SaveVolumeToPreferences();
}

void LoadingPercentage::EngineFirstFrame() { _text = GameObject()->GetComponent<Engine::Label>(); }

void LoadingPercentage::EngineFrame() {
    // The rules and the day still have to follow the last scene.
    constexpr float Most = 97;
    const float percentage = std::clamp(Vantor::SceneService::CurrentPercentage(), 0.0f, Most);
    // The cast drops the fraction, so 45.8 shows as 45.
    _text->Text(fmt::format("{}{}", int(percentage), PercentSign()));
}

void VersionNumberDisplay::EngineCreated() {
    if (_textContainer) _textContainer->Text(Engine::Platform::Current().Version);
}

void SkipSplash::DisableSplashPanel() { _splashPanel->DisableInstant(); }
