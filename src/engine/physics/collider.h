#pragma once

#include "engine/core/component.h"
#include "engine/maths/quaternion.h"
#include "engine/maths/vector.h"

namespace Engine {

/// A shape in space, one of many on an object if need be. A trigger is a volume that notices bodies: the components of
/// both objects learn who came and who left. All others are bodies; two that begin to touch tell their objects too.
/// Only code moves them.
class Collider : public Component {
  public:
    bool IsTrigger() const { return _isTrigger; }
    void IsTrigger(bool isTrigger) { _isTrigger = isTrigger; }
    /// In the object's own space.
    Vector3 Center() const { return _center; }
    void Center(Vector3 center) { _center = center; }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("IsTrigger", &Collider::_isTrigger).Field("Center", &Collider::_center);
    }

  protected:
    friend class Colliders;

    /// A turned box with round corners: a ball has no extents, a box no radius.
    struct Shape {
        Vector3 Center;
        Quaternion Rotation;
        Vector3 Extents;
        float Radius = 0;
    };
    /// In world space; the centre and rotation are filled in already.
    virtual void Form(Shape& shape, Vector3 worldScale) const = 0;

  private:
    void JoinModules() final;
    void LeaveModules() final;

    bool _isTrigger = false;
    Vector3 _center;
};

class SphereCollider : public Collider {
  public:
    float Radius() const { return _radius; }
    void Radius(float radius) { _radius = radius; }

    template <class Type>
    static void Describe(Type& type) {
        Collider::Describe(type);
        type.Field("Radius", &SphereCollider::_radius);
    }

  protected:
    void Form(Shape& shape, Vector3 worldScale) const override;

  private:
    float _radius = 0.5f;
};

class BoxCollider : public Collider {
  public:
    Vector3 Size() const { return _size; }
    void Size(Vector3 size) { _size = size; }
    /// Half the size.
    Vector3 Extents() const { return _size / 2; }

    template <class Type>
    static void Describe(Type& type) {
        Collider::Describe(type);
        type.Field("Size", &BoxCollider::_size);
    }

  protected:
    void Form(Shape& shape, Vector3 worldScale) const override;

  private:
    Vector3 _size{1, 1, 1};
};

/// From now on these two take no notice of each other.
void IgnoreCollision(Ref<Collider> one, Ref<Collider> other);
/// Whether a collider of each touched the other's in the last step.
bool AreTouching(const SceneObject& one, const SceneObject& other);

}  // namespace Engine
