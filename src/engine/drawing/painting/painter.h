#pragma once

#include <vector>

#include "engine/drawing/painting/pixels.h"

namespace Engine {

class Texture;

/// Lets through what lies on the one side of a line: a * x + b * y + c is the distance to it in pixels.
struct Cut {
    float A = 0, B = 0, C = 0;
};

/// One thing to paint. Compared and hashed byte by byte: no gaps between the members.
struct Quad {
    /// Solid and Copy fill whole pixels. Free lies anywhere and at any angle, and is read between its texels.
    enum Kind : std::int32_t { Solid, Copy, Free };
    enum CutRule : std::int32_t { Whole, ByOne, ByBoth, ByEither };
    /// Edges of a free quad that meet a neighbour, and so must not be soft.
    enum Side : std::int32_t { Left = 1, Bottom = 2, Right = 4, Top = 8, AllSides = 15 };

    /// Texture coordinates of the point (x, y), which is in pixels from the upper left.
    double U = 0, Ux = 1, Uy = 0, V = 0, Vx = 0, Vy = 1;
    std::uint64_t Revision = 0;
    /// The part of the texture that may be read.
    PixelRect Part;
    PixelRect Bounds;
    ColorChange Change;
    Kind How = Solid;
    CutRule Cutting = Whole;
    std::int32_t HardSides = 0;
    std::int32_t Mask = -1;
    Cut Cuts[2];
};

/// How much shows of what lies behind a mask, byte by byte.
struct Coverage {
    PixelRect Area;
    std::vector<std::uint8_t> Shares;
    const std::uint8_t* At(int x, int y) const {
        return Shares.data() + std::size_t(y - Area.Top) * Area.Width() + (x - Area.Left);
    }
    /// `outer` covers this one's area.
    void KeepWithin(const Coverage& outer);
};

/// Where to paint: the pixels of an area, row after row.
struct Surface {
    PixelRect Area;
    Pixel* Pixels;
    Pixel* At(int x, int y) const { return Pixels + std::size_t(y - Area.Top) * Area.Width() + (x - Area.Left); }
};

/// Paints quads, row by row.
class Painter {
  public:
    /// Only inside `clip`, which lies inside the surface. `mask` covers the quad's bounds, or is none; so is the
    /// texture of plain colour.
    void Paint(const Surface& to, PixelRect clip, const Quad& quad, const Texture* texture, const Coverage* mask);

  private:
    void PaintSolid(const Surface& to, PixelRect area, const Quad& quad, const Coverage* mask);
    void PaintCopy(const Surface& to, PixelRect area, const Quad& quad, const Texture& texture, const Coverage* mask);
    void PaintFree(const Surface& to, PixelRect area, const Quad& quad, const Texture* texture, const Coverage* mask);
    /// Pixels of the quad's texture, from (x, y) on.
    void PaintRow(const Surface& to, int x, int y, const Pixel* from, int count, const Quad& quad,
                  const Coverage* mask);
    /// Applies mask and cuts to a row that begins at (x, y).
    void Cover(Pixel* row, int x, int y, int count, const Quad& quad, const Coverage* mask);

    std::vector<Pixel> _row;
    std::vector<std::uint8_t> _shares;
};

}  // namespace Engine
