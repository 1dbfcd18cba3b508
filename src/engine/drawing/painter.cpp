/*
 * Paints one quad onto a surface, within a clip. `Paint` picks one of four ways by `quad.How`;
 * apart from shortcuts for plain quads, they build a row of pixels in `_row`, let `Cover` fade it
 * by the mask and the cuts, and lay it over the surface. Stretched and turned quads read a halved
 * texture when they shrink it, and mix four texels for each pixel. `_row`, `_shares` and
 * `_columns` are working memory reused from call to call, so one `Painter` can do only one
 * painting at a time.
 */
#include "engine/drawing/painter.h"

#include <cmath>
#include <cstring>

#include "engine/drawing/texture.h"

namespace Engine {
namespace {

/// How often to halve a texture before it is read at this many of its pixels to one on the screen.
int Halvings(double texelsPerPixel) { return texelsPerPixel < 2 ? 0 : std::min(15, std::ilogb(texelsPerPixel)); }

// Rounds outwards, so the halved part still holds every texel of the whole one: 5 to 11, halved
// twice, becomes 1 to 3.
PixelRect Smaller(PixelRect part, int halvings) {
    int up = (1 << halvings) - 1;
    PixelRect small{part.Left >> halvings, part.Top >> halvings, (part.Right + up) >> halvings,
                    (part.Bottom + up) >> halvings};
    return small;
}

/// The two texels that a coordinate lies between, kept in [first, last).
struct Between {
    int Low, High;
    // The share of `High` in 256ths, from 0 to 255.
    std::uint32_t Weight;

    // Texel middles lie at halves, hence the 0.5: 3.75 becomes 3.25, which gives `Low` 3, `High` 4
    // and `Weight` 64. At the last texel `High` equals `Low`, so nothing outside the part is read.
    Between(double at, int first, int last) {
        at = at - 0.5 > first ? std::min(at - 0.5, double(last - 1)) : first;
        Low = int(at);
        High = std::min(Low + 1, last - 1);
        Weight = std::uint32_t((at - Low) * 256);
    }
};

std::uint8_t Share(float distance) {
    return distance <= -0.5f ? 0 : distance >= 0.5f ? 255 : std::uint8_t((distance + 0.5f) * 255);
}

/// How much of a pixel lies between two edges, from the distances of its middle to both.
float Inside(float one, float other) {
    // Also right for strips narrower than a pixel: with the middle 0.1 and 0.2 from the edges it
    // gives 0.6 + 0.7 - 1 = 0.3, the width of the strip.
    return std::max(0.0f, std::min(one + 0.5f, 1.0f) + std::min(other + 0.5f, 1.0f) - 1);
}

}  // namespace

// Nothing further down clips to the surface, so `clip` must lie inside it, and the painted area
// inside the mask if there is one. `texture` may be null only for `Solid`.
void Painter::Paint(const Surface& to, PixelRect clip, const Quad& quad, const Texture* texture, const Coverage* mask) {
    PixelRect area = quad.Bounds & clip;
    if (area.Empty()) return;
    if (_row.size() < std::size_t(area.Width())) _row.resize(area.Width());
    switch (quad.How) {
        case Quad::Solid:
            return PaintSolid(to, area, quad, mask);
        case Quad::Copy:
            return PaintCopy(to, area, quad, *texture, mask);
        case Quad::Stretch:
            return PaintStretched(to, area, quad, *texture, mask);
        case Quad::Turn:
            return PaintTurned(to, area, quad, *texture, mask);
    }
}

void Painter::Cover(Pixel* row, int x, int y, int count, const Quad& quad, const Coverage* mask) {
    if (mask) Fade(row, mask->At(x, y), count);
    if (quad.Cutting == Quad::Whole) return;
    _shares.resize(std::max(_shares.size(), std::size_t(count)));
    for (int i = 0; i < count; ++i) {
        // The signed distance of the pixel's middle from the line of the cut. Distances 2 and -1
        // give -1 for `ByBoth`, which hides the pixel, and 2 for `ByEither`, which shows it in
        // full.
        auto distance = [&](const Cut& cut) { return cut.A * (x + i + 0.5f) + cut.B * (y + 0.5f) + cut.C; };
        float one = distance(quad.Cuts[0]);
        if (quad.Cutting == Quad::ByBoth) one = std::min(one, distance(quad.Cuts[1]));
        if (quad.Cutting == Quad::ByEither) one = std::max(one, distance(quad.Cuts[1]));
        _shares[i] = Share(one);
    }
    Fade(row, _shares.data(), count);
}

void Painter::PaintSolid(const Surface& to, PixelRect area, const Quad& quad, const Coverage* mask) {
    const int width = area.Width();
    const bool plain = !mask && quad.Cutting == Quad::Whole;
    // Alpha is the highest byte, so this holds just for fully opaque colours, which can overwrite
    // what is there without mixing.
    if (plain && quad.Change.Times >= 0xff000000) {
        for (int y = area.Top; y < area.Bottom; ++y) std::fill_n(to.At(area.Left, y), width, quad.Change.Times);
        return;
    }
    std::fill_n(_row.data(), width, quad.Change.Times);
    for (int y = area.Top; y < area.Bottom; ++y) {
        if (!plain) {
            // `Cover` fades the row in place, so it has to be filled afresh each time; a plain row
            // stays as it was filled above.
            std::fill_n(_row.data(), width, quad.Change.Times);
            Cover(_row.data(), area.Left, y, width, quad, mask);
        }
        Over(to.At(area.Left, y), _row.data(), width);
    }
}

void Painter::PaintCopy(const Surface& to, PixelRect area, const Quad& quad, const Texture& texture,
                        const Coverage* mask) {
    // A texel's place is the pixel's plus this offset, in whole texels.
    const int left = int(quad.U), top = int(quad.V);
    const Span* spans = texture.Spans() + area.Top + top;
    if (!mask && quad.Cutting == Quad::Whole && quad.Change.None())
        return Over(to.At(area.Left, area.Top), to.Area.Width(),
                    {texture.Row(area.Top + top) + area.Left + left, texture.Width(), spans, area.Left + left,
                     area.Right + left, area.Height()});
    for (int y = area.Top; y < area.Bottom; ++y, ++spans) {
        // Spans count in columns of the texture: with `left` 10, a span from 12 to 20 covers the
        // pixels 2 to 10. What lies outside it is skipped.
        const int first = std::max(area.Left, spans->First - left), last = std::min(area.Right, spans->Last - left);
        if (first >= last) continue;
        // Needed even where no colour changes: it brings the texels into `_row`, where `Cover` can
        // fade them without touching the texture.
        Change(_row.data(), texture.Row(y + top) + left + first, last - first, quad.Change);
        Cover(_row.data(), first, y, last - first, quad, mask);
        Over(to.At(first, y), _row.data(), last - first);
    }
}

void Painter::PaintStretched(const Surface& to, PixelRect area, const Quad& quad, const Texture& whole,
                             const Coverage* mask) {
    // The axis that shrinks less decides, so that it does not blur. At 5 texels to a pixel the
    // texture is halved twice, and 1.25 of its texels are left to one pixel.
    const int halvings = Halvings(std::min(std::abs(quad.Ux), std::abs(quad.Vy))), width = area.Width();
    const double scale = 1.0 / (1 << halvings);
    const Texture& texture = whole.Smaller(halvings);
    const PixelRect part = Smaller(quad.Part, halvings);

    // The columns are the same for all rows, so they are worked out once.
    _columns.clear();
    for (int x = area.Left; x < area.Right; ++x) {
        Between at((quad.U + quad.Ux * (x + 0.5)) * scale, part.Left, part.Right);
        _columns.push_back({at.Low, at.High, at.Weight});
    }
    for (int y = area.Top; y < area.Bottom; ++y) {
        Between at((quad.V + quad.Vy * (y + 0.5)) * scale, part.Top, part.Bottom);
        const Pixel *upper = texture.Row(at.Low), *lower = texture.Row(at.High);
        for (int i = 0; i < width; ++i) {
            const Column column = _columns[i];
            Pixel above = Mix(upper[column.Left], upper[column.Right], column.Weight);
            Pixel below = Mix(lower[column.Left], lower[column.Right], column.Weight);
            _row[i] = Mix(above, below, at.Weight);
        }
        if (!quad.Change.None()) Change(_row.data(), _row.data(), width, quad.Change);
        Cover(_row.data(), area.Left, y, width, quad, mask);
        Over(to.At(area.Left, y), _row.data(), width);
    }
}

void Painter::PaintTurned(const Surface& to, PixelRect area, const Quad& quad, const Texture& whole,
                          const Coverage* mask) {
    // Texels that one pixel on the screen spans, across and along the texture.
    const double acrossU = std::hypot(quad.Ux, quad.Uy), acrossV = std::hypot(quad.Vx, quad.Vy);
    const int halvings = Halvings(std::min(acrossU, acrossV));
    const double scale = 1.0 / (1 << halvings);
    const Texture& texture = whole.Smaller(halvings);
    const PixelRect part = Smaller(quad.Part, halvings);

    _shares.resize(std::max(_shares.size(), std::size_t(area.Width())));
    // Soft sides reach half a pixel beyond the part, where they fade out; hard ones end at it.
    auto reach = [&](Quad::Side side) { return quad.HardSides & side ? 0 : 0.5; };
    // How much nearer to or farther from a side one step to the right brings a pixel, in pixels.
    const float towardsU = float(quad.Ux / acrossU), towardsV = float(quad.Vx / acrossV);
    for (int y = area.Top; y < area.Bottom; ++y) {
        // Where the row meets the quad, with half a pixel more for each soft edge.
        double u = quad.U + quad.Ux * (area.Left + 0.5) + quad.Uy * (y + 0.5);
        double v = quad.V + quad.Vx * (area.Left + 0.5) + quad.Vy * (y + 0.5);
        double first = 0, last = area.Width();
        // Narrows `first` and `last` to the steps at which the coordinate lies between `low` and
        // `high`. From 2 with a step of -0.5, between 0 and 10, the bounds come out as 4 and -16;
        // sorting them leaves steps 0 to 4.
        auto keep = [&](double start, double step, double low, double high) {
            // Along this row the coordinate stands still, so either all of the row stays or none
            // of it, and dividing by the step would be useless.
            if (std::abs(step) < 1e-12) {
                if (start < low || start >= high) last = first;
                return;
            }
            double a = (low - start) / step, b = (high - start) / step;
            first = std::max(first, std::min(a, b));
            last = std::min(last, std::max(a, b));
        };
        keep(u, quad.Ux, quad.Part.Left - acrossU * reach(Quad::Left), quad.Part.Right + acrossU * reach(Quad::Right));
        keep(v, quad.Vx, quad.Part.Top - acrossV * reach(Quad::Top), quad.Part.Bottom + acrossV * reach(Quad::Bottom));
        if (!(first < last)) continue;
        // Only whole steps count: from 2.3 to 6.1 these are 3, 4, 5 and 6.
        const int left = int(std::ceil(first)), count = int(std::ceil(last)) - left;
        if (count <= 0) continue;

        u += quad.Ux * left;
        v += quad.Vx * left;
        auto distance = [&](Quad::Side side, double texels, double across) {
            // So far away that a hard side never lowers the share.
            return quad.HardSides & side ? 1e9f : float(texels / across);
        };
        const float fromLeft = distance(Quad::Left, u - quad.Part.Left, acrossU);
        const float fromRight = distance(Quad::Right, quad.Part.Right - u, acrossU);
        const float fromTop = distance(Quad::Top, v - quad.Part.Top, acrossV);
        const float fromBottom = distance(Quad::Bottom, quad.Part.Bottom - v, acrossV);
        for (int i = 0; i < count; ++i) {
            // In the soft rim the coordinate lies outside the part, and `Between` holds it at the
            // outermost texel.
            Between column((u + quad.Ux * i) * scale, part.Left, part.Right);
            Between row((v + quad.Vx * i) * scale, part.Top, part.Bottom);
            const Pixel *upper = texture.Row(row.Low), *lower = texture.Row(row.High);
            _row[i] = Mix(Mix(upper[column.Low], upper[column.High], column.Weight),
                          Mix(lower[column.Low], lower[column.High], column.Weight), row.Weight);
            _shares[i] = std::uint8_t(255 * Inside(fromLeft + towardsU * i, fromRight - towardsU * i) *
                                      Inside(fromTop + towardsV * i, fromBottom - towardsV * i));
        }
        // Has to come before `Cover`, which overwrites `_shares` with those of the cuts.
        Fade(_row.data(), _shares.data(), count);
        if (!quad.Change.None()) Change(_row.data(), _row.data(), count, quad.Change);
        Cover(_row.data(), area.Left + left, y, count, quad, mask);
        Over(to.At(area.Left + left, y), _row.data(), count);
    }
}

}  // namespace Engine
