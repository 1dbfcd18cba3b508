#pragma once

#include <cstdint>
#include <vector>

#include "engine/drawing/painting/pixels.h"

namespace Engine {

inline std::uint64_t MixedHash(std::uint64_t hash, std::uint64_t value) {
    hash = (hash ^ value) * 0x9e3779b97f4a7c15;
    return hash ^ hash >> 32;
}

/// Compares a frame with the one before it, square by square, by a hash of all that touches each square.
class ChangedTiles {
  public:
    void Begin(int width, int height);
    /// From the back to the front; `bounds` lie inside the frame.
    void Add(PixelRect bounds, std::uint64_t hash);
    /// What differs from the frame that was ended last, in strips.
    std::vector<PixelRect> End();
    /// The next frame differs everywhere.
    void Forget() { _last.clear(); }

  private:
    static constexpr int Side = 64;

    PixelRect _frame;
    int _columns = 0;
    std::vector<std::uint64_t> _tiles, _last;
};

}  // namespace Engine
