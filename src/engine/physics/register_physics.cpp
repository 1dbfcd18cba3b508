#include "engine/physics/register_physics.h"

#include "engine/physics/collider.h"
#include "engine/physics/nav_mesh_agent.h"
#include "engine/physics/rigidbody_2d.h"
#include "engine/types/json.h"

namespace Engine {

void RegisterPhysics() { Register<SphereCollider, BoxCollider, Rigidbody2D, Hinge2D, NavMeshAgent>(); }

}  // namespace Engine
