/*
 * Decodes PNG and JPEG bytes into a texture and writes a texture out as a PNG file. `Read` picks
 * the decoder by the first bytes of the content, and both decoders hold the size in the header
 * against the same limits before they make a texture. Failures travel as a text in `problem`: the
 * PNG path then returns null, while the JPEG path may return a partly filled picture along with
 * it. The revision and the row spans are derived from the pixels on demand, kept, and dropped by
 * `Changed`.
 */
#include "engine/drawing/texture.h"

#include <cairo.h>
#include <jpeglib.h>

#include <algorithm>
#include <csetjmp>
#include <cstdio>
#include <cstring>

#include "engine/core/object_table.h"

namespace Engine {
namespace {

/// Twice a screen of 4K. A small file can hold far more, and would halt the game for seconds: it is refused before
/// anything is reserved for it.
constexpr std::int64_t MaxPixels = 4096 * 4096;

// The sides are compared first, so the product stays small enough for 64 bits even when a PNG
// header claims four billion each way. 8192 by 2048 is just at the limit and passes; 8192 by 2049
// is refused.
bool Fits(std::int64_t width, std::int64_t height, std::string& problem) {
    if (width > 0 && height > 0 && width <= Texture::MaxSide && height <= Texture::MaxSide &&
        width * height <= MaxPixels)
        return true;
    problem = "its size of " + std::to_string(width) + " by " + std::to_string(height) + " cannot be held";
    return false;
}

bool IsPng(std::string_view content) { return content.substr(0, 8) == "\x89PNG\r\n\x1a\n"; }
bool IsJpeg(std::string_view content) { return content.substr(0, 3) == "\xff\xd8\xff"; }

std::int64_t BigEndian(std::string_view bytes) {
    std::int64_t value = 0;
    // Without the cast a byte from 0x80 up could count as negative and fill all higher bits with
    // ones. The bytes 0, 0, 1, 2 give 258.
    for (char byte : bytes) value = value << 8 | static_cast<unsigned char>(byte);
    return value;
}

std::shared_ptr<Texture> ReadPng(std::string_view content, std::string& problem) {
    // The first chunk is the header, with the size right after the chunk's length and name.
    if (content.size() < 24) {
        problem = "it is cut off";
        return nullptr;
    }
    // Eight bytes of signature, four of length and four of name put the width at 16 and the height
    // at 20. The length check above keeps both cuts within the content.
    if (!Fits(BigEndian(content.substr(16, 4)), BigEndian(content.substr(20, 4)), problem)) return nullptr;

    // Cairo asks for the file piece by piece. Each call takes its bytes off the front of the view
    // behind `rest`, so that view must live until the surface has been read.
    auto take = [](void* rest, unsigned char* data, unsigned length) {
        auto& bytes = *static_cast<std::string_view*>(rest);
        if (bytes.size() < length) return CAIRO_STATUS_READ_ERROR;
        std::memcpy(data, bytes.data(), length);
        bytes.remove_prefix(length);
        return CAIRO_STATUS_SUCCESS;
    };
    std::string_view rest = content;
    std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> surface(
        cairo_image_surface_create_from_png_stream(take, &rest), cairo_surface_destroy);
    // On failure cairo returns a surface in an error state, not null. The status therefore comes
    // before any use of the pixels, and the surface is released on both ways out.
    if (cairo_status_t status = cairo_surface_status(surface.get())) {
        problem = status == CAIRO_STATUS_READ_ERROR ? "it is cut off" : cairo_status_to_string(status);
        return nullptr;
    }
    int width = cairo_image_surface_get_width(surface.get()), height = cairo_image_surface_get_height(surface.get());
    bool opaque = cairo_image_surface_get_format(surface.get()) == CAIRO_FORMAT_RGB24;
    auto texture = std::make_shared<Texture>(width, height);
    const unsigned char* row = cairo_image_surface_get_data(surface.get());
    std::uint32_t* to = texture->Pixels();
    // Cairo may pad its rows, so the source moves on by the stride and the target by the width.
    for (int y = 0; y < height; ++y, row += cairo_image_surface_get_stride(surface.get()), to += width) {
        std::memcpy(to, row, width * sizeof *to);
        // In this format the top byte of a pixel is undefined, but a texture needs full alpha
        // there.
        if (opaque) std::for_each(to, to + width, [](std::uint32_t& pixel) { pixel |= 0xff000000; });
    }
    return texture;
}

struct JpegError : jpeg_error_mgr {
    std::jmp_buf Failed;
    char Text[JMSG_LENGTH_MAX];
};

/// No object with a destructor may live here: the library leaves by a long jump.
void ReadJpegRows(jpeg_decompress_struct& jpeg, JpegError& error, Texture*& texture, std::string& problem) {
    // An error in any library call below comes back here with a value other than 0. What `texture`
    // points to by then survives, since the pointer itself belongs to the caller.
    if (setjmp(error.Failed)) return;
    jpeg_read_header(&jpeg, TRUE);
    if (!Fits(jpeg.image_width, jpeg.image_height, problem)) return;
    texture = new Texture(static_cast<int>(jpeg.image_width), static_cast<int>(jpeg.image_height));
    // Rows that a damaged file never delivers stay an opaque grey.
    std::fill_n(texture->Pixels(), std::size_t(jpeg.image_width) * jpeg.image_height, 0xff808080);
    // Reading the header sets a default here, so this must come after it and before decompression
    // starts. The library fills the alpha byte with 255.
    jpeg.out_color_space = JCS_EXT_BGRA;
    jpeg_start_decompress(&jpeg);
    while (jpeg.output_scanline < jpeg.output_height) {
        auto row = reinterpret_cast<JSAMPROW>(texture->Pixels() + std::size_t(jpeg.output_scanline) * texture->Width());
        jpeg_read_scanlines(&jpeg, &row, 1);
    }
}

std::shared_ptr<Texture> ReadJpeg(std::string_view content, std::string& problem) {
    jpeg_decompress_struct jpeg{};
    JpegError error{};
    // This fills in the whole table of handlers, so the two of our own must follow it. It must
    // also come before the decompressor is created, which reports through the same table.
    jpeg.err = jpeg_std_error(&error);
    error.error_exit = [](j_common_ptr info) {
        auto& error = *static_cast<JpegError*>(info->err);
        error.format_message(info, error.Text);
        // The library does not expect this handler to return.
        std::longjmp(error.Failed, 1);
    };
    // A warning stands for damage that the library could read past; the first one tells most.
    error.emit_message = [](j_common_ptr info, int level) {
        auto& error = *static_cast<JpegError*>(info->err);
        if (level < 0 && error.num_warnings++ == 0) error.format_message(info, error.Text);
    };
    jpeg_create_decompress(&jpeg);
    jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char*>(content.data()), content.size());
    Texture* texture = nullptr;
    ReadJpegRows(jpeg, error, texture, problem);
    jpeg_destroy_decompress(&jpeg);
    // A refusal by `Fits` keeps its own words. Otherwise the library's message is taken, which is
    // empty after a reading without errors or warnings.
    if (problem.empty()) problem = error.Text;
    // Takes over the texture made with `new`; it is null when reading failed before that point.
    return std::shared_ptr<Texture>(texture);
}

}  // namespace

Texture::Texture(int width, int height)
    : _width(std::clamp(width, 1, MaxSide)),
      _height(std::clamp(height, 1, MaxSide)),
      _pixels(static_cast<std::size_t>(_width) * _height) {}

std::shared_ptr<Texture> Texture::Read(std::string_view content, std::string& problem) {
    problem.clear();
    if (IsPng(content)) return ReadPng(content, problem);
    if (IsJpeg(content)) return ReadJpeg(content, problem);
    problem = content.empty() ? "it is empty" : "it is neither a PNG nor a JPEG picture";
    return nullptr;
}

std::shared_ptr<Texture> Texture::Placeholder() {
    constexpr int Side = 64, Frame = 3;
    auto texture = std::make_shared<Texture>(Side, Side);
    std::uint32_t* pixel = texture->Pixels();
    for (int y = 0; y < Side; ++y)
        for (int x = 0; x < Side; ++x) {
            // The distance to the nearest edge, so 0, 1 and 2 belong to the frame.
            bool frame = std::min({x, y, Side - 1 - x, Side - 1 - y}) < Frame;
            // The two diagonals: x 10, y 12 lies 2 off the first, and x 60, y 5 adds up to 65, 2
            // off the second's 63.
            bool cross = std::abs(x - y) < Frame || std::abs(x + y - (Side - 1)) < Frame;
            *pixel++ = frame || cross ? 0xff8a8f98 : 0xffd4d7dc;
        }
    return texture;
}

bool Texture::SavePng(const std::string& path) const {
    auto data = reinterpret_cast<unsigned char*>(const_cast<std::uint32_t*>(_pixels.data()));
    // The surface borrows the pixels and copies nothing. An opaque texture is written without an
    // alpha channel.
    cairo_surface_t* surface = cairo_image_surface_create_for_data(
        data, Opaque() ? CAIRO_FORMAT_RGB24 : CAIRO_FORMAT_ARGB32, _width, _height, _width * 4);
    cairo_status_t status = cairo_surface_write_to_png(surface, path.c_str());
    cairo_surface_destroy(surface);
    return status == CAIRO_STATUS_SUCCESS;
}

void Texture::Changed() {
    PictureChanged();
    // 0 and an empty list both mean "not known"; the next request works them out again.
    _revision = 0;
    _spans.clear();
}

std::uint64_t Texture::Revision() const {
    if (_revision == 0) _revision = ++Running::Now->Revisions;
    return _revision;
}

const Span* Texture::Spans() const {
    // A texture has at least one row, so a filled list is never empty. The pointer holds until
    // `Changed` clears the list.
    if (!_spans.empty()) return _spans.data();
    _spans.reserve(_height);
    _opaque = true;
    for (int y = 0; y < _height; ++y) {
        const Span span = SpanOf(Row(y), _width);
        _opaque = _opaque && span.OpaqueLast - span.OpaqueFirst == _width;
        _spans.push_back(span);
    }
    return _spans.data();
}

bool Texture::Opaque() const {
    // `_opaque` means nothing until the spans have been worked out.
    Spans();
    return _opaque;
}

}  // namespace Engine
