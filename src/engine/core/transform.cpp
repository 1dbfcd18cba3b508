/*
 * Holds position, rotation and scale relative to a parent and works out world values on demand by
 * walking up the parent chain. World values are not cached, so moving a parent needs no pass over
 * its children: setters stamp a version through Touch(), and Version() looks for the newest stamp
 * on the way up. Sibling lists may hold empty slots until somebody reads them. Rectangles derive
 * their local position from anchors, pivots and the parent's size, so resizing a parent can shift
 * them too.
 */
#include "engine/core/transform.h"

#include <algorithm>

#include "engine/core/application.h"
#include "engine/core/scene_object.h"

namespace Engine {
namespace {

/// A flat object has no way back from its plane: that direction stays 0.
float Unscale(float value, float scale) { return scale == 0 ? 0 : value / scale; }
Vector3 Unscale(Vector3 value, Vector3 scale) {
    return {Unscale(value.X, scale.X), Unscale(value.Y, scale.Y), Unscale(value.Z, scale.Z)};
}

}  // namespace

void Transform::Siblings::Add(Transform* transform) {
    transform->_place = _all.size();
    _all.push_back(transform);
}

void Transform::Siblings::Remove(Transform* transform) {
    // A transform that is not at its noted slot is not in this list, and nothing happens.
    if (transform->_place >= _all.size() || _all[transform->_place] != transform) return;
    if (transform->_place + 1 == _all.size()) {
        _all.pop_back();
        return;
    }
    // Emptying the slot instead of erasing it keeps the other _place values right: taking B out of
    // [A, B, C] leaves [A, null, C] and one gap.
    _all[transform->_place] = nullptr;
    ++_gaps;
}

void Transform::Siblings::Close() const {
    std::erase(_all, nullptr);
    for (std::size_t i = 0; i < _all.size(); ++i) _all[i]->_place = i;
    _gaps = 0;
}

void Transform::Siblings::Move(Transform* transform, std::size_t index) {
    // The index counts siblings without gaps, so these go first. It applies after the erase:
    // moving A in [A, B, C] to 1 gives [B, A, C], and 9 is cut to 2, the end.
    if (_gaps) Close();
    _all.erase(_all.begin() + transform->_place);
    _all.insert(_all.begin() + std::min(index, _all.size()), transform);
    for (std::size_t i = 0; i < _all.size(); ++i) _all[i]->_place = i;
}

Transform::Siblings& Transform::Family() const { return _parent ? _parent->_children : _gameObject->_scene->_roots; }

void Transform::LocalPosition(Vector3 position) {
    if (_isRect) {
        auto& rect = static_cast<Engine::RectTransform&>(*this);
        // A rectangle's X and Y are derived, so the new position becomes a shift of the anchored
        // one: going from a derived X of 60 to 70 adds 10 to it.
        Vector2 moved = (position - RectLocalPosition()).XY();
        _position.Z = position.Z;
        rect.AnchoredPosition(rect.AnchoredPosition() + moved);
    } else {
        _position = position;
    }
    // AnchoredPosition() touches only when its value differs, so a change of Z alone depends on
    // this call.
    Touch();
}

void Transform::LocalRotation(Quaternion rotation) {
    _rotation = rotation;
    Touch();
}

void Transform::LocalScale(Vector3 scale) {
    _scale = scale;
    Touch();
}

Vector3 Transform::Position() const { return _parent ? _parent->PointToWorld(LocalPosition()) : LocalPosition(); }

void Transform::Position(Vector3 position) { LocalPosition(_parent ? _parent->PointToLocal(position) : position); }

Quaternion Transform::Rotation() const { return _parent ? _parent->Rotation() * _rotation : _rotation; }

void Transform::Rotation(Quaternion rotation) {
    LocalRotation(_parent ? _parent->Rotation().Inverse() * rotation : rotation);
}

Vector3 Transform::WorldScale() const { return _parent ? _parent->WorldScale() * _scale : _scale; }

void Transform::LookAt(Vector3 point, Vector3 up) {
    if (Vector3 forward = point - Position(); forward != Vector3()) Rotation(Quaternion::LookRotation(forward, up));
}

Vector3 Transform::PointToWorld(Vector3 local) const {
    // Scale, rotation, position, from the innermost frame outwards: with scale 2, position (5, 0,
    // 0) and no rotation, (1, 0, 0) becomes (7, 0, 0). PointToLocal() undoes the steps in reverse
    // order, so both must change together.
    for (const Transform* frame = this; frame; frame = frame->_parent) {
        local = local * frame->_scale;
        if (!frame->_rotation.IsIdentity()) local = frame->_rotation.Rotate(local);
        local += frame->LocalPosition();
    }
    return local;
}

Transform::Place Transform::WorldPlace() const {
    Place place{{}, {1, 0, 0}, {0, 1, 0}};
    for (const Transform* frame = this; frame; frame = frame->_parent) {
        for (Vector3* vector : {&place.Origin, &place.Right, &place.Up}) {
            *vector = *vector * frame->_scale;
            if (!frame->_rotation.IsIdentity()) *vector = frame->_rotation.Rotate(*vector);
        }
        place.Origin += frame->LocalPosition();
    }
    return place;
}

Vector3 Transform::PointToLocal(Vector3 world) const {
    Vector3 point = _parent ? _parent->PointToLocal(world) : world;
    point -= LocalPosition();
    if (!_rotation.IsIdentity()) point = _rotation.Inverse().Rotate(point);
    return Unscale(point, _scale);
}

Ref<Transform> Transform::Root() const {
    const Transform* root = this;
    while (root->_parent) root = root->_parent;
    return const_cast<Transform*>(root);
}

bool Transform::IsChildOf(const Transform& ancestor) const {
    // The walk starts at the object itself, which therefore counts as its own child. Parent()
    // relies on that to refuse an object as its own parent.
    for (const Transform* above = this; above; above = above->_parent)
        if (above == &ancestor) return true;
    return false;
}

void Transform::Parent(Ref<Transform> parent, bool keepWorldPlace) {
    if (parent.Get() == _parent) return;
    if (parent && parent->IsChildOf(*this)) {
        LogError("An object cannot hang below itself", this);
        return;
    }
    if (_gameObject->_destroyed) return;

    // World values have to be read while the old parent still applies.
    Vector3 position = Position();
    Quaternion rotation = Rotation();
    Vector3 scale = WorldScale();
    Engine::Scene* scene = _gameObject->Scene();
    // Family() depends on _parent and _scene: the object must leave the old list before they
    // change, and join the new one after both are set.
    Family().Remove(this);
    _parent = parent.Get();
    _gameObject->_scene = _parent ? nullptr : scene;
    Family().Add(this);
    if (keepWorldPlace) {
        Position(position);
        Rotation(rotation);
        LocalScale(_parent ? Unscale(scale, _parent->WorldScale()) : scale);
    }
    Touch();
    _gameObject->UpdateActive();
}

std::size_t Transform::SiblingIndex() const {
    // Called for its side effect: closing the gaps renumbers _place, so C in [A, null, C] reports
    // 1 and not 2.
    Family().All();
    return _place;
}

void Transform::SiblingIndex(std::size_t index) {
    if (IsBeingDestroyed()) return;
    Family().Move(this, index);
    PictureChanged();
}

std::uint64_t Transform::Version() const {
    std::uint64_t version = 0;
    for (const Transform* above = this; above; above = above->_parent) version = std::max(version, above->_version);
    return version;
}

Vector3 Transform::RectLocalPosition() const {
    auto& rect = static_cast<const Engine::RectTransform&>(*this);
    Vector2 size = rect.ParentSize();
    // The pivot picks a point between the anchors. With both anchors at (1, 1), a parent of 200 by
    // 100 with pivot (0.5, 0.5) and an anchored position of (-10, -10), the result is (90, 40).
    Vector2 anchor = rect.AnchorMin() + (rect.AnchorMax() - rect.AnchorMin()) * rect.Pivot();
    return Vector3((anchor - rect.ParentPivot()) * size + rect.AnchoredPosition(), _position.Z);
}

const RectTransform* Transform::ParentRect() const {
    return _parent && _parent->_isRect ? static_cast<const Engine::RectTransform*>(_parent) : nullptr;
}

Vector2 RectTransform::ParentSize() const {
    const RectTransform* parent = ParentRect();
    return parent ? parent->Rect().Size() : Vector2();
}

Vector2 RectTransform::ParentPivot() const {
    const RectTransform* parent = ParentRect();
    return parent ? parent->_pivot : Vector2();
}

Rect RectTransform::Rect() const {
    Vector2 size = (_anchorMax - _anchorMin) * ParentSize() + _sizeDelta;
    return {-_pivot.X * size.X, -_pivot.Y * size.Y, size.X, size.Y};
}

void RectTransform::OffsetMin(Vector2 offset) {
    // The upper right corner must stay. At size delta 100, pivot 0.5 and anchored position 0,
    // raising the offset from -50 to -30 gives 80 and 10, and OffsetMax() remains 50.
    Vector2 moved = offset - OffsetMin();
    SizeDelta(_sizeDelta - moved);
    AnchoredPosition(_anchoredPosition + moved * (Vector2{1, 1} - _pivot));
}

void RectTransform::OffsetMax(Vector2 offset) {
    Vector2 moved = offset - OffsetMax();
    SizeDelta(_sizeDelta + moved);
    AnchoredPosition(_anchoredPosition + moved * _pivot);
}

void RectTransform::Size(Vector2 size) { SizeDelta(size - (_anchorMax - _anchorMin) * ParentSize()); }

std::array<Vector3, 4> RectTransform::WorldCorners() const {
    Engine::Rect rect = Rect();
    return {PointToWorld({rect.X, rect.Y}), PointToWorld({rect.X, rect.Top()}),
            PointToWorld({rect.Right(), rect.Top()}), PointToWorld({rect.Right(), rect.Y})};
}

}  // namespace Engine
