#pragma once

#include <vector>

#include "engine/core/component.h"
#include "engine/maths/quaternion.h"
#include "engine/maths/vector.h"

namespace Engine {

class Scene;

/// Where a scene object is, and the tree that it hangs in.
class Transform : public Component {
  public:
    Vector3 LocalPosition() const { return _isRect ? RectLocalPosition() : _position; }
    void LocalPosition(Vector3 position);
    Quaternion LocalRotation() const { return _rotation; }
    void LocalRotation(Quaternion rotation);
    Vector3 LocalScale() const { return _scale; }
    void LocalScale(Vector3 scale);
    Vector3 LocalEulerAngles() const { return _rotation.EulerAngles(); }
    void LocalEulerAngles(Vector3 degrees) { LocalRotation(Quaternion::FromEuler(degrees)); }

    Vector3 Position() const;
    void Position(Vector3 position);
    Quaternion Rotation() const;
    void Rotation(Quaternion rotation);
    Vector3 EulerAngles() const { return Rotation().EulerAngles(); }
    void EulerAngles(Vector3 degrees) { Rotation(Quaternion::FromEuler(degrees)); }
    /// The product of all scales up to the root.
    Vector3 WorldScale() const;

    Vector3 Forward() const { return Rotation().Rotate({0, 0, 1}); }
    Vector3 Up() const { return Rotation().Rotate({0, 1, 0}); }
    Vector3 Right() const { return Rotation().Rotate({1, 0, 0}); }
    void LookAt(Vector3 point, Vector3 up = {0, 1, 0});

    Vector3 PointToWorld(Vector3 local) const;
    Vector3 PointToLocal(Vector3 world) const;
    /// Where its origin lies in the world, and one unit along its x and y axes.
    struct Place {
        Vector3 Origin, Right, Up;
    };
    Place WorldPlace() const;

    Ref<Transform> Parent() const { return _parent; }
    /// None makes it a root of its scene. Where it would hang below itself nothing changes.
    void Parent(Ref<Transform> parent, bool keepWorldPlace = true);
    Ref<Transform> Root() const;
    bool IsChildOf(const Transform& ancestor) const;

    std::size_t ChildCount() const { return Children().size(); }
    /// Throws std::out_of_range.
    Ref<Transform> Child(std::size_t index) const { return Children().at(index); }
    /// In sibling order. Good until the next change; copy it to change something on the way.
    const std::vector<Transform*>& Children() const { return _children.All(); }
    std::size_t SiblingIndex() const;
    /// Counted from 0; one beyond the end is the end.
    void SiblingIndex(std::size_t index);

    /// Grows whenever this or something above it is moved, turned, scaled or hung elsewhere.
    std::uint64_t Version() const;
    /// Whether that happened since the reader cleared the flag.
    bool Changed() const { return Version() != _seenVersion; }
    void ClearChanged() { _seenVersion = Version(); }

    void EngineFieldsChanged() override { Touch(); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Position", &Transform::_position)
            .Field("Rotation", &Transform::_rotation)
            .Field("Scale", &Transform::_scale);
    }

  protected:
    explicit Transform(bool isRect) : _isRect(isRect) {}
    void Touch() {
        PictureChanged();
        // One count for all, so that the newest change is the highest wherever the object hangs.
        _version = Running::Now->PictureChanges + 1;
    }
    const Engine::RectTransform* ParentRect() const;

    Vector3 _position;

  private:
    friend class Component;
    friend class SceneObject;
    friend class Scene;
    friend class World;
    friend void Destroy(Ref<SceneObject> object);
    Transform() = default;

    /// Siblings in order, cheap to take out of: the gap closes when somebody looks.
    class Siblings {
      public:
        void Add(Transform* transform);
        void Remove(Transform* transform);
        void Move(Transform* transform, std::size_t index);
        const std::vector<Transform*>& All() const {
            if (_gaps) Close();
            return _all;
        }

      private:
        void Close() const;
        mutable std::vector<Transform*> _all;
        mutable std::size_t _gaps = 0;
    };

    Vector3 RectLocalPosition() const;
    Siblings& Family() const;

    Quaternion _rotation;
    Vector3 _scale{1, 1, 1};
    Transform* _parent = nullptr;
    Siblings _children;
    std::size_t _place = 0;
    std::uint64_t _version = 1, _seenVersion = 0;
    bool _isRect = false;
};

/// The place of an interface element: a rectangle that is tied to its parent's.
class RectTransform : public Engine::Transform {
  public:
    /// Relative to the pivot.
    Engine::Rect Rect() const;

    Vector2 AnchorMin() const { return _anchorMin; }
    void AnchorMin(Vector2 anchor) { Change(_anchorMin, anchor); }
    Vector2 AnchorMax() const { return _anchorMax; }
    void AnchorMax(Vector2 anchor) { Change(_anchorMax, anchor); }
    Vector2 Pivot() const { return _pivot; }
    void Pivot(Vector2 pivot) { Change(_pivot, pivot); }
    /// From the anchors to the pivot.
    Vector2 AnchoredPosition() const { return _anchoredPosition; }
    void AnchoredPosition(Vector2 position) { Change(_anchoredPosition, position); }
    /// How much larger than the anchors' own rectangle.
    Vector2 SizeDelta() const { return _sizeDelta; }
    void SizeDelta(Vector2 size) { Change(_sizeDelta, size); }
    /// From the lower left anchor to the lower left corner, and from the upper right one to the upper right.
    Vector2 OffsetMin() const { return _anchoredPosition - _sizeDelta * _pivot; }
    void OffsetMin(Vector2 offset);
    Vector2 OffsetMax() const { return _anchoredPosition + _sizeDelta * (Vector2{1, 1} - _pivot); }
    void OffsetMax(Vector2 offset);

    /// Whatever the anchors are.
    void Size(Vector2 size);

    /// Bottom left, top left, top right, bottom right.
    std::array<Vector3, 4> WorldCorners() const;

    template <class Type>
    static void Describe(Type& type) {
        Transform::Describe(type);
        type.Field("AnchorMin", &RectTransform::_anchorMin)
            .Field("AnchorMax", &RectTransform::_anchorMax)
            .Field("Pivot", &RectTransform::_pivot)
            .Field("AnchoredPosition", &RectTransform::_anchoredPosition)
            .Field("SizeDelta", &RectTransform::_sizeDelta);
    }

  private:
    friend class Component;
    friend class Engine::Transform;
    RectTransform() : Engine::Transform(true) {}

    void Change(Vector2& value, Vector2 next) {
        if (value == next) return;
        value = next;
        Touch();
    }
    Vector2 ParentSize() const;
    Vector2 ParentPivot() const;

    Vector2 _anchorMin{0.5f, 0.5f}, _anchorMax{0.5f, 0.5f}, _pivot{0.5f, 0.5f}, _anchoredPosition, _sizeDelta{100, 100};
};

}  // namespace Engine
