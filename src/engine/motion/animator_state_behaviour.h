#pragma once

#include "engine/core/ref.h"
#include "engine/motion/animator_state_info.h"

namespace Engine {

class Animator;

/// Something that happens along with a state of an animator. Derive from it, describe and register the type, and name
/// it among the state's "Behaviours"; each animator has its own instance.
class AnimatorStateBehaviour {
  public:
    virtual ~AnimatorStateBehaviour() = default;

    virtual void EngineStateEntered(Ref<Animator>, const AnimatorStateInfo&, int /*layer*/) {}
    /// In every frame after the one in which the state was entered.
    virtual void EngineStateFrame(Ref<Animator>, const AnimatorStateInfo&, int /*layer*/) {}
    virtual void EngineStateExited(Ref<Animator>, const AnimatorStateInfo&, int /*layer*/) {}

    template <class Type>
    static void Describe(Type&) {}
};

}  // namespace Engine
