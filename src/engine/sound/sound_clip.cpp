/*
 * Turns the bytes of a sound file into a mixer chunk, or for a silent run into a length alone. The
 * constructor reads that length from the Ogg pages if it can, else it hands the bytes to the
 * SoundDevice as a task. IsReady collects the result once, and has to be asked again until it
 * returns true.
 */
#include "engine/sound/sound_clip.h"

#include <SDL_mixer.h>

#include <chrono>
#include <cstdint>
#include <exception>
#include <utility>

#include "engine/core/application.h"
#include "engine/sound/sound_device.h"

namespace Engine {
namespace {

template <class Number>
Number NumberAt(std::string_view bytes, std::size_t place) {
    Number number = 0;
    // The lowest byte comes first, so the loop starts at the last: the bytes 44 AC 00 00 give
    // 0xAC44, which is 44100.
    for (std::size_t i = sizeof number; i-- > 0;) number = number << 8 | static_cast<unsigned char>(bytes[place + i]);
    return number;
}

/// The first page of an Ogg Vorbis file tells its rate, the last one its samples. 0 for any other file, and for one
/// that is cut off.
float OggSeconds(std::string_view file) {
    constexpr std::size_t Flags = 5, Samples = 6, Codec = 28, Rate = 40, PageHead = 27;
    constexpr char EndsTheStream = 4;
    if (file.size() < Rate + 4 || !file.starts_with("OggS") || file.substr(Codec, 7) != "\1vorbis") return 0;
    const std::string_view last = file.substr(file.rfind("OggS"));
    const auto rate = NumberAt<std::uint32_t>(file, Rate);
    if (last.size() < PageHead || !(last[Flags] & EndsTheStream) || rate == 0) return 0;
    return static_cast<float>(NumberAt<std::uint64_t>(last, Samples)) / rate;
}

}  // namespace

SoundClip::SoundClip(std::string content, std::string file) : _file(std::move(file)) {
    if (!RunState<SoundDevice>().IsAudible()) _seconds = OggSeconds(content);
    if (_seconds > 0) return;
    auto policy = Application::Current().Settings().SteppedByHand ? std::launch::deferred : std::launch::async;
    _unpacking = std::async(policy, RunState<SoundDevice>().Unpacker(std::move(content)));
    // A deferred task runs only when it is waited for; without this IsReady would never see it
    // finished.
    if (policy == std::launch::deferred) _unpacking.wait();
    IsReady();
}

SoundClip::~SoundClip() {
    try {
        // Waits for a task still at work, since its chunk would otherwise belong to nobody.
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
    // 176400 bytes / (44100 * 4) is 1 second.
    _seconds = static_cast<float>(_chunk->alen) / (SoundDevice::Rate * SoundDevice::BytesPerSample);
    // Voice takes a missing chunk as the sign to go by the clock.
    if (!RunState<SoundDevice>().IsAudible()) Mix_FreeChunk(std::exchange(_chunk, nullptr));
    return true;
}

}  // namespace Engine
