#pragma once

#include <vector>

#include "engine/physics/collider.h"

/// Makes the colliders of its object take no notice of those in its list, nor, after their first contact, of those on
/// the chosen layers.
class IgnoreCollisions : public Engine::Component {
  public:
    using Colliders = std::vector<Engine::Ref<Engine::Collider>>;

    void DisableCollisionWithLists();
    void DisableCollisionWithSpecificCollider(Engine::Ref<Engine::Collider> collider);
    void AddAndDisableSpecificCollider(Engine::Ref<Engine::Collider> collider);
    void OneEnable() { DisableCollisionWithLists(); }

    void EngineFirstFrame() override;
    void EngineCollisionEntered(Engine::Ref<Engine::Collider> other) override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_ignoreColliders", &IgnoreCollisions::_ignoreColliders)
            .Field("_layerMask", &IgnoreCollisions::_layerMask)
            .Operation("OneEnable", &IgnoreCollisions::OneEnable);
    }

  private:
    Colliders _ignoreColliders;
    int _layerMask = -1;
    Colliders _myColliders, _runtimeIgnoreColliders;
};
