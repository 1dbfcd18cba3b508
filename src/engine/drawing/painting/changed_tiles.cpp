/*
 * Finds what has to be painted again by keeping one hash for each square of the frame. `Begin`
 * clears the hashes, `Add` mixes an entry into every square that its bounds touch, and `End`
 * compares them with the last frame's, joins differing neighbours into strips and keeps the new
 * hashes for next time.
 */
#include "engine/drawing/painting/changed_tiles.h"

namespace Engine {
namespace {

/// Joins strips that lie below each other, so that fewer pictures are cut in two, as long as a processor's cache
/// holds them.
std::vector<PixelRect> Stacked(const std::vector<PixelRect>& strips) {
    constexpr int MostPixels = 140'000;
    std::vector<PixelRect> stacks;
    for (const PixelRect strip : strips) {
        const auto above = std::find_if(stacks.rbegin(), stacks.rend(), [&](PixelRect stack) {
            return stack.Bottom == strip.Top && stack.Left == strip.Left && stack.Right == strip.Right;
        });
        // At a width of 640, three rows of squares make 122,880 pixels and are joined; a fourth
        // would make 163,840.
        if (above != stacks.rend() && (strip.Bottom - above->Top) * strip.Width() <= MostPixels)
            above->Bottom = strip.Bottom;
        else stacks.push_back(strip);
    }
    return stacks;
}

}  // namespace

void ChangedTiles::Begin(int width, int height) {
    // In another size the same index would mean another square.
    if (_frame != PixelRect{0, 0, width, height}) Forget();
    _frame = {0, 0, width, height};
    _columns = (width + Side - 1) / Side;
    _tiles.assign(std::size_t(_columns) * ((height + Side - 1) / Side), 0);
}

void ChangedTiles::Add(PixelRect bounds, std::uint64_t hash) {
    for (int row = bounds.Top / Side; row * Side < bounds.Bottom; ++row)
        for (int column = bounds.Left / Side; column * Side < bounds.Right; ++column) {
            std::uint64_t& tile = _tiles[std::size_t(row) * _columns + column];
            // The result depends on the order, so two entries that swap places count as a change.
            tile = MixedHash(tile, hash);
        }
}

std::vector<PixelRect> ChangedTiles::End() {
    std::vector<PixelRect> strips;
    for (std::size_t i = 0; i < _tiles.size(); ++i) {
        if (!_last.empty() && _tiles[i] == _last[i]) continue;
        const int left = int(i % _columns) * Side, top = int(i / _columns) * Side;
        const PixelRect tile = PixelRect{left, top, left + Side, top + Side} & _frame;
        if (!strips.empty() && strips.back().Top == top && strips.back().Right == left)
            strips.back().Right = tile.Right;
        else strips.push_back(tile);
    }
    _last.swap(_tiles);
    return Stacked(strips);
}

}  // namespace Engine
