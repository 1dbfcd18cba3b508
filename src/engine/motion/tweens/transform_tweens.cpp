/*
 * Builds tweens that move, scale and rotate transforms. World positions are read, mixed and
 * written in the units of a `CanvasUnits` made when the tween is created, so goals and ways are
 * converted to them first; local properties are used as they are. A plain end value goes to
 * `Animate`, while turns, curves and punches give `AnimateAlong` a function that makes the value
 * from the start and the share.
 */
#include "engine/motion/tweens/transform_tweens.h"

#include <algorithm>

#include "engine/ui/canvas_units.h"

namespace Engine {
namespace {

// The functions hold copies of the reference and the units, as they run long after this call has
// returned.
ValueStep<Vector3>::Target PlaceOf(Ref<Transform> moved, const CanvasUnits& units) {
    return {[=] { return moved && units.Exist(); }, [=] { return units.FromWorld(moved->Position()); },
            [=](Vector3 place) { moved->Position(units.ToWorld(place)); }};
}

/// A smooth curve through points, walked at an even speed.
class Path {
  public:
    // Measures the curve in short straight pieces and keeps the length reached after each: three
    // points give 20 pieces and 21 lengths. There must be at least one point.
    explicit Path(std::vector<Vector3> points) : _points(std::move(points)) {
        _lengths = {0};
        Vector3 last = _points.front();
        for (std::size_t i = 1; i <= (_points.size() - 1) * Resolution; ++i) {
            Vector3 next = At(static_cast<float>(i) / Resolution);
            _lengths.push_back(_lengths.back() + (next - last).Length());
            last = next;
        }
    }

    Vector3 Walk(float share) const {
        float length = share * _lengths.back();
        // With lengths 0, 1 and 3, half the way is 1.5, a quarter into the second piece, so
        // `piece` is 1.25. The length found is strictly greater than the one before it, which
        // rules out a division by zero. Shares below 0 or from 1 on stay at the first or last
        // point.
        auto next = std::ranges::upper_bound(_lengths, length);
        if (next == _lengths.begin()) return _points.front();
        if (next == _lengths.end()) return _points.back();
        float piece = static_cast<float>(next - _lengths.begin() - 1) + (length - next[-1]) / (next[0] - next[-1]);
        return At(piece / Resolution);
    }

  private:
    /// Pieces between two points, for measuring.
    static constexpr int Resolution = 10;

    /// The whole part of `position` is the point that it has passed.
    Vector3 At(float position) const {
        int last = static_cast<int>(_points.size()) - 1;
        // The very end belongs to the last stretch: of three points, position 2 gives `i` 1 and
        // `t` 1.
        int i = std::clamp(static_cast<int>(position), 0, std::max(last - 1, 0));
        float t = position - static_cast<float>(i);
        Vector3 b = _points[i], c = _points[std::min(i + 1, last)];
        // At either end the missing neighbour is the other point mirrored, for instance -1 for a
        // stretch from 0 to 1.
        Vector3 a = i > 0 ? _points[i - 1] : b * 2 - c;
        Vector3 d = i + 2 <= last ? _points[i + 2] : c * 2 - b;
        // A Catmull-Rom curve: it is at `b` for `t` 0 and at `c` for `t` 1, and the outer points
        // only shape its direction.
        return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) /
               2;
    }

    std::vector<Vector3> _points;
    std::vector<float> _lengths;
};

/// The share of a punch's way at a share of its time.
float PunchAt(float time, int swings, float elasticity) {
    float position = time * static_cast<float>(swings);
    // At time 1 the position equals `swings`; the limit keeps it in the last swing, which ends at
    // 0.
    int swing = std::min(static_cast<int>(position), swings - 1);
    auto turningPoint = [&](int i) {
        if (i == 0 || i >= swings) return 0.f;
        // The turning points alternate in direction and shrink. Four swings with an elasticity of
        // 0.5 go through 0, 1, -0.375, 0.5 and 0.
        float height = 1 - static_cast<float>(i - 1) / static_cast<float>(swings);
        return i % 2 ? height : -height * elasticity;
    };
    return Mix(turningPoint(swing), turningPoint(swing + 1),
               Evaluate(Ease::InOutSine, position - static_cast<float>(swing)));
}

}  // namespace

Tween MoveTo(Ref<Transform> transform, Vector3 position, float seconds) {
    const CanvasUnits units(transform);
    return Animate(PlaceOf(transform, units), units.FromWorld(position), seconds);
}

Tween MoveBy(Ref<Transform> transform, Vector3 way, float seconds) {
    const CanvasUnits units(transform);
    return AnimateAlong<Vector3>(
        PlaceOf(transform, units),
        [way = units.WayFromWorld(way)](Vector3 start, float share) { return start + way * share; }, seconds);
}

Tween MoveLocalTo(Ref<Transform> transform, Vector3 position, float seconds) {
    return Animate(PropertyOf(transform, &Transform::LocalPosition, &Transform::LocalPosition), position, seconds);
}

Tween MoveThrough(Ref<Transform> transform, std::vector<Vector3> points, float seconds) {
    const CanvasUnits units(transform);
    for (Vector3& point : points) point = units.FromWorld(point);
    // The way begins where the object is when the step starts.
    auto way = [points = std::move(points), path = std::shared_ptr<Path>()](Vector3 start, float share) mutable {
        // Built at the first call, with its start as the first point; later calls walk the same
        // path whatever start they are given. Without further points the object stays where it is.
        if (!path) {
            points.insert(points.begin(), start);
            path = std::make_shared<Path>(std::move(points));
        }
        return path->Walk(share);
    };
    return AnimateAlong<Vector3>(PlaceOf(transform, units), std::move(way), seconds);
}

Tween ScaleTo(Ref<Transform> transform, Vector3 scale, float seconds) {
    return Animate(PropertyOf(transform, &Transform::LocalScale, &Transform::LocalScale), scale, seconds);
}

Tween RotateTo(Ref<Transform> transform, Vector3 degrees, float seconds) {
    return Animate(PropertyOf(transform, &Transform::Rotation, &Transform::Rotation), Quaternion::FromEuler(degrees),
                   seconds);
}

Tween RotateLocalTo(Ref<Transform> transform, Vector3 degrees, float seconds) {
    return Animate(PropertyOf(transform, &Transform::LocalRotation, &Transform::LocalRotation),
                   Quaternion::FromEuler(degrees), seconds);
}

Tween TurnBy(Ref<Transform> transform, float degrees, float seconds, Vector3 axis) {
    return AnimateAlong<Quaternion>(
        PropertyOf(transform, &Transform::LocalRotation, &Transform::LocalRotation),
        [=](Quaternion start, float share) { return start * Quaternion::AngleAxis(degrees * share, axis); }, seconds);
}

Tween PunchPosition(Ref<Transform> transform, Vector3 way, float seconds, PunchSettings settings) {
    const CanvasUnits units(transform);
    way = units.WayFromWorld(way);
    // A vibrato of 10 over half a second makes 5 swings. With fewer than 2 there would be no
    // turning point between start and end, and nothing would move.
    int swings = std::max(static_cast<int>(static_cast<float>(settings.Vibrato) * seconds), 2);
    auto punch = [=](Vector3 start, float share) {
        Vector3 place = start + way * PunchAt(share, swings, settings.Elasticity);
        return settings.Snap ? Vector3(std::round(place.X), std::round(place.Y), std::round(place.Z)) : place;
    };
    // The share has to be plain time here, because `PunchAt` eases every swing by itself.
    return AnimateAlong<Vector3>(PlaceOf(transform, units), punch, seconds).Ease(Ease::Linear);
}

}  // namespace Engine
