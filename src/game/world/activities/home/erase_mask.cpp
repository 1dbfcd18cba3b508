#include "game/world/activities/home/erase_mask.h"

#include <algorithm>
#include <cmath>

#include "engine/drawing/texture.h"

namespace {

constexpr Engine::Pixel WhiteOf(std::uint32_t opacity) { return opacity * 0x01010101u; }

/// The first of `count` pixels whose middle lies at or behind that share of them all.
int FirstPixelFrom(float share, int count) {
    return int(std::clamp(std::ceil(share * count - 0.5f), 0.f, float(count)));
}

std::uint32_t OpacityAt(const Engine::Texture& texture, Engine::Vector2 point) {
    const auto pixel = [](float share, int count) { return int(std::clamp(share * count, 0.f, count - 1.f)); };
    return texture.Row(pixel(1 - point.Y, texture.Height()))[pixel(point.X, texture.Width())] >> 24;
}

}  // namespace

EraseMask::EraseMask(int width, int height) : _texture(std::make_shared<Engine::Texture>(width, height)) {}

std::shared_ptr<const Engine::Texture> EraseMask::RoundBrush() {
    constexpr int side = 20;
    constexpr float radius = side / 2.f, rim = 3;
    auto brush = std::make_shared<Engine::Texture>(side, side);
    Engine::Pixel* pixel = brush->Pixels();
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) {
            const float inside = radius - std::hypot(x + 0.5f - radius, y + 0.5f - radius);
            *pixel++ = WhiteOf(std::uint32_t(255 * std::clamp(inside / rim, 0.f, 1.f)));
        }
    return brush;
}

void EraseMask::Stamp(Engine::Rect area, const Engine::Texture& brush, Engine::Rect brushPart) {
    const int width = _texture->Width(), height = _texture->Height();
    const int left = FirstPixelFrom(area.X, width), right = FirstPixelFrom(area.Right(), width);
    const std::int64_t before = _erased;
    for (int y = FirstPixelFrom(area.Y, height), top = FirstPixelFrom(area.Top(), height); y < top; ++y) {
        Engine::Pixel* row = _texture->Pixels() + std::size_t(height - 1 - y) * width;
        const float v = brushPart.Y + brushPart.Height * ((y + 0.5f) / height - area.Y) / area.Height;
        for (int x = left; x < right; ++x) {
            const float u = brushPart.X + brushPart.Width * ((x + 0.5f) / width - area.X) / area.Width;
            const std::uint32_t opacity = row[x] >> 24, more = (255 - opacity) * OpacityAt(brush, {u, v}) / 255;
            row[x] = WhiteOf(opacity + more);
            _erased += more;
        }
    }
    if (_erased != before) _texture->Changed();
}

float EraseMask::ErasedShare() const { return float(_erased / (255.0 * _texture->Width() * _texture->Height())); }
