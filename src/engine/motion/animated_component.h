#pragma once

#include "engine/core/component.h"

namespace Engine {

/// Moves on with every frame while it is switched on: before the tweens, in game time.
class AnimatedComponent : public Component {
  public:
    void EngineEnabled() override;
    void EngineDisabled() override;

  private:
    friend class Animators;
    virtual void Advance(float seconds) = 0;
};

}  // namespace Engine
