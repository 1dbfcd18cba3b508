#pragma once

#include "engine/core/transform.h"

namespace Engine {

/// Marks an object as one that walks about. It finds no paths: it can only be put somewhere.
class NavMeshAgent : public Component {
  public:
    /// False, and it stays, while it is switched off.
    bool Warp(Vector3 position) {
        if (ActiveAndEnabled()) Transform()->Position(position);
        return ActiveAndEnabled();
    }

    template <class Type>
    static void Describe(Type&) {}
};

}  // namespace Engine
