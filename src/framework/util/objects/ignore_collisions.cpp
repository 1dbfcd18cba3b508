/*
 * Switches off collisions between the object's own colliders and those it should ignore. The first
 * frame collects its own colliders, then pairs them with both lists; a later contact on a chosen
 * layer adds to the runtime list.
 */
#include "framework/util/objects/ignore_collisions.h"

#include "engine/core/scene_object.h"
#include "framework/util/objects/layer_mask_helper.h"

using Engine::Collider;
using Engine::Ref;

void IgnoreCollisions::DisableCollisionWithLists() {
    for (const Colliders* list : {&_ignoreColliders, &_runtimeIgnoreColliders})
        for (const Ref<Collider>& collider : *list) DisableCollisionWithSpecificCollider(collider);
}
void IgnoreCollisions::DisableCollisionWithSpecificCollider(Ref<Collider> collider) {
    for (const Ref<Collider>& mine : _myColliders) Engine::IgnoreCollision(mine, collider);
}
void IgnoreCollisions::AddAndDisableSpecificCollider(Ref<Collider> collider) {
    // Being on the list, a collider added before the first frame is still paired then, when
    // _myColliders has been filled.
    _runtimeIgnoreColliders.push_back(collider);
    DisableCollisionWithSpecificCollider(collider);
}

void IgnoreCollisions::EngineFirstFrame() {
    _myColliders = GameObject()->GetComponents<Collider>();
    DisableCollisionWithLists();
}
void IgnoreCollisions::EngineCollisionEntered(Ref<Collider> other) {
    if (LayerMaskHelper::Contains(_layerMask, other->GameObject())) AddAndDisableSpecificCollider(other);
}
