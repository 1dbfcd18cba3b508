#include "framework/commands/movement/movement_goals.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/core/application.h"
#include "engine/motion/mix.h"

namespace Vantor {
namespace {

using Engine::Vector3;

/// Ends exactly on `to`.
Vector3 Along(Vector3 from, Vector3 to, float fraction) {
    return fraction >= 1 ? to : Engine::Mix(from, to, std::max(fraction, 0.f));
}

/// The direction turns along the great arc, and the length changes evenly.
Vector3 AlongArc(Vector3 from, Vector3 to, float fraction) {
    const Vector3 start = Normalized(from), end = Normalized(to), axis = Cross(start, end);
    if (fraction >= 1 || axis.Length() < 1e-6f) return Along(from, to, fraction);
    const float degrees = std::atan2(axis.Length(), Dot(start, end)) * 180 / std::numbers::pi_v<float>;
    return Engine::Quaternion::AngleAxis(degrees * fraction, Normalized(axis)).Rotate(start) *
           std::lerp(from.Length(), to.Length(), fraction);
}

}  // namespace

Engine::Task AbstractMovement::OverTime(Object object, std::function<void(float)> step) {
    const float total = _settings.Time;
    float left = total;
    do {
        left -= Engine::Application::Current().Clock.DeltaTime();
        step(total > 0 ? (total - left) / total : 1);
        co_await Engine::EndOfFrame();
        if (!object) co_return;
    } while (left > 0);
    Finish(object);
}

Vector3 AbstractMovement::Between(Vector3 from, Vector3 to, float passed) const {
    return Along(from, to, _settings.UseCurve && _settings.Time > 0 ? _settings.Curve.Evaluate(passed) : passed);
}

Vector3 AbstractMovement::AnglesBetween(Vector3 from, Vector3 to, float passed) const {
    return _settings.Slerp ? AlongArc(from, to, passed) : Between(from, to, passed);
}

Vector3 AbstractMovement::PlaceOf(const Object& object) const {
    return _settings.Units.FromWorld(object->Transform()->Position());
}

void AbstractMovement::Place(const Object& object, Vector3 place) const {
    object->Transform()->Position(_settings.Units.ToWorld(place));
}

void AbstractMovement::Finish(const Object& object) {
    Complete();
    _settings.OnComplete(Name(), object);
}

Engine::Task MovementPosition::Movement(Object object) {
    return OverTime(object, [this, object, from = PlaceOf(object)](float passed) {
        Place(object, Between(from, _targetValue, passed));
    });
}

Engine::Task MovementRotation::Movement(Object object) {
    return OverTime(object, [this, object, from = object->Transform()->EulerAngles()](float passed) {
        object->Transform()->EulerAngles(AnglesBetween(from, _targetValue, passed));
    });
}

Engine::Task MovementScale::Movement(Object object) {
    return OverTime(object, [this, object, from = object->Transform()->LocalScale()](float passed) {
        object->Transform()->LocalScale(Between(from, _targetValue, passed));
    });
}

Engine::Task MovementPositionAndRotation::Movement(Object object) {
    const Vector3 angles = object->Transform()->EulerAngles();
    return OverTime(object, [this, object, from = PlaceOf(object), angles](float passed) {
        Place(object, _settings.Slerp ? Along(from, _targetValue, passed) : Between(from, _targetValue, passed));
        object->Transform()->EulerAngles(AnglesBetween(angles, _targetRotationValue, passed));
    });
}

Engine::Task MovementPositionSpeed::Movement(Object object) {
    const Vector3 from = PlaceOf(object);
    const float distance = (_targetValue - from).Length();
    float travelled = 0;
    do {
        travelled += _settings.Speed * Engine::Application::Current().Clock.DeltaTime();
        Place(object, Along(from, _targetValue, distance > 0 ? travelled / distance : 1));
        co_await Engine::EndOfFrame();
        if (!object) co_return;
    } while (travelled < distance);
    Finish(object);
}

}  // namespace Vantor
