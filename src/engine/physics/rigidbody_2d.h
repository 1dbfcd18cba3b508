#pragma once

#include <algorithm>

#include "engine/core/component.h"
#include "engine/maths/vector.h"

namespace Engine {

/// Moves its object in the plane: by gravity, by its speed, and by what it hangs on. Moving the transform moves it too.
class Rigidbody2D : public Component {
  public:
    /// Speeds are in units of the world a second.
    Vector2 Velocity() const { return _velocity; }
    void Velocity(Vector2 velocity) { _velocity = velocity; }
    /// Degrees a second, counter-clockwise.
    float AngularVelocity() const { return _angularVelocity; }
    void AngularVelocity(float velocity) { _angularVelocity = velocity; }

    /// Of an earth whose things fall 9.81 units a second faster each second.
    float GravityScale() const { return _gravityScale; }
    void GravityScale(float scale) { _gravityScale = scale; }
    /// Neither gravity nor anything that it hangs on moves it then, only its own speed.
    bool IsKinematic() const { return _isKinematic; }
    void IsKinematic(bool isKinematic) { _isKinematic = isKinematic; }

    /// A sudden push, its direction relative to how the body is turned.
    void AddRelativeImpulse(Vector2 impulse);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Mass", &Rigidbody2D::_mass)
            .Field("GravityScale", &Rigidbody2D::_gravityScale)
            .Field("IsKinematic", &Rigidbody2D::_isKinematic)
            .Field("Drag", &Rigidbody2D::_drag)
            .Field("AngularDrag", &Rigidbody2D::_angularDrag)
            .Field("Velocity", &Rigidbody2D::_velocity)
            .Field("AngularVelocity", &Rigidbody2D::_angularVelocity)
            .Operation("AddRelativeImpulse", &Rigidbody2D::AddRelativeImpulse);
    }

  private:
    friend class Physics2D;

    void JoinModules() final;
    void LeaveModules() final;

    /// A body without weight could not be moved.
    static constexpr float LeastMass = 1e-3f;
    float Mass() const { return std::max(_mass, LeastMass); }

    Vector2 _velocity;
    float _angularVelocity = 0;
    float _mass = 1, _gravityScale = 1;
    float _drag = 0, _angularDrag = 0.05f;
    bool _isKinematic = false;
};

/// Hangs the body of its object on the place where one point of it is when both are switched on, and anew whenever the
/// body stops being kinematic. It goes with whatever the object hangs in, as when the window changes its size.
class Hinge2D : public Component {
  public:
    template <class Type>
    static void Describe(Type& type) {
        type.Field("Anchor", &Hinge2D::_anchor);
    }

    /// In the object's own space.
    Vector2 Anchor() const { return _anchor; }
    void Anchor(Vector2 anchor) { _anchor = anchor; }

  private:
    void JoinModules() final;
    void LeaveModules() final;

    Vector2 _anchor;
};

}  // namespace Engine
