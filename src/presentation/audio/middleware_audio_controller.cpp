#include "presentation/audio/middleware_audio_controller.h"

#include <algorithm>
#include <stdexcept>

#include "engine/sound/sound_manager.h"
#include "engine/types/text.h"
#include "framework/core/refuse.h"
#include "presentation/audio/middleware_audio_exporter.h"

namespace Middleware {

using Engine::SoundAction;
using Engine::SoundManager;
using Vantor::Log;

MiddlewareAudioController& MiddlewareAudioController::Current() {
    if (auto* controller = Audio::AudioManager::GetController<MiddlewareAudioController>()) return *controller;
    throw std::logic_error("There is no MiddlewareAudioController");
}

// Names

const MiddlewareAudioController::ByName<std::string>& MiddlewareAudioController::Mapping() const {
    if (_mapping) return *_mapping;
    _mapping.emplace();
    for (const MiddlewareAudioEventMapping& entry : MiddlewareAudioExporter::StaticLoad())
        if (!_mapping->try_emplace(entry.Name(), entry.AudioEvent()).second)
            Vantor::Refuse("Audio", "Audio/{}.json has '{}' twice; the first counts", _mappingFilename, entry.Name());
    return *_mapping;
}

std::vector<std::string> MiddlewareAudioController::GetAudioEvents() const {
    std::vector<std::string> names;
    for (const auto& [name, event] : Mapping()) names.push_back(name);
    std::ranges::sort(names, [](const auto& a, const auto& b) { return Vantor::StringExtensions::Compare(a, b) < 0; });
    return names;
}

bool MiddlewareAudioController::ValidAudioEvent(const std::string& audioEvent) const {
    if (Mapping().contains(audioEvent)) return true;
    if (!_reportedNames.insert(audioEvent).second) return false;
    return Vantor::Refuse("GAME", "Audio event {} doesn't exists. Closest match is {} (Audio/{}.json)", audioEvent,
                          ClosestEventName(audioEvent), _mappingFilename);
}

std::string MiddlewareAudioController::ClosestEventName(const std::string& audioEvent) const {
    auto nameOf = [](const auto& entry) -> const std::string& { return entry.first; };
    return std::string(Engine::ClosestName(audioEvent, Mapping(), nameOf));
}

std::string MiddlewareAudioController::GetPrefixedAudioEventName(AudioType type, const std::string& name) {
    constexpr const char* Prefixes[] = {"SFX/", "Ambience/", "Stinger/", "Music/", "Motion/"};
    Log::ErrorIf("Audio", name.empty(), "Audio event name cannot be null");
    const auto kind = static_cast<std::size_t>(type);
    return name.empty() || kind >= std::size(Prefixes) ? name : Prefixes[kind] + name;
}

std::string MiddlewareAudioController::GetFullEventName(AudioType type, const std::string& name) {
    return name.find('/') != std::string::npos ? name : GetPrefixedAudioEventName(type, name);
}

std::string MiddlewareAudioController::MusicName(const std::string& music) {
    return music.empty() ? std::string(DefaultMusic) : GetFullEventName(AudioType::Music, music);
}

// Effects and ambience

bool MiddlewareAudioController::IsAudioReady() const {
    return SoundManager::Instance() && SoundManager::Instance()->IsInitialized();
}

bool MiddlewareAudioController::IsActive(const std::string& audioEvent) const {
    return SoundManager::Instance()->IsActive(Mapping().at(audioEvent));
}

void MiddlewareAudioController::Post(const std::string& audioEvent, SoundAction action,
                                     Engine::Ref<Engine::SceneObject> at) {
    SoundManager::Instance()->Post(Mapping().at(audioEvent), action, at);
}

void MiddlewareAudioController::PlayAudioEvent(const std::string& audioEvent, bool restartIfPlaying) {
    if (!CanPlay(audioEvent)) return;
    if (audioEvent.find("Music") != std::string::npos)
        return Log::Error("Audio", "Please play music via the Music macro commands");
    CancelQueuedStop(audioEvent);
    if (restartIfPlaying || !IsActive(audioEvent)) Post(audioEvent, SoundAction::Play);
}

void MiddlewareAudioController::PlayAudioEventOnObject(const std::string& audioEvent,
                                                       Engine::Ref<Engine::SceneObject> go) {
    if (!CanPlay(audioEvent)) return;
    CancelQueuedStop(audioEvent);
    Post(audioEvent, SoundAction::Play, go);
}

void MiddlewareAudioController::PlayStingerEvent(const std::string& stingerEvent, bool restartIfPlaying) {
    if (stingerEvent.find('/') != std::string::npos) Log::Error("Unexpected syntax for stinger: " + stingerEvent);
    else PlayAudioEvent(GetPrefixedAudioEventName(AudioType::Stinger, stingerEvent), restartIfPlaying);
}

void MiddlewareAudioController::PlayMotionEvent(const std::string& motionEvent, bool restartIfPlaying) {
    if (motionEvent.find('/') != std::string::npos)
        return Log::Error("Audio", "Unexpected syntax for motion event: " + motionEvent);
    if (Vantor::StringExtensions::EqualsAnyInvariant(motionEvent, {"cough", "yawn", "laughing"})) return;
    const std::string name = GetPrefixedAudioEventName(AudioType::Motion, motionEvent);
    if (Mapping().contains(name)) PlayAudioEvent(name, restartIfPlaying);
    else if (Log::IsVerbosityLevelMet(Log::LogVerbosity::TRACE))
        Log::Warn(Log::LogVerbosity::TRACE, "Audio",
                  "Motion event " + name + " does not exist: " + ClosestEventName(name));
}

void MiddlewareAudioController::StopAudioEvent(const std::string& audioEvent) {
    if (CanPlay(audioEvent)) Post(audioEvent, SoundAction::Stop);
}

void MiddlewareAudioController::FadeInAudioEvent(const std::string& audioEvent) {
    if (!CanPlay(audioEvent)) return;
    if (!IsActive(audioEvent)) Post(audioEvent, SoundAction::Play);
    Post(audioEvent, SoundAction::FadeIn);
}

void MiddlewareAudioController::FadeOutAudioEvent(const std::string& audioEvent) {
    if (CanPlay(audioEvent)) Post(audioEvent, SoundAction::FadeOut);
}

// Stops that come later

void MiddlewareAudioController::InterruptableDelayedStopAudioEvent(const std::string& audioEvent, float delay) {
    if (CanPlay(audioEvent) && delay > 0 && IsActive(audioEvent)) QueueStop(audioEvent, delay);
}

bool MiddlewareAudioController::IsStopQueued(const std::string& audioEvent) const {
    auto queued = _queuedDelayedStopEvents.find(audioEvent);
    return queued != _queuedDelayedStopEvents.end() && queued->second.Running();
}

void MiddlewareAudioController::QueueStop(const std::string& audioEvent, float delay) {
    if (!IsStopQueued(audioEvent))
        _queuedDelayedStopEvents[audioEvent] = SoundManager::Instance()->StartTask(StopAfter(audioEvent, delay));
}

void MiddlewareAudioController::CancelQueuedStop(const std::string& audioEvent) {
    if (IsStopQueued(audioEvent)) _queuedDelayedStopEvents.at(audioEvent).Stop();
}

Engine::Task MiddlewareAudioController::StopAfter(std::string audioEvent, float delay) {
    co_await Engine::Seconds(delay);
    Post(audioEvent, SoundAction::Stop);
}

// Music

void MiddlewareAudioController::PlayMusicEvent(const std::string& audioEvent, bool restartIfPlaying) {
    const std::string music = MusicName(audioEvent);
    if (!IsAudioReady()) return Log::Error("Cant play " + music + " since Music is not enabled");
    if (!ValidAudioEvent(music)) return;
    if (!Vantor::StringExtensions::EqualsInvariant(music, _lastPlayingMusicEvent)) StopMusic();
    else if (IsMusicPlaying() && !restartIfPlaying && !IsStopQueued(music)) return;
    CancelQueuedStop(music);
    Post(music, SoundAction::Play);
    Post(music, SoundAction::FadeIn);
    _lastPlayingMusicEvent = music;
}

void MiddlewareAudioController::StopMusicEvent(const std::string& audioEvent) {
    if (!CanPlay(audioEvent)) return;
    Post(audioEvent, SoundAction::FadeOut);
    QueueStop(audioEvent, 1);
}

void MiddlewareAudioController::StopMusic() {
    if (!_lastPlayingMusicEvent.empty()) StopMusicEvent(_lastPlayingMusicEvent);
}

bool MiddlewareAudioController::IsMusicPlaying() const {
    return !_lastPlayingMusicEvent.empty() && IsMusicPlaying(_lastPlayingMusicEvent);
}

bool MiddlewareAudioController::IsMusicPlaying(const std::string& musicEvent) const {
    const std::string music = MusicName(musicEvent);
    return CanPlay(music) && IsActive(music);
}

// Everything at once

void MiddlewareAudioController::StopAll(float fadeout) {
    _lastPlayingMusicEvent.clear();
    if (SoundManager::Instance()) SoundManager::Instance()->StopEverything(fadeout);
}

void MiddlewareAudioController::OnPaused() {
    if (IsAudioReady()) SoundManager::Instance()->Pause();
}

void MiddlewareAudioController::OnResumed() {
    if (!IsAudioReady()) return Log::Error("Sound was not initialised during resume, audio will not be restored");
    SoundManager::Instance()->Resume();
}

}  // namespace Middleware
