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
    /// The least that holds both.
    friend PixelRect operator|(PixelRect a, PixelRect b) {
        if (a.Empty() || b.Empty()) return a.Empty() ? b : a;
        return {std::min(a.Left, b.Left), std::min(a.Top, b.Top), std::max(a.Right, b.Right),
                std::max(a.Bottom, b.Bottom)};
    }
    friend bool operator==(PixelRect, PixelRect) = default;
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

/// Where a row has something to draw: from `First` to `Last`, and of that `OpaqueFirst` to `OpaqueLast` hides what is
/// behind.
struct Span {
    int First, OpaqueFirst, OpaqueLast, Last;
};
/// The opaque part may be a few pixels shorter than it could be, but not where it is the whole row.
Span SpanOf(const Pixel* row, int count);
/// Some columns of a picture's rows.
struct Rows {
    const Pixel* Start;
    /// From one row to the next.
    int Step;
    /// One for each row, counted in the picture's own columns.
    const Span* Spans;
    int FirstColumn, LastColumn, Count;
};
/// Lays all these over rows that lie `step` pixels apart: much faster than row by row.
void Over(Pixel* to, int step, const Rows& from);
/// The same as `Change` and then `Over`, in one pass.
void Over(Pixel* to, const Pixel* from, int count, ColorChange change);
/// `to` may be `from`.
void Change(Pixel* to, const Pixel* from, int count, ColorChange change);
/// Leaves of each pixel that share out of 255.
void Fade(Pixel* pixels, const std::uint8_t* shares, int count);
/// Leaves of each pixel that share out of 255, and takes the rest from `behind`.
void FadeInto(Pixel* pixels, const Pixel* behind, int count, std::uint32_t share);
/// For pixels from elsewhere. A colour beyond its alpha would overflow where it is laid over white.
void KeepColorsWithinAlpha(Pixel* pixels, int count);

/// A weight of 0 gives a, one of 256 b.
inline Pixel Mix(Pixel a, Pixel b, std::uint32_t weight) {
    constexpr Pixel Odd = 0x00ff00ff;
    Pixel low = ((a & Odd) * (256 - weight) + (b & Odd) * weight) >> 8 & Odd;
    Pixel high = ((a >> 8 & Odd) * (256 - weight) + (b >> 8 & Odd) * weight) & ~Odd;
    return low | high;
}

inline Pixel Average(Pixel a, Pixel b, Pixel c, Pixel d) {
    constexpr Pixel Odd = 0x00ff00ff;
    Pixel low = (a & Odd) + (b & Odd) + (c & Odd) + (d & Odd);
    Pixel high = (a >> 8 & Odd) + (b >> 8 & Odd) + (c >> 8 & Odd) + (d >> 8 & Odd);
    return (low >> 2 & Odd) | (high >> 2 & Odd) << 8;
}

}  // namespace Engine
