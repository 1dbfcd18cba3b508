#include "engine/sound/sound_device.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <utility>

#include "engine/core/application.h"
#include "engine/sound/ogg_file.h"

namespace Engine {
namespace {

/// Seconds from silence to full volume.
constexpr float ShortFade = 0.02f;

bool Open() { return Mix_OpenAudioDevice(SoundDevice::Rate, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0; }

}  // namespace

SoundDevice::SoundDevice() : _isAudible(!Application::Current().Settings().SteppedByHand && Open()) {
    if (_isAudible) return;
    if (!Application::Current().Settings().SteppedByHand)
        LogInformation(std::string("There is no sound device: ") + Mix_GetError());
    // The mixer reads files only while a device is open, so it gets one that drops everything.
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
    bool isOpen = Open();
    SDL_ResetHint(SDL_HINT_AUDIODRIVER);
    if (!isOpen) throw std::runtime_error(std::string("Sounds cannot be read: ") + Mix_GetError());
}

SoundDevice::~SoundDevice() {
    // What has just been given back still fades away.
    if (_isAudible && Mix_Playing(-1) > 0) SDL_Delay(50);
    std::lock_guard lock(_gate->Lock);
    _gate->IsOpen = false;
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

std::function<Mix_Chunk*()> SoundDevice::Unpacker(std::string content) const {
    // SDL keeps its last error for each thread, and would not know that this one ends.
    struct Tidy {
        ~Tidy() { SDL_TLSCleanup(); }
    };
    return [gate = _gate, content = std::move(content)]() -> Mix_Chunk* {
        Tidy tidy;
        // As long as the mixer unpacks music itself, nothing is heard, and the game waits for it.
        const std::string wav = WavOfOgg(content);
        const std::string& sound = wav.empty() ? content : wav;
        std::lock_guard lock(gate->Lock);
        if (!gate->IsOpen) return nullptr;
        Mix_Chunk* chunk = Mix_LoadWAV_RW(SDL_RWFromConstMem(sound.data(), static_cast<int>(sound.size())), 1);
        if (!chunk) throw std::runtime_error(Mix_GetError());
        return chunk;
    };
}

void SoundDevice::Take(int& channel) {
    channel = Mix_GroupAvailable(-1);
    if (channel < 0) {
        channel = Mix_AllocateChannels(-1);
        Mix_AllocateChannels(channel * 2);
    }
    _takers.resize(Mix_AllocateChannels(-1));
    if (int* before = std::exchange(_takers[channel], &channel)) *before = -1;
    while (_loudness.size() < _takers.size()) _loudness.emplace_back();
}

void SoundDevice::Play(int& channel, Mix_Chunk* chunk, bool isLooping, float volume) {
    Take(channel);
    // Else the end that `GiveBack` has set could still come, and take the effect away.
    Mix_ExpireChannel(channel, -1);
    Loudness& loudness = _loudness[channel];
    loudness.Wanted = volume;
    loudness.Now = isLooping ? 0 : volume;
    Mix_RegisterEffect(channel, &SoundDevice::Follow, nullptr, &loudness);
    Mix_PlayChannel(channel, chunk, isLooping ? -1 : 0);
}

void SoundDevice::Follow(int, void* samples, int bytes, void* which) {
    constexpr float Step = 1 / (ShortFade * Rate);
    auto& loudness = *static_cast<Loudness*>(which);
    auto* sample = static_cast<std::int16_t*>(samples);
    const float wanted = loudness.Wanted;
    float now = loudness.Now;
    for (const auto* end = sample + bytes / sizeof *sample; sample != end; sample += 2) {
        now = std::clamp(wanted, now - Step, now + Step);
        for (int side : {0, 1}) sample[side] = static_cast<std::int16_t>(sample[side] * now);
    }
    loudness.Now = now;
}

void SoundDevice::GiveBack(int& channel) {
    if (channel < 0) return;
    Volume(channel, 0);
    // The fade begins only when the mixer asks for the next samples.
    constexpr int LongEnough = 500;
    Mix_ExpireChannel(channel, LongEnough);
    _takers[channel] = nullptr;
    channel = -1;
}

}  // namespace Engine
