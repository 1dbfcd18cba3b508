#pragma once

#include <cstdint>
#include <unordered_map>
#include <vector>

#include "engine/maths/vector.h"

namespace Engine {

/// Tells from frame to frame what is moving. A thing is known again by what it shows, and by its turn among all that
/// show the same.
class Movements {
  public:
    /// Whether something with these opposite corners, in pixels, is to be placed to a fraction of a pixel: it creeps,
    /// or did so a moment ago, or its picture is changing its size. What leaps gains nothing by that.
    /// `picture` is none for plain colour.
    bool IsGliding(const void* picture, Vector2 corner, Vector2 opposite);
    /// False as long as something may yet come to rest, and would then be drawn differently.
    bool AreSettled() const { return _areSettled; }

    void NextFrame();
    /// All is new, and so at rest.
    void Forget();

  private:
    struct Track {
        Vector2 Corner, Opposite;
        int GlidingFrames = 0;
    };
    struct Tracks {
        std::vector<Track> InTurn;
        /// How many of them were seen in that frame.
        std::size_t Seen = 0;
        std::uint64_t Frame = 0;
    };

    std::unordered_map<const void*, Tracks> _byPicture;
    std::uint64_t _frame = 1, _nextSweep = 0;
    bool _areSettled = true;
};

}  // namespace Engine
