/*
 * Lays the picture between both points anew each frame.
 */
#include "game/world/activities/fishing/fishing_line.h"

#include <cmath>
#include <numbers>

void AbstractLine::EngineFrame() {
    if (!startPoint || !endPoint) return;
    const Engine::Vector3 start = startPoint->Position(), way = endPoint->Position() - start;
    ropeImage->Position(start + way / 2);
    ropeImage->SizeDelta({way.XY().Length() / Transform()->WorldScale().X, _width});
    // A way straight to the right gives 180 degrees, straight down 90.
    ropeImage->EulerAngles({0, 0, std::atan2(way.X, -way.Y) * 180 / std::numbers::pi_v<float> + 90});
}
