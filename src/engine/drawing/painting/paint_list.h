#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "engine/drawing/painting/changed_tiles.h"
#include "engine/drawing/painting/painter.h"

namespace Engine {

/// The quads of one frame, from the back to the front, with the masks and groups around them. Only what differs from
/// the frame before is painted, strip by strip, so that the pixels stay in the processor's cache for all layers.
class PaintList {
  public:
    void Begin(int width, int height);
    PixelRect Frame() const { return _scopes.front().Bounds; }
    /// Outside of this nothing that is added now can be seen.
    PixelRect Visible() const { return _scopes.back().Bounds; }
    void Add(Quad quad, std::shared_ptr<const Texture> texture);

    enum class Shows { WhatItCovers, WhatItLeavesOpen };
    /// What `addShape` adds is not painted: it is the mask of all that follows, until the matching `Pop`.
    void PushMask(Shows shows, const std::function<void()>& addShape);
    /// All until the matching `Pop` is one picture, of which that share out of 255 shows.
    void PushGroup(std::uint8_t share);
    void Pop();

    /// Gives what holds all pixels that were painted.
    PixelRect Paint(const std::shared_ptr<Texture>& target);

  private:
    static constexpr int None = -1;

    /// A quad, or the head of a group: that has only bounds, and its members follow it.
    struct Entry {
        Quad What;
        std::shared_ptr<const Texture> Source;
        std::uint64_t Hash = 0;
        bool IsGroup = false;
        std::uint8_t Share = 255;
        std::size_t Members = 0;

        /// Nothing behind it can be seen in `area`.
        bool Hides(PixelRect area) const;
    };
    struct Mask {
        std::vector<Entry> Shape;
        PixelRect Bounds;
        int Outer = None;
        PaintList::Shows Shows = Shows::WhatItCovers;
        /// Empty until it is needed.
        Coverage Painted;
    };
    /// What holds for the quads that are added now.
    struct Scope {
        PixelRect Bounds;
        int Mask = None;
        /// Of all masks and groups around.
        std::uint64_t Hash = 0;
        /// The head of the group that ends with this scope.
        int Group = None;
    };

    std::vector<Entry> TakeShape(const std::function<void()>& addShape);
    void EndGroup(std::size_t head);
    void PaintAnew(const Surface& surface, PixelRect area, std::span<const Entry> entries);
    static const Entry* LastThatHides(PixelRect area, std::span<const Entry> entries);
    void PaintOver(const Surface& surface, PixelRect area, std::span<const Entry> entries, std::size_t depth);
    void PaintGroup(const Surface& surface, PixelRect area, const Entry& head, std::size_t depth);
    const Coverage* CoverageOf(int mask, std::size_t depth);
    void PaintCoverage(Mask& mask, std::size_t depth);

    std::vector<Entry> _entries;
    std::vector<Mask> _masks;
    std::vector<Scope> _scopes{1};
    ChangedTiles _tiles;
    std::uint64_t _targetRevision = 0;
    Painter _painter;
    /// What lies behind the groups that are being painted, the outermost first.
    std::vector<std::vector<Pixel>> _behind;
};

}  // namespace Engine
