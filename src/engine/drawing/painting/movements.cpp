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

float LongerSide(Vector2 way) { return std::max(std::abs(way.X), std::abs(way.Y)); }

}  // namespace

bool Movements::IsGliding(const void* picture, Vector2 corner, Vector2 opposite) {
    Tracks& tracks = _byPicture[picture];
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

void Movements::Forget() {
    for (auto& [picture, tracks] : _byPicture) tracks.InTurn.clear();
}

void Movements::NextFrame() {
    _areSettled = true;
    std::erase_if(_byPicture, [](const auto& entry) { return entry.second.Seen == 0; });
    for (auto& [picture, tracks] : _byPicture) {
        tracks.InTurn.resize(std::min(tracks.Seen, tracks.InTurn.size()));
        tracks.Seen = 0;
    }
}

}  // namespace Engine
