#include "engine/drawing/painting/movements.h"

#include <algorithm>
#include <cmath>

namespace Engine {
namespace {

/// Pixels a frame from which on nobody sees half a pixel more or less.
constexpr float Leap = 4;
/// Less is the rounding of a layout.
constexpr float Tremor = 1e-3f;
/// A breath stands still at its turning points, and shall not snap there.
constexpr int FramesUntilRest = 20;
/// For pictures that are gone: to visit all in each frame would cost a twentieth of a busy one.
constexpr int FramesBetweenSweeps = 64;

float LongerSide(Vector2 way) { return std::max(std::abs(way.X), std::abs(way.Y)); }

}  // namespace

bool Movements::IsGliding(const void* picture, Vector2 corner, Vector2 opposite) {
    Tracks& tracks = _byPicture[picture];
    if (tracks.Frame != _frame) {
        tracks.InTurn.resize(tracks.Frame + 1 == _frame ? tracks.Seen : 0);
        tracks.Seen = 0;
        tracks.Frame = _frame;
    }
    if (tracks.Seen == tracks.InTurn.size()) tracks.InTurn.push_back({corner, opposite});
    Track& track = tracks.InTurn[tracks.Seen++];

    const Vector2 shift = corner - track.Corner, oppositeShift = opposite - track.Opposite;
    const float way = std::max(LongerSide(shift), LongerSide(oppositeShift));
    if (way < Tremor) {
        track.GlidingFrames = std::max(track.GlidingFrames - 1, 0);
    } else {
        const bool isResized = picture && LongerSide(oppositeShift - shift) > 0.5f;
        track = {corner, opposite, way < Leap ? FramesUntilRest : isResized ? 1 : 0};
    }
    _areSettled &= track.GlidingFrames == 0;
    return track.GlidingFrames > 0;
}

/// As if there had been a frame with nothing in it.
void Movements::Forget() { ++_frame; }

void Movements::NextFrame() {
    _areSettled = true;
    ++_frame;
    if (_frame < _nextSweep) return;
    _nextSweep = _frame + FramesBetweenSweeps;
    std::erase_if(_byPicture, [this](const auto& entry) { return entry.second.Frame + 2 < _frame; });
}

}  // namespace Engine
