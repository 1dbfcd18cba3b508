/*
 * Declares an animator state behaviour that records its progress as bits in one integer and sends
 * messages as bits are added. The entry, frame and exit calls drive it, while the queries read the
 * bits or the animator's speed.
 */
#pragma once

#include <string>

#include "engine/core/component.h"
#include "engine/motion/animator_state_behaviour.h"

namespace Vantor::Anims {

// Bits that add up, so 3 is running and completed. Started is the absence of them all.
enum class AnimationProgressMask { Started = 0, Running = 1, Completed = 2, Looping = 4, Looped = 8 };

// Translated by MessageModeOf; a value added here needs a case there, or it reaches only the
// object itself.
enum class DispatchAnimationEventMode { GameObject, IncludeChildren, Parent, ParentAndChildren, Broadcast };

/// Sends `AnimationStarted` and `AnimationCompleted` for the state of an animator that it belongs to.
class DispatchAnimationEvents : public Engine::AnimatorStateBehaviour {
  public:
    /// 1 forwards, -1 backwards.
    int AnimationDirection() const;
    bool IsRunningForwards() const { return AnimationDirection() == 1; }
    bool IsRunningBackwards() const { return AnimationDirection() == -1; }
    bool IsRunning() const { return Has(AnimationProgressMask::Running); }
    // Stays true through later loops, until the state is entered again.
    bool IsCompleted() const { return Has(AnimationProgressMask::Completed); }
    /// Whether all of it was reached; `Started` only before anything else was.
    bool Has(AnimationProgressMask progress) const;
    std::string ToString() const;

    void EngineStateEntered(Engine::Ref<Engine::Animator> animator, const Engine::AnimatorStateInfo& state,
                            int layer) override;
    void EngineStateFrame(Engine::Ref<Engine::Animator> animator, const Engine::AnimatorStateInfo& state,
                          int layer) override;
    void EngineStateExited(Engine::Ref<Engine::Animator> animator, const Engine::AnimatorStateInfo& state,
                           int layer) override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_holdOnComplete", &DispatchAnimationEvents::_holdOnComplete)
            .Field("_fireAfterLoop", &DispatchAnimationEvents::_fireAfterLoop)
            .Field("_dispatchMode", &DispatchAnimationEvents::_dispatchMode);
    }

  private:
    void Run();
    void Complete();
    template <class TMessage>
    void Send() const;
    // Only adds bits. Entry clears them all, and Complete takes Looping away.
    void Set(AnimationProgressMask progress) { _progressMask |= static_cast<int>(progress); }

    bool _holdOnComplete = false;
    // When off, only the first start and completion are sent. When on, repeats send too, and
    // leaving the state goes through Complete even if it was completed.
    bool _fireAfterLoop = false;
    DispatchAnimationEventMode _dispatchMode = DispatchAnimationEventMode::GameObject;

    int _progressMask = 0;
    Engine::AnimatorStateInfo _stateInfo;
    // Set on entry; the direction queries and Send go through it and need that call first.
    Engine::Ref<Engine::Animator> _animator;
    int _layerIndex = 0;
    float _endPoint = 1;
};

}  // namespace Vantor::Anims
