/*
 * Turns the entry, frame and exit calls of an animator state into started and completed messages.
 * Entry clears the progress bits and stores the animator, state and layer that the later calls
 * use. Frames then lead to Run or Complete, which check the bits before they send, so that a
 * message isn't repeated on each frame.
 */
#include "framework/events/animation/dispatch_animation_events.h"

#include "engine/motion/animator.h"
#include "framework/events/messages/framework_messages.h"
#include "framework/events/messages/messenger_extensions.h"

namespace Vantor::Anims {
namespace {

Events::DispatchMode MessageModeOf(DispatchAnimationEventMode mode) {
    using enum Events::DispatchMode;
    switch (mode) {
        case DispatchAnimationEventMode::IncludeChildren:
            return SelfAndChildren;
        case DispatchAnimationEventMode::Parent:
            return Parent;
        case DispatchAnimationEventMode::ParentAndChildren:
            return ParentAndChildren;
        case DispatchAnimationEventMode::Broadcast:
            return Broadcast;
        // GameObject ends up here, and so does a mode without a case of its own.
        default:
            return Self;
    }
}

}  // namespace

// A speed of 0 counts as forwards. Needs the animator that entry stores.
int DispatchAnimationEvents::AnimationDirection() const { return _animator->Speed() >= 0 ? 1 : -1; }

bool DispatchAnimationEvents::Has(AnimationProgressMask progress) const {
    int wanted = static_cast<int>(progress);
    // Zero needs its own test, since masking with 0 would match any progress. With a mask of 3,
    // Running gives 3 & 1 == 1 and holds, while Looping gives 3 & 4 == 0 and doesn't.
    return wanted == 0 ? _progressMask == 0 : (_progressMask & wanted) == wanted;
}
std::string DispatchAnimationEvents::ToString() const {
    return Engine::NameOf(static_cast<AnimationProgressMask>(_progressMask));
}

void DispatchAnimationEvents::EngineStateEntered(Engine::Ref<Engine::Animator> animator,
                                                 const Engine::AnimatorStateInfo& state, int layer) {
    _animator = animator;
    // Not refreshed by later frames, so messages carry the state as it was on entry.
    _stateInfo = state;
    _layerIndex = layer;
    _progressMask = 0;
}
void DispatchAnimationEvents::EngineStateFrame(Engine::Ref<Engine::Animator>, const Engine::AnimatorStateInfo& state,
                                               int) {
    _endPoint = IsRunningForwards() ? 1 : 0;
    if (state.NormalizedTime < _endPoint) Run();
    else Complete();
}
void DispatchAnimationEvents::EngineStateExited(Engine::Ref<Engine::Animator>, const Engine::AnimatorStateInfo&, int) {
    // A state left early still reports its completion here.
    if (!IsCompleted() || _fireAfterLoop) Complete();
}

void DispatchAnimationEvents::Run() {
    if (!IsRunning()) {
        Set(AnimationProgressMask::Running);
        Send<Events::AnimationStarted>();
    }
    // Being below the end point after a completion means that the state plays again. The mask goes
    // from 3 to 7, and the Looping bit stops further frames of that round.
    if (!IsCompleted() || Has(AnimationProgressMask::Looping)) return;
    Set(AnimationProgressMask::Looping);
    if (_fireAfterLoop) Send<Events::AnimationStarted>();
}

void DispatchAnimationEvents::Complete() {
    if (!IsCompleted()) {
        Set(AnimationProgressMask::Completed);
        Send<Events::AnimationCompleted>();
    }
    // Comes before the loop check, so it runs on every call and not just on the first completion.
    if (_holdOnComplete) _animator->Play(_stateInfo.FullPathHash, _layerIndex);
    if (!Has(AnimationProgressMask::Looping) || Has(AnimationProgressMask::Looped)) return;
    // Ends the first repeat: 7 loses the 4 and gains the 8, which makes 11.
    _progressMask &= ~static_cast<int>(AnimationProgressMask::Looping);
    Set(AnimationProgressMask::Looped);
    if (_fireAfterLoop) Send<Events::AnimationCompleted>();
}

template <class TMessage>
void DispatchAnimationEvents::Send() const {
    Engine::Ref<Engine::SceneObject> object = _animator->GameObject();
    Events::DispatchMode mode = MessageModeOf(_dispatchMode);
    bool goesUp = mode == Events::DispatchMode::Parent || mode == Events::DispatchMode::ParentAndChildren;
    // The upward modes send nothing from an object without a parent.
    if (goesUp && !object->Transform()->Parent()) return;
    MessengerExtensions::Dispatch<TMessage>(object, mode, {_animator, _stateInfo});
}

}  // namespace Vantor::Anims
