/*
 * Finds out which colliders touch and tells their objects when that changes. Each physics step
 * refits all bodies, sweeps them along X for candidates, tests the shapes exactly and compares the
 * sorted result with `_touching`, the pairs of the step before. `Ahead` refits the bodies itself
 * and tests them against a long, thin box, so it needs no step before it.
 */
#include "engine/physics/colliders.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

#include "engine/core/execute.h"

namespace Engine {
namespace {

std::array<Vector3, 3> AxesOf(Quaternion rotation) {
    return {rotation.Rotate({1, 0, 0}), rotation.Rotate({0, 1, 0}), rotation.Rotate({0, 0, 1})};
}

/// How far a box reaches from its centre along an axis.
float Reach(const std::array<Vector3, 3>& axes, Vector3 extents, Vector3 along) {
    // The absolute values pick the farthest corner whichever way the box is turned. With extents
    // of 0.5 and a turn of 45 degrees about Z, it reaches 0.354 + 0.354, about 0.707, along X.
    return std::abs(Dot(axes[0], along)) * extents.X + std::abs(Dot(axes[1], along)) * extents.Y +
           std::abs(Dot(axes[2], along)) * extents.Z;
}

Vector3 Clamped(Vector3 v, Vector3 extents) {
    return {std::clamp(v.X, -extents.X, extents.X), std::clamp(v.Y, -extents.Y, extents.Y),
            std::clamp(v.Z, -extents.Z, extents.Z)};
}

}  // namespace

void Colliders::Add(Collider& collider) { _bodies.push_back({&collider, {}, {}, {}}); }

void Colliders::Remove(Collider& collider) {
    std::erase_if(_bodies, [&](const Body& body) { return body.Owner == &collider; });
    // The pairs go without an exit message. Should the collider come back and still overlap, it
    // counts as newly met.
    std::erase_if(_touching, [&](const Pair& pair) { return pair.Has(collider.Id()); });
    // One that leaves without being destroyed keeps its ignored pairs for its return.
    if (collider.IsBeingDestroyed()) std::erase_if(_ignored, [&](const Pair& pair) { return pair.Has(collider.Id()); });
}

void Colliders::Ignore(Ref<Collider> one, Ref<Collider> other) {
    if (!one || !other) return;
    Pair pair(one, other);
    _ignored.insert(pair);
    // Takes effect at once: `AreTouching` says no before the next step, and no exit is told.
    std::erase_if(_touching, [&](const Pair& touching) { return touching == pair; });
}

bool Colliders::AreTouching(InstanceId one, InstanceId other) const {
    return std::ranges::any_of(_touching, [&](const Pair& pair) {
        if (!pair.One || !pair.Other) return false;
        const InstanceId first = pair.One->GameObject().Id(), second = pair.Other->GameObject().Id();
        return (first == one && second == other) || (first == other && second == one);
    });
}

void Colliders::Update(Body& body) {
    const Transform& transform = *body.Owner->Transform();
    Collider::Shape& shape = body.Shape;
    // Extents and radius start at zero, so `Form` needs to set only what its kind has.
    shape = {transform.PointToWorld(body.Owner->Center()), transform.Rotation(), {}, 0};
    body.Owner->Form(shape, transform.WorldScale());

    auto axes = AxesOf(shape.Rotation);
    Vector3 reach(Reach(axes, shape.Extents, {1, 0, 0}), Reach(axes, shape.Extents, {0, 1, 0}),
                  Reach(axes, shape.Extents, {0, 0, 1}));
    reach += Vector3(shape.Radius, shape.Radius, shape.Radius);
    body.Min = shape.Center - reach;
    body.Max = shape.Center + reach;
    // What was moved by a division by zero is nowhere, and has no place in any order.
    constexpr float Nowhere = std::numeric_limits<float>::infinity();
    // The sum is not a number as soon as one part is not. The inverted bounds put such a body last
    // in the sweep, where it overlaps no finite one.
    if (float sum = body.Min.X + body.Min.Y + body.Min.Z; std::isnan(sum)) {
        body.Min = {Nowhere, Nowhere, Nowhere};
        body.Max = -body.Min;
    }
}

bool Colliders::Overlap(const Collider::Shape& a, const Collider::Shape& b) {
    if (a.Radius > 0 || b.Radius > 0) {
        const Collider::Shape& ball = a.Radius > 0 ? a : b;
        const Collider::Shape& other = a.Radius > 0 ? b : a;
        // In the other shape's own space its box lies along the axes, so clamping the ball's
        // centre gives the nearest point of the box. Another ball has no extents: the point is
        // then its centre, and the radii are added. Radii of 1 and 0.5 touch up to a distance of
        // 1.5.
        Vector3 local = other.Rotation.Inverse().Rotate(ball.Center - other.Center);
        float reach = ball.Radius + other.Radius;
        return (local - Clamped(local, other.Extents)).SquaredLength() <= reach * reach;
    }
    // Two boxes are apart when some axis shows a gap: those of their sides, and those square to an edge of each.
    auto axesA = AxesOf(a.Rotation), axesB = AxesOf(b.Rotation);
    Vector3 between = b.Center - a.Center;
    auto hasGap = [&](Vector3 axis) {
        // Parallel edges have a cross product of about zero, which makes both sides about zero;
        // without the small margin, rounding could pass for a gap.
        return std::abs(Dot(between, axis)) > Reach(axesA, a.Extents, axis) + Reach(axesB, b.Extents, axis) + 1e-6f;
    };
    if (std::ranges::any_of(axesA, hasGap) || std::ranges::any_of(axesB, hasGap)) return false;
    for (Vector3 edgeA : axesA)
        for (Vector3 edgeB : axesB)
            if (hasGap(Cross(edgeA, edgeB))) return false;
    return true;
}

std::vector<Colliders::Pair> Colliders::FindPairs() {
    for (Body& body : _bodies) Update(body);
    // Once a body begins beyond the end of `a`, so do all after it, and the inner loop can stop:
    // if `a` spans 0 to 2, one that starts at 2.5 ends it. This reorders `_bodies`, so positions
    // in it do not last.
    std::ranges::sort(_bodies, {}, [](const Body& body) { return body.Min.X; });
    std::vector<Pair> pairs;
    for (auto a = _bodies.begin(); a != _bodies.end(); ++a)
        for (auto b = a + 1; b != _bodies.end() && b->Min.X <= a->Max.X; ++b) {
            if (b->Min.Y > a->Max.Y || a->Min.Y > b->Max.Y || b->Min.Z > a->Max.Z || a->Min.Z > b->Max.Z) continue;
            if (a->Owner->IsTrigger() && b->Owner->IsTrigger()) continue;
            if (a->Owner->GameObject() == b->Owner->GameObject()) continue;
            Pair pair(a->Owner, b->Owner);
            if (Overlap(a->Shape, b->Shape) && !_ignored.contains(pair)) pairs.push_back(pair);
        }
    // `set_difference` needs both lists in order, and this one is the old list of the next step.
    std::ranges::sort(pairs);
    return pairs;
}

void Colliders::Tell(const Pair& pair, Message message) {
    auto tell = [&](Ref<Collider> listener, Ref<Collider> other) {
        // A call before this one may have switched one of them off.
        if (!listener || !other || !listener->ActiveAndEnabled() || !other->ActiveAndEnabled()) return;
        Execute<Component>(listener->GameObject(), [&](Component& component) { (component.*message)(other); });
    };
    tell(pair.One, pair.Other);
    tell(pair.Other, pair.One);
}

void Colliders::Physics() {
    // `Remove` has already dropped the pairs of those that left, so no parting is missed here.
    if (_bodies.size() < 2) return;
    std::vector<Pair> now = FindPairs();
    std::vector<Pair> parted, met;
    std::ranges::set_difference(_touching, now, std::back_inserter(parted));
    std::ranges::set_difference(now, _touching, std::back_inserter(met));
    // Stored before anybody is told, so that a callback asking `AreTouching` gets the answer of
    // this step.
    _touching = std::move(now);

    // Partings are told before meetings, and only for triggers; bodies that part are not told.
    for (const Pair& pair : parted)
        if (pair.IsTrigger()) Tell(pair, &Component::EngineTriggerExited);
    for (const Pair& pair : met)
        Tell(pair, pair.IsTrigger() ? &Component::EngineTriggerEntered : &Component::EngineCollisionEntered);
}

std::vector<Ref<Collider>> Colliders::Ahead(Vector3 eye, Quaternion rotation) {
    constexpr float HalfLength = 1000;
    const Vector3 forward = rotation.Rotate({0, 0, 1});
    // Centred 1000 ahead with a half length of 1000, it runs from the eye to 2000 ahead and has no
    // width.
    const Collider::Shape line{eye + forward * HalfLength, rotation, {0, 0, HalfLength}, 0};
    std::vector<std::pair<float, Ref<Collider>>> met;
    for (Body& body : _bodies) {
        Update(body);
        // The order goes by centres, not by where the line enters: a big box that starts at 2 with
        // its centre at 10 comes after a small one centred at 5.
        if (Overlap(body.Shape, line)) met.push_back({Dot(body.Shape.Center - eye, forward), body.Owner});
    }
    std::ranges::stable_sort(met, {}, [](const auto& entry) { return entry.first; });
    std::vector<Ref<Collider>> colliders;
    for (const auto& [distance, collider] : met) colliders.push_back(collider);
    return colliders;
}

}  // namespace Engine
