#pragma once

#include "framework/core/actors/moveable_behaviour.h"

namespace Vantor {

/// Somebody or something that acts in the world.
class Entity : public MoveableBehaviour {
  protected:
    Entity() = default;
    void OnRegister() override;
};

}  // namespace Vantor
