#include "engine/sound/sound_clip.h"

#include <SDL_mixer.h>

#include <chrono>
#include <exception>
#include <utility>

#include "engine/core/application.h"
#include "engine/sound/sound_device.h"

namespace Engine {

SoundClip::SoundClip(std::string content, std::string file) : _file(std::move(file)) {
    auto policy = Application::Current().Settings().SteppedByHand ? std::launch::deferred : std::launch::async;
    _unpacking = std::async(policy, RunState<SoundDevice>().Unpacker(std::move(content)));
    if (policy == std::launch::deferred) _unpacking.wait();
    IsReady();
}

SoundClip::~SoundClip() {
    try {
        if (_unpacking.valid()) _chunk = _unpacking.get();
    } catch (const std::exception&) {
        // Nobody wants to know any more.
    }
    Mix_FreeChunk(_chunk);
}

bool SoundClip::IsReady() {
    if (!_unpacking.valid()) return true;
    if (_unpacking.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return false;
    try {
        _chunk = _unpacking.get();
    } catch (const std::exception& error) {
        LogError(_file + ": " + error.what());
        return true;
    }
    _seconds = static_cast<float>(_chunk->alen) / (SoundDevice::Rate * SoundDevice::BytesPerSample);
    if (!RunState<SoundDevice>().IsAudible()) Mix_FreeChunk(std::exchange(_chunk, nullptr));
    return true;
}

}  // namespace Engine
