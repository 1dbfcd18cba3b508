#include "engine/sound/sound_clip.h"

#include <SDL_mixer.h>

#include <stdexcept>
#include <utility>

#include "engine/core/runtime.h"
#include "engine/sound/sound_device.h"

namespace Engine {

SoundClip::SoundClip(std::string_view content) {
    bool isAudible = RunState<SoundDevice>().IsAudible();
    _chunk = Mix_LoadWAV_RW(SDL_RWFromConstMem(content.data(), static_cast<int>(content.size())), 1);
    if (!_chunk) throw std::runtime_error(Mix_GetError());
    _seconds = static_cast<float>(_chunk->alen) / (SoundDevice::Rate * SoundDevice::BytesPerSample);
    if (!isAudible) Mix_FreeChunk(std::exchange(_chunk, nullptr));
}

SoundClip::~SoundClip() { Mix_FreeChunk(_chunk); }

}  // namespace Engine
