/*
 * Collects a frame's quads from the back to the front and then paints only the squares that differ
 * from the last frame. Between `Begin` and `Paint`, a stack of scopes gives each added quad its
 * bounds, its mask and a hash of the masks and groups around it. A group is a head entry followed
 * by its members, so loops step over it by `1 + Members`. A mask is painted when the first quad
 * that needs it is.
 */
#include "engine/drawing/painting/paint_list.h"

#include <algorithm>
#include <cstring>
#include <utility>

#include "engine/drawing/texture.h"

namespace Engine {
namespace {

// The bounds and the texture's revision are among the hashed words, so a quad that only moved, or
// whose texture was changed, differs too.
std::uint64_t HashOf(const Quad& quad) {
    static_assert(sizeof(Quad) == 7 * 8 + 2 * sizeof(PixelRect) + sizeof(ColorChange) + 4 * 4 + 2 * sizeof(Cut),
                  "a gap between the members would bring chance into the hash");
    std::uint64_t words[sizeof(Quad) / 8], hash = 1;
    std::memcpy(words, &quad, sizeof words);
    for (std::uint64_t word : words) hash = MixedHash(hash, word);
    return hash;
}

}  // namespace

// Whether this entry alone leaves nothing visible of what is behind it. A needless false only
// costs time, while a wrong true would leave old pixels standing.
bool PaintList::Entry::Hides(PixelRect area) const {
    if (IsGroup || !What.Bounds.Covers(area) || What.Mask != None || What.Cutting != Quad::Whole) return false;
    if (What.Change.Times < 0xff000000) return false;
    if (What.How != Quad::Copy) return What.How == Quad::Solid;
    if (Source->Opaque()) return true;
    // A landscape is opaque below its sky.
    const int left = area.Left + int(What.U), right = area.Right + int(What.U);
    const std::span rows(Source->Spans() + area.Top + int(What.V), std::size_t(area.Height()));
    return std::ranges::all_of(rows, [=](Span row) { return row.OpaqueFirst <= left && row.OpaqueLast >= right; });
}

// The first scope is the frame itself, and `Pop` never removes it.
void PaintList::Begin(int width, int height) {
    _entries.clear();
    _masks.clear();
    _scopes.assign(1, {{0, 0, width, height}});
}

void PaintList::Add(Quad quad, std::shared_ptr<const Texture> texture) {
    const Scope& scope = _scopes.back();
    // Clipped before hashing, so a quad wholly outside the scope is dropped and leaves no trace in
    // the hash.
    quad.Bounds = quad.Bounds & scope.Bounds;
    if (quad.Bounds.Empty()) return;
    if (texture) quad.Revision = texture->Revision();
    // Before the mask is set: its number tells nothing of what it shows.
    const std::uint64_t hash = MixedHash(HashOf(quad), scope.Hash);
    quad.Mask = scope.Mask;
    _entries.push_back({quad, std::move(texture), hash});
}

void PaintList::PushMask(Shows shows, const std::function<void()>& addShape) {
    Mask mask{TakeShape(addShape), Visible(), _scopes.back().Mask, shows};
    if (shows == Shows::WhatItCovers) {
        mask.Bounds = {};
        for (const Entry& entry : mask.Shape) mask.Bounds = mask.Bounds | entry.What.Bounds;
    }
    Scope& scope = _scopes.emplace_back(Scope{mask.Bounds, mask.Outer, _scopes.back().Hash});
    // A single opaque rectangle needs no mask, as the bounds of the scope already cut to it. An
    // empty shape needs none either: its bounds let nothing through, or it leaves everything open.
    const bool isRectangle = shows == Shows::WhatItCovers && mask.Shape.size() == 1 && mask.Shape[0].Hides(mask.Bounds);
    if (isRectangle || mask.Shape.empty()) return;

    // The contents take on the hash of the shape, so they are painted again when only the mask
    // changes.
    scope.Hash = MixedHash(scope.Hash, std::uint64_t(shows));
    for (const Entry& entry : mask.Shape) scope.Hash = MixedHash(scope.Hash, entry.Hash);
    scope.Mask = int(_masks.size());
    _masks.push_back(std::move(mask));
}

// Lets `addShape` add to the common list, then takes those entries out again. Its scope starts
// without the outer mask, which `CoverageOf` applies later. `addShape` must pop whatever it
// pushes, as just one scope is removed here.
std::vector<PaintList::Entry> PaintList::TakeShape(const std::function<void()>& addShape) {
    const auto first = std::ssize(_entries);
    _scopes.push_back({Visible()});
    addShape();
    _scopes.pop_back();
    std::vector<Entry> shape(_entries.begin() + first, _entries.end());
    _entries.resize(first);
    return shape;
}

void PaintList::PushGroup(std::uint8_t share) {
    Scope scope = _scopes.back();
    // The copied scope would otherwise name the outer group, and `Pop` would end that one too
    // early.
    scope.Group = None;
    // At 0 the empty bounds drop everything inside; at 255 the scope changes nothing; only shares
    // between them need a head entry.
    if (share == 0) {
        scope.Bounds = {};
    } else if (share < 255) {
        scope.Hash = MixedHash(scope.Hash, share);
        scope.Group = int(_entries.size());
        _entries.push_back({.IsGroup = true, .Share = share});
    }
    _scopes.push_back(scope);
}

void PaintList::Pop() {
    if (_scopes.size() == 1) return;
    if (_scopes.back().Group != None) EndGroup(_scopes.back().Group);
    _scopes.pop_back();
}

void PaintList::EndGroup(std::size_t head) {
    Entry& group = _entries[head];
    // With the head at 3 and seven entries in all, the members are 4, 5 and 6, heads and members
    // of inner groups included.
    group.Members = _entries.size() - head - 1;
    for (const Entry& member : std::span(_entries).subspan(head + 1))
        group.What.Bounds = group.What.Bounds | member.What.Bounds;
}

PixelRect PaintList::Paint(const std::shared_ptr<Texture>& target) {
    while (_scopes.size() > 1) Pop();
    _tiles.Begin(Frame().Width(), Frame().Height());
    // Something other than the last call here has changed the target, or it is another one, so its
    // pixels cannot be built upon.
    if (_targetRevision != target->Revision()) _tiles.Forget();
    for (const Entry& entry : _entries)
        if (!entry.IsGroup) _tiles.Add(entry.What.Bounds, entry.Hash);

    const Surface surface{{0, 0, target->Width(), target->Height()}, target->Pixels()};
    PixelRect painted;
    for (PixelRect strip : _tiles.End()) {
        PaintAnew(surface, strip & surface.Area, _entries);
        painted = painted | (strip & surface.Area);
    }
    if (!painted.Empty()) target->Changed();
    _targetRevision = target->Revision();
    return painted;
}

void PaintList::PaintAnew(const Surface& surface, PixelRect area, std::span<const Entry> entries) {
    if (area.Empty()) return;
    // The pixels of the last frame are still there, and would shine through wherever no entry is
    // opaque.
    if (!LastThatHides(area, entries))
        for (int y = area.Top; y < area.Bottom; ++y) std::fill_n(surface.At(area.Left, y), area.Width(), 0);
    PaintOver(surface, area, entries, 0);
}

const PaintList::Entry* PaintList::LastThatHides(PixelRect area, std::span<const Entry> entries) {
    const Entry* last = nullptr;
    for (std::size_t i = 0; i < entries.size(); i += 1 + entries[i].Members)
        if (entries[i].Hides(area)) last = &entries[i];
    return last;
}

void PaintList::PaintOver(const Surface& surface, PixelRect area, std::span<const Entry> entries, std::size_t depth) {
    // Whatever lies behind the last entry that hides the whole area is skipped.
    const Entry* first = LastThatHides(area, entries);
    for (std::size_t i = first ? first - entries.data() : 0; i < entries.size(); i += 1 + entries[i].Members) {
        const Entry& entry = entries[i];
        const PixelRect touched = entry.What.Bounds & area;
        if (touched.Empty()) continue;
        if (entry.IsGroup) PaintGroup(surface, touched, entry, depth);
        else _painter.Paint(surface, touched, entry.What, entry.Source.get(), CoverageOf(entry.What.Mask, depth));
    }
}

/// To paint the members in full and then go part of the way back to what was behind them comes to the same as to fade
/// a picture of them, and saves laying that over anything.
void PaintList::PaintGroup(const Surface& surface, PixelRect area, const Entry& head, std::size_t depth) {
    // Each depth has its own buffer, as an inner group is painted while the outer one still needs
    // what it saved.
    if (_behind.size() <= depth) _behind.resize(depth + 1);
    _behind[depth].resize(std::max(_behind[depth].size(), std::size_t(area.Width()) * area.Height()));
    const Surface behind{area, _behind[depth].data()};
    for (int y = area.Top; y < area.Bottom; ++y)
        std::copy_n(surface.At(area.Left, y), area.Width(), behind.At(area.Left, y));
    PaintOver(surface, area, {&head + 1, head.Members}, depth + 1);
    for (int y = area.Top; y < area.Bottom; ++y)
        FadeInto(surface.At(area.Left, y), behind.At(area.Left, y), area.Width(), head.Share);
}

// Paints a mask once a frame and keeps it, cut down by all the masks around it. Callers need it
// before `_painter.Paint` starts, because painting the shape uses the same painter.
const Coverage* PaintList::CoverageOf(int index, std::size_t depth) {
    if (index == None) return nullptr;
    Mask& mask = _masks[index];
    if (mask.Painted.Shares.empty()) {
        PaintCoverage(mask, depth);
        if (const Coverage* outer = CoverageOf(mask.Outer, depth)) mask.Painted.KeepWithin(*outer);
    }
    return &mask.Painted;
}

void PaintList::PaintCoverage(Mask& mask, std::size_t depth) {
    constexpr int RowsAtOnce = 16;
    const PixelRect bounds = mask.Painted.Area = mask.Bounds;
    mask.Painted.Shares.resize(std::size_t(bounds.Width()) * bounds.Height());
    std::uint8_t* shares = mask.Painted.Shares.data();
    // Flipping all bits turns an alpha of 200 into 55, so what the shape covers becomes what is
    // hidden.
    const Pixel inversion = mask.Shows == Shows::WhatItLeavesOpen ? 0xffffffff : 0;
    std::vector<Pixel> pixels;
    for (int top = bounds.Top; top < bounds.Bottom; top += RowsAtOnce) {
        // Strips span the full width and follow each other downwards, so `shares` can simply be
        // written on from one to the next.
        const PixelRect strip = PixelRect{bounds.Left, top, bounds.Right, top + RowsAtOnce} & bounds;
        pixels.assign(std::size_t(strip.Width()) * strip.Height(), 0);
        PaintOver({strip, pixels.data()}, strip, mask.Shape, depth);
        shares = std::ranges::transform(pixels, shares, [=](Pixel pixel) { return (pixel ^ inversion) >> 24; }).out;
    }
}

}  // namespace Engine
