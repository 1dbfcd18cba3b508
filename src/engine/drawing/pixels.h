#pragma once

#include <algorithm>
#include <cstdint>

namespace Engine {

/// 0xAARRGGBB, the colour multiplied by the alpha.
using Pixel = std::uint32_t;

/// Whole pixels from the upper left; right and bottom are the first ones outside.
struct PixelRect {
    int Left = 0, Top = 0, Right = 0, Bottom = 0;

    int Width() const { return Right - Left; }
    int Height() const { return Bottom - Top; }
    bool Empty() const { return Left >= Right || Top >= Bottom; }
    bool Covers(PixelRect r) const { return Left <= r.Left && Top <= r.Top && Right >= r.Right && Bottom >= r.Bottom; }
    friend PixelRect operator&(PixelRect a, PixelRect b) {
        return {std::max(a.Left, b.Left), std::max(a.Top, b.Top), std::min(a.Right, b.Right),
                std::min(a.Bottom, b.Bottom)};
    }
};

/// A pixel becomes itself times `Times` plus its alpha times `Plus`, channel by channel.
struct ColorChange {
    Pixel Times = 0xffffffff, Plus = 0;

    bool None() const { return Times == 0xffffffff && Plus == 0; }
};

/// Lays `from` over what is in `to`.
void Over(Pixel* to, const Pixel* from, int count);
/// The same, faster: from `firstOpaque` up to `lastOpaque` nothing is seen of what is behind.
void Over(Pixel* to, const Pixel* from, int count, int firstOpaque, int lastOpaque);
/// `to` may be `from`.
void Change(Pixel* to, const Pixel* from, int count, ColorChange change);
/// Leaves of each pixel that share out of 255.
void Fade(Pixel* pixels, const std::uint8_t* shares, int count);

/// A weight of 0 gives a, one of 256 b.
inline Pixel Mix(Pixel a, Pixel b, std::uint32_t weight) {
    constexpr Pixel Odd = 0x00ff00ff;
    Pixel low = ((a & Odd) * (256 - weight) + (b & Odd) * weight) >> 8 & Odd;
    Pixel high = ((a >> 8 & Odd) * (256 - weight) + (b >> 8 & Odd) * weight) & ~Odd;
    return low | high;
}

}  // namespace Engine
