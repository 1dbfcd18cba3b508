#pragma once

#include "engine/core/component.h"

namespace Engine {

/// Moves on with every frame while it is switched on: before the tweens, in game time.
class AnimatedComponent : public Component {
  protected:
    /// Held while an animation begins. What it calls then may begin another, but throws when that goes on and on.
    class Beginning {
      public:
        explicit Beginning(AnimatedComponent& one);
        ~Beginning() { --_one._beginnings; }
        Beginning(const Beginning&) = delete;
        Beginning& operator=(const Beginning&) = delete;

      private:
        AnimatedComponent& _one;
    };

  private:
    friend class Animators;

    void JoinModules() final;
    void LeaveModules() final;

    virtual void Advance(float seconds) = 0;

    int _beginnings = 0;
};

}  // namespace Engine
