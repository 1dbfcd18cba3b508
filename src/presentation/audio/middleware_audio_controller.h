#pragma once

#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"
#include "engine/sound/sound_action.h"
#include "framework/util/text/string_extensions.h"
#include "presentation/audio/audio_manager.h"

namespace Middleware {

/// Plays the events of the engine's sound project by the names of "Audio/AudioEventNames", in which case does not
/// count: `MiddlewareAudioController::Current().PlayAudioEvent("SFX/Splash", true)`. An unknown name is reported once.
/// Without a sound manager nothing plays. See docs/sound.md.
class MiddlewareAudioController : public Audio::IAudioController,
                                  public std::enable_shared_from_this<MiddlewareAudioController> {
  public:
    enum class AudioType { SoundEffect, Ambience, Stinger, Music, Motion };
    template <class T>
    using ByName = Engine::OrderedMap<std::string, T, Vantor::IgnoringCase, Vantor::IgnoringCase>;
    static constexpr std::string_view AudioEventMappingsFilename = "AudioEventNames";
    static constexpr std::string_view DefaultMusic = "Music/Main";

    /// Throws when the game's sound goes another way.
    static MiddlewareAudioController& Current();

    const std::string& MappingFilename() const override { return _mappingFilename; }
    /// From the game's names to those of the sound project.
    const ByName<std::string>& Mapping() const;
    std::vector<std::string> GetAudioEvents() const override;
    bool ValidAudioEvent(const std::string& audioEvent) const;
    /// "SFX/Door" for "Door".
    static std::string GetPrefixedAudioEventName(AudioType type, const std::string& name);
    /// The same, unless the name has a kind already.
    static std::string GetFullEventName(AudioType type, const std::string& name);
    bool IsAudioReady() const override;

    /// Refuses music.
    void PlayAudioEvent(const std::string& audioEvent, bool restartIfPlaying) override;
    void PlayAudioEventOnObject(const std::string& audioEvent, Engine::Ref<Engine::SceneObject> go) override;
    // Both take the name without its kind. A motion need not have a sound.
    void PlayStingerEvent(const std::string& stingerEvent, bool restartIfPlaying);
    void PlayMotionEvent(const std::string& motionEvent, bool restartIfPlaying);
    void StopAudioEvent(const std::string& audioEvent) override;
    /// Unless it is played again before the time is up.
    void InterruptableDelayedStopAudioEvent(const std::string& audioEvent, float delay);
    void FadeInAudioEvent(const std::string& audioEvent);
    void FadeOutAudioEvent(const std::string& audioEvent);

    /// Fades in while the music before fades out. An empty name is the default music.
    void PlayMusicEvent(const std::string& audioEvent, bool restartIfPlaying) override;
    void PlayMusicEvent(bool restartIfPlaying) { PlayMusicEvent(std::string(), restartIfPlaying); }
    /// Fades out, and stops after a second.
    void StopMusicEvent(const std::string& audioEvent) override;
    void StopMusic();
    bool IsMusicPlaying() const;
    bool IsMusicPlaying(const std::string& musicEvent) const;

    void StopAll(float fadeout);
    /// As the sound manager has it.
    void OnPaused() override;
    void OnResumed() override;

    // The sound project has no parameters, and nothing to shut down.
    void SetAudioFloat(const std::string&, float) override {}
    void SetAudioBool(const std::string&, bool) override {}
    void SetAudioInt(const std::string&, int) override {}
    void ShutdownAudio() override {}

    template <class Type>
    static void Describe(Type&) {}

  private:
    static std::string MusicName(const std::string& music);
    std::string ClosestEventName(const std::string& audioEvent) const;
    bool CanPlay(const std::string& audioEvent) const { return IsAudioReady() && ValidAudioEvent(audioEvent); }
    bool IsActive(const std::string& audioEvent) const;
    void Post(const std::string& audioEvent, Engine::SoundAction action, Engine::Ref<Engine::SceneObject> at = nullptr);
    bool IsStopQueued(const std::string& audioEvent) const;
    void QueueStop(const std::string& audioEvent, float delay);
    void CancelQueuedStop(const std::string& audioEvent);
    Engine::Task StopAfter(std::string audioEvent, float delay);

    const std::string _mappingFilename{AudioEventMappingsFilename};
    mutable std::optional<ByName<std::string>> _mapping;
    mutable std::set<std::string> _reportedNames;
    std::string _lastPlayingMusicEvent;
    ByName<Engine::TaskHandle> _queuedDelayedStopEvents;
};

}  // namespace Middleware
