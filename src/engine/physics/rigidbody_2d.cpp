#include "engine/physics/rigidbody_2d.h"

#include "engine/core/scene_object.h"
#include "engine/physics/physics_2d.h"

namespace Engine {

void Rigidbody2D::AddRelativeImpulse(Vector2 impulse) {
    _velocity += Transform()->Rotation().Rotate(Vector3(impulse)).XY() / Mass();
}

void Rigidbody2D::JoinModules() { Application::Current().Get<Physics2D>().Add(*this); }
void Rigidbody2D::LeaveModules() { Application::Current().Get<Physics2D>().Remove(*this); }

void Hinge2D::JoinModules() { Application::Current().Get<Physics2D>().Add(*this); }
void Hinge2D::LeaveModules() { Application::Current().Get<Physics2D>().Remove(*this); }

}  // namespace Engine
