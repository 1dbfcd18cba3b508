/*
 * Turns text into Base64 of a four-byte length and a gzip stream, and back. `CompressUTF8` first
 * makes the text valid UTF-8, so the length counts the bytes that are really packed.
 * `DecompressUTF8` tests that length before `Unpack` reserves room for it, and misfits end in
 * `Refuse`, which throws.
 */
#include "framework/util/text/compression_extensions.h"

#include <zlib.h>

#include <cstdint>
#include <cstring>
#include <istream>
#include <iterator>
#include <stdexcept>

#include "engine/text/letters.h"
#include "engine/types/base64.h"

namespace Vantor::CompressionExtensions {
namespace {

// Adding 16 to the window bits makes zlib write and expect the gzip wrapper.
constexpr int GzipFormat = MAX_WBITS + 16;
constexpr std::size_t LengthBytes = 4;
/// No data of this format grows more than that when it is unpacked.
constexpr std::size_t HighestRatio = 1032;

[[noreturn]] void Refuse() { throw std::runtime_error("this is no compressed text"); }

// zlib's input pointer is not const, though it just reads there; where zlib writes, the strings
// are mutable themselves.
Bytef* BytesOf(std::string_view data) { return reinterpret_cast<Bytef*>(const_cast<char*>(data.data())); }

/// What is no UTF-8 becomes replacement characters.
std::string Sound(std::string_view text) {
    std::string sound;
    sound.reserve(text.size());
    for (std::size_t i = 0; i < text.size();) Engine::AppendLetter(sound, Engine::NextLetter(text, i));
    return sound;
}

std::string Pack(std::string_view data) {
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GzipFormat, MAX_MEM_LEVEL, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::runtime_error("the text could not be compressed");
    // Room for the worst case, so that a single `deflate` call can finish the stream.
    std::string packed(deflateBound(&stream, data.size()), '\0');
    stream.next_in = BytesOf(data);
    stream.avail_in = static_cast<uInt>(data.size());
    stream.next_out = BytesOf(packed);
    stream.avail_out = static_cast<uInt>(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}
/// As many bytes as asked for, zeros where there are fewer.
std::string Unpack(std::string_view packed, std::size_t size) {
    std::string data(size, '\0');
    z_stream stream{};
    stream.next_in = BytesOf(packed);
    stream.avail_in = static_cast<uInt>(packed.size());
    stream.next_out = BytesOf(data);
    stream.avail_out = static_cast<uInt>(size);
    int result = inflateInit2(&stream, GzipFormat);
    if (result == Z_OK) result = inflate(&stream, Z_SYNC_FLUSH);
    // With the output full, zlib may stop before it has seen the end of the stream. That counts as
    // success, so a recorded length below the real one yields just that many bytes.
    bool isFull = stream.avail_out == 0 && (result == Z_OK || result == Z_BUF_ERROR);
    inflateEnd(&stream);
    if (result != Z_STREAM_END && !isFull) Refuse();
    return data;
}

}  // namespace

std::string CompressUTF8(std::string_view text) {
    if (text.empty()) return {};
    std::string sound = Sound(text);
    std::string data(LengthBytes, '\0');
    // Lowest byte first: a size of 300 is stored as 44, 1, 0, 0.
    for (std::size_t i = 0; i < LengthBytes; ++i) data[i] = static_cast<char>(sound.size() >> (8 * i));
    return Engine::ToBase64(data + Pack(sound));
}

std::string DecompressUTF8(std::string_view compressedText) {
    if (compressedText.empty()) return {};
    // Text that is no Base64 turns into empty data, which the size check then refuses.
    std::string data = Engine::FromBase64(compressedText).value_or("");
    if (data.size() < LengthBytes) Refuse();
    std::uint32_t length = 0;
    // `BytesOf` makes the bytes unsigned; a negative char would set the higher bits as well.
    for (std::size_t i = 0; i < LengthBytes; ++i) length |= static_cast<std::uint32_t>(BytesOf(data)[i]) << (8 * i);
    std::string_view packed = std::string_view(data).substr(LengthBytes);
    // Limits the allocation by what the packed bytes could hold: 10 of them admit a length of up
    // to 10320.
    if (length > INT32_MAX || length > packed.size() * HighestRatio) Refuse();
    return Sound(Unpack(packed, length));
}

std::istringstream GetUTF8Stream(std::string_view contents) { return std::istringstream(Sound(contents)); }

std::string GetTextFromStream(std::istream& stream) {
    return Engine::DecodeText(std::string(std::istreambuf_iterator(stream), {}));
}

}  // namespace Vantor::CompressionExtensions
