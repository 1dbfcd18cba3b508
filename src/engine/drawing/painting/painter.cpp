/*
 * Blends one quad at a time into a surface, row by row, after clipping its bounds. Solid and
 * copied quads take short cuts where no mask, cut or colour change applies. Otherwise a row goes
 * through a scratch buffer, where its colours are changed, then faded by mask and cuts, and at
 * last blended over the target. Free quads are first read into that same buffer, with slow, exact
 * sampling at the edges and fast sampling between them. The scratch rows belong to the painter and
 * are reused, so one painter cannot serve two threads at once.
 */
#include "engine/drawing/painting/painter.h"

#include <cmath>

#include "engine/drawing/painting/sampling.h"
#include "engine/drawing/texture.h"

namespace Engine {
namespace {

/// The two texels that a coordinate lies between, kept in [first, last).
struct Between {
    int Low, High;
    std::uint32_t Weight;

    // Texel middles lie at halves, hence the shift: 10.75 in [0, 64) becomes 10.25, which is Low
    // 10, High 11 and Weight 64 of 256. Past the last texel both are that texel with weight 0. The
    // comparison is written so that what is no number ends at `first`.
    Between(double at, int first, int last) {
        at = at - 0.5 > first ? std::min(at - 0.5, double(last - 1)) : first;
        Low = int(at);
        High = std::min(Low + 1, last - 1);
        Weight = std::uint32_t((at - Low) * 256);
    }
};

// Distance 0 gives 127, a quarter pixel inside gives 191. The limits come before the cast, which
// would be undefined for values outside a byte.
std::uint8_t Share(float distance) {
    return distance <= -0.5f ? 0 : distance >= 0.5f ? 255 : std::uint8_t((distance + 0.5f) * 255);
}

/// How much of a pixel lies between two edges, from the distances of its middle to both.
float Inside(float one, float other) {
    // With 0.2 and 0.1 this is 0.7 + 0.6 - 1 = 0.3, the true width of a strip thinner than a
    // pixel. An edge given as 1 drops out of the sum.
    return std::max(0.0f, std::min(one + 0.5f, 1.0f) + std::min(other + 0.5f, 1.0f) - 1);
}

/// Some pixels of a row; `End` is the first one after them.
struct PixelRun {
    int First = 0, End = 0;

    int Count() const { return End - First; }
};

/// One direction of a free quad's texture, as the pixels of the screen meet it.
class TextureAxis {
  public:
    // Half a step in both directions is added once here, so that `At` takes whole pixel numbers
    // and still gives the pixel's middle.
    TextureAxis(double origin, double stepX, double stepY, int low, int high, bool isLowHard, bool isHighHard)
        : _origin(origin + (stepX + stepY) / 2),
          _stepX(stepX),
          _stepY(stepY),
          _perPixel(std::hypot(stepX, stepY)),
          _low(low),
          _high(high),
          _isLowHard(isLowHard),
          _isHighHard(isHighHard) {}

    /// Where the middle of that pixel lies.
    double At(int x, int y) const { return _origin + _stepX * x + _stepY * y; }
    Between Texels(int x, int y) const { return {At(x, y), _low, _high}; }

    /// Those of `run` that the quad touches: a soft edge reaches half a pixel further.
    PixelRun Touched(PixelRun run, int y) const {
        // Half a pixel beyond a soft edge is just where `Cover` falls to 0. A hard edge ends
        // exactly at the texel border.
        return Within(run, y, _low - (_isLowHard ? 0 : _perPixel / 2), _high + (_isHighHard ? 0 : _perPixel / 2));
    }
    /// Those that it covers wholly, and that lie at least so many texels from its edges.
    PixelRun Covered(PixelRun run, int y, double texels) const {
        // At least half a pixel from each edge `Cover` would give 1, so these pixels need no
        // fading.
        const double margin = std::max(_perPixel / 2, texels);
        return Within(run, y, _low + margin, _high - margin);
    }
    /// How much of that pixel lies between the edges.
    float Cover(int x, int y) const {
        const double at = At(x, y);
        return Inside(_isLowHard ? 1 : float((at - _low) / _perPixel),
                      _isHighHard ? 1 : float((_high - at) / _perPixel));
    }

  private:
    // Solves low <= start + stepX * x < high for x. With start 0.5, step 0.5, low 2 and high 4 the
    // bounds are 3 and 7, so pixels 3 to 6 remain. The result may be empty with equal ends other
    // than 0.
    PixelRun Within(PixelRun run, int y, double low, double high) const {
        const double start = At(0, y);
        if (!(low < high)) return {};
        // The coordinate hardly changes along this row, so it is all or nothing, and the division
        // below is avoided.
        if (std::abs(_stepX) < 1e-12) return start >= low && start < high ? run : PixelRun();
        const double one = (low - start) / _stepX, other = (high - start) / _stepX;
        // A negative step swaps the two bounds. Limiting them to the run before the casts keeps
        // huge quotients out of int.
        const double first = std::max<double>(run.First, std::min(one, other));
        const double end = std::min<double>(run.End, std::max(one, other));
        return first < end ? PixelRun{int(std::ceil(first)), int(std::ceil(end))} : PixelRun();
    }

    double _origin, _stepX, _stepY, _perPixel;
    int _low, _high;
    bool _isLowHard, _isHighHard;
};

/// Reads the rows of a free quad: its edges carefully and pixel by pixel, all between them fast.
class FreeQuadReader {
  public:
    // The hard sides are those of the texture's part, not of the screen. Quad and texture are only
    // referred to and must outlive the reader.
    FreeQuadReader(const Quad& quad, const Texture* texture)
        : _quad(quad),
          _texture(texture),
          _u(quad.U, quad.Ux, quad.Uy, quad.Part.Left, quad.Part.Right, quad.HardSides & Quad::Left,
             quad.HardSides & Quad::Right),
          _v(quad.V, quad.Vx, quad.Vy, quad.Part.Top, quad.Part.Bottom, quad.HardSides & Quad::Top,
             quad.HardSides & Quad::Bottom) {}

    PixelRun Touched(PixelRun run, int y) const { return _v.Touched(_u.Touched(run, y), y); }

    void Read(Pixel* to, PixelRun run, int y) const {
        // Half a texel, so that there are four around each place, and what `SampleInside` wants to spare.
        const double margin = _texture ? 0.6 : 0;
        const PixelRun inner = _v.Covered(_u.Covered(run, y, margin), y, margin);
        // An empty inner run may be {0, 0}; splitting around it would write before the start of
        // the row.
        if (inner.Count() <= 0) return ReadEdge(to, run, y);
        // For a run of 10 to 50 with 12 to 47 inside, the three parts start at offsets 0, 2 and 37
        // of the row.
        ReadEdge(to, {run.First, inner.First}, y);
        ReadInner(to + (inner.First - run.First), inner, y);
        ReadEdge(to + (inner.End - run.First), {inner.End, run.End}, y);
    }

  private:
    // Plain colour is read as white and gets its colour from the quad's change in `PaintRow`.
    static constexpr Pixel White = 0xffffffff;

    // Nothing is clamped here: the margin in `Read` keeps the places away from the part's edges.
    // Coordinates count from the whole texture's first row, and are shifted by half a texel as in
    // `Between`.
    void ReadInner(Pixel* to, PixelRun run, int y) const {
        if (!_texture) return void(std::fill_n(to, run.Count(), White));
        SampleInside(to, run.Count(),
                     {_texture->Row(0), _texture->Width(), _u.At(run.First, y) - 0.5, _v.At(run.First, y) - 0.5,
                      _quad.Ux, _quad.Vx});
    }

    void ReadEdge(Pixel* to, PixelRun run, int y) const {
        for (int x = run.First; x < run.End; ++x) {
            // At a corner both directions count: half covered in each gives 0.5 * 0.5 * 256 = 64.
            // A pixel of 0 stays 0, so its cover is not worked out.
            const Pixel pixel = _texture ? Sample(x, y) : White;
            *to++ = pixel ? Mix(0, pixel, std::uint32_t(256 * _u.Cover(x, y) * _v.Cover(x, y) + 0.5f)) : 0;
        }
    }

    Pixel Sample(int x, int y) const {
        const Between column = _u.Texels(x, y), row = _v.Texels(x, y);
        const Pixel *upper = _texture->Row(row.Low), *lower = _texture->Row(row.High);
        return Mix(Mix(upper[column.Low], upper[column.High], column.Weight),
                   Mix(lower[column.Low], lower[column.High], column.Weight), row.Weight);
    }

    const Quad& _quad;
    const Texture* _texture;
    TextureAxis _u, _v;
};

}  // namespace

void Coverage::KeepWithin(const Coverage& outer) {
    std::uint8_t* share = Shares.data();
    for (int y = Area.Top; y < Area.Bottom; ++y) {
        const std::uint8_t* other = outer.At(Area.Left, y);
        // Shares multiply: 128 within 128 leaves 64, and 255 leaves the other as it was.
        for (int x = 0; x < Area.Width(); ++x, ++share) *share = std::uint8_t(*share * other[x] / 255);
    }
}

void Painter::Paint(const Surface& to, PixelRect clip, const Quad& quad, const Texture* texture, const Coverage* mask) {
    PixelRect area = quad.Bounds & clip;
    if (area.Empty()) return;
    // The row only grows. All three ways of painting write or read up to the area's width in it
    // without checking.
    if (_row.size() < std::size_t(area.Width())) _row.resize(area.Width());
    switch (quad.How) {
        case Quad::Solid:
            return PaintSolid(to, area, quad, mask);
        case Quad::Copy:
            return PaintCopy(to, area, quad, *texture, mask);
        case Quad::Free:
            return PaintFree(to, area, quad, texture, mask);
    }
}

void Painter::Cover(Pixel* row, int x, int y, int count, const Quad& quad, const Coverage* mask) {
    if (mask) Fade(row, mask->At(x, y), count);
    if (quad.Cutting == Quad::Whole) return;
    _shares.resize(std::max(_shares.size(), std::size_t(count)));
    for (int i = 0; i < count; ++i) {
        auto distance = [&](const Cut& cut) { return cut.A * (x + i + 0.5f) + cut.B * (y + 0.5f) + cut.C; };
        float one = distance(quad.Cuts[0]);
        // The smaller distance keeps what both cuts let through, the larger what either does.
        // Distances of 0.25 and -0.25 give a share of 63 by both and 191 by either.
        if (quad.Cutting == Quad::ByBoth) one = std::min(one, distance(quad.Cuts[1]));
        if (quad.Cutting == Quad::ByEither) one = std::max(one, distance(quad.Cuts[1]));
        _shares[i] = Share(one);
    }
    Fade(row, _shares.data(), count);
}

void Painter::PaintRow(const Surface& to, int x, int y, const Pixel* from, int count, const Quad& quad,
                       const Coverage* mask) {
    if (!mask && quad.Cutting == Quad::Whole)
        return quad.Change.None() ? Over(to.At(x, y), from, count) : Over(to.At(x, y), from, count, quad.Change);
    // `from` may be a texture, which must not be altered, or already `_row`, which is then changed
    // in place.
    Change(_row.data(), from, count, quad.Change);
    Cover(_row.data(), x, y, count, quad, mask);
    Over(to.At(x, y), _row.data(), count);
}

void Painter::PaintSolid(const Surface& to, PixelRect area, const Quad& quad, const Coverage* mask) {
    const int width = area.Width();
    const bool plain = !mask && quad.Cutting == Quad::Whole;
    // The top byte is full, so nothing behind shows through and the pixels can be overwritten
    // without blending.
    if (plain && quad.Change.Times >= 0xff000000) {
        for (int y = area.Top; y < area.Bottom; ++y) std::fill_n(to.At(area.Left, y), width, quad.Change.Times);
        return;
    }
    std::fill_n(_row.data(), width, quad.Change.Times);
    for (int y = area.Top; y < area.Bottom; ++y) {
        if (!plain) {
            // `Cover` fades the row in place, so each line needs fresh colour. A plain row stays
            // as it is and serves all lines.
            std::fill_n(_row.data(), width, quad.Change.Times);
            Cover(_row.data(), area.Left, y, width, quad, mask);
        }
        Over(to.At(area.Left, y), _row.data(), width);
    }
}

void Painter::PaintCopy(const Surface& to, PixelRect area, const Quad& quad, const Texture& texture,
                        const Coverage* mask) {
    // Whole offsets from screen to texture: a part that starts at texel 8 and is shown at pixel
    // 100 has -92.
    const int left = int(quad.U), top = int(quad.V);
    const Span* spans = texture.Spans() + area.Top + top;
    if (!mask && quad.Cutting == Quad::Whole && quad.Change.None())
        return Over(to.At(area.Left, area.Top), to.Area.Width(),
                    {texture.Row(area.Top + top) + area.Left + left, texture.Width(), spans, area.Left + left,
                     area.Right + left, area.Height()});
    for (int y = area.Top; y < area.Bottom; ++y, ++spans) {
        // Spans count in texels: with an offset of -92, a span from 10 to 20 becomes pixels 102 to
        // 112. Nothing outside it is painted.
        const int first = std::max(area.Left, spans->First - left), last = std::min(area.Right, spans->Last - left);
        if (first >= last) continue;
        PaintRow(to, first, y, texture.Row(y + top) + left + first, last - first, quad, mask);
    }
}

void Painter::PaintFree(const Surface& to, PixelRect area, const Quad& quad, const Texture* texture,
                        const Coverage* mask) {
    const FreeQuadReader reader(quad, texture);
    for (int y = area.Top; y < area.Bottom; ++y) {
        const PixelRun run = reader.Touched({area.Left, area.Right}, y);
        if (run.Count() <= 0) continue;
        // The run starts at index 0 of the row wherever it lies on the screen, and it fits because
        // it is cut to the area.
        reader.Read(_row.data(), run, y);
        PaintRow(to, run.First, y, _row.data(), run.Count(), quad, mask);
    }
}

}  // namespace Engine
