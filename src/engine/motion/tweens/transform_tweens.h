#pragma once

#include <vector>

#include "engine/core/transform.h"
#include "engine/motion/tweens/tween.h"

namespace Engine {

/// In world space. An element of the interface comes to the same place of its canvas also when the window changes its
/// size on the way; so do the others below.
Tween MoveTo(Ref<Transform> transform, Vector3 position, float seconds);
/// From where it is when the step starts.
Tween MoveBy(Ref<Transform> transform, Vector3 way, float seconds);
Tween MoveLocalTo(Ref<Transform> transform, Vector3 position, float seconds);
/// Smoothly through all points, at an even speed.
Tween MoveThrough(Ref<Transform> transform, std::vector<Vector3> points, float seconds);

Tween ScaleTo(Ref<Transform> transform, Vector3 scale, float seconds);

/// The shortest way.
Tween RotateTo(Ref<Transform> transform, Vector3 degrees, float seconds);
Tween RotateLocalTo(Ref<Transform> transform, Vector3 degrees, float seconds);
/// About one of its own axes, also for more than a full turn.
Tween TurnBy(Ref<Transform> transform, float degrees, float seconds, Vector3 axis = {0, 0, 1});

/// Strikes it towards `way`; it swings back and forth, ever less, and comes to rest where it was.
struct PunchSettings {
    /// Swings a second.
    int Vibrato = 10;
    /// How far it swings back past its place: 0 not at all, 1 as far as forwards.
    float Elasticity = 1;
    /// Whole numbers only.
    bool Snap = false;
};
Tween PunchPosition(Ref<Transform> transform, Vector3 way, float seconds, PunchSettings settings = {});

}  // namespace Engine
