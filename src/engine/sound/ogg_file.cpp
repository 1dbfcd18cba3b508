/*
 * Unpacks an Ogg Vorbis file in memory: vorbisfile pulls its bytes through TakeFrom, the samples
 * gather behind an empty head, and that is filled in last, when their size is known.
 */
#include "engine/sound/ogg_file.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <bit>
#include <cstdint>
#include <cstring>

namespace Engine {
namespace {

// The head is copied as raw bytes and WAV numbers are little-endian, so memory must hold them in
// the same order.
static_assert(std::endian::native == std::endian::little);

/// The mark of the file, its size, the mark of the format, that with its own size, and the size of the samples.
struct WavHead {
    char Riff[4] = {'R', 'I', 'F', 'F'};
    std::uint32_t FileSize;
    char Wave[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
    std::uint32_t FormatSize = 16;
    std::uint16_t IsPlain = 1, Channels;
    std::uint32_t Rate, BytesPerSecond;
    std::uint16_t BytesPerSample, Bits = 16;
    char Data[4] = {'d', 'a', 't', 'a'};
    std::uint32_t DataSize;
};
static_assert(sizeof(WavHead) == 44);

std::size_t TakeFrom(void* into, std::size_t size, std::size_t count, void* left) {
    auto& file = *static_cast<std::string_view*>(left);
    const std::size_t taken = std::min(size * count, file.size());
    std::memcpy(into, file.data(), taken);
    // The view is itself the read position: each call shortens it, and an empty one yields 0, the
    // end of the file.
    file.remove_prefix(taken);
    return taken / size;
}

}  // namespace

std::string WavOfOgg(std::string_view file) {
    OggVorbis_File ogg;
    if (ov_open_callbacks(&file, &ogg, nullptr, 0, {TakeFrom, nullptr, nullptr, nullptr}) != 0) return {};
    const vorbis_info format = *ov_info(&ogg, -1);
    std::string wav(sizeof(WavHead), 0);
    char samples[16384];
    int part = 0;
    long read = 0;
    // A further part may have another rate.
    while (part == 0 && (read = ov_read(&ogg, samples, sizeof samples, 0, 2, 1, &part)) > 0) wav.append(samples, read);
    ov_clear(&ogg);
    // A second part ends the loop with read above 0, damage with read below 0; only a true end
    // gives 0.
    if (read != 0) return {};

    const auto size = static_cast<std::uint32_t>(wav.size() - sizeof(WavHead));
    const auto channels = static_cast<std::uint16_t>(format.channels), bytes = static_cast<std::uint16_t>(2 * channels);
    const auto rate = static_cast<std::uint32_t>(format.rate);
    // FileSize leaves out the first 8 of the 44 bytes: for 1000 bytes of samples it is 1036.
    const WavHead head{.FileSize = size + 36,
                       .Channels = channels,
                       .Rate = rate,
                       .BytesPerSecond = rate * bytes,
                       .BytesPerSample = bytes,
                       .DataSize = size};
    std::memcpy(wav.data(), &head, sizeof head);
    return wav;
}

}  // namespace Engine
