#include "framework/commands/handlers/animation_handlers.h"

#include <unicode/regex.h>

#include "engine/motion/animator.h"
#include "framework/core/refuse.h"
#include "framework/events/animation/dispatch_animation_keyframe_events.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor {
namespace {

using Engine::AnimatorStateInfo;

bool IsState(const AnimatorStateInfo& state, const std::string& name) { return !name.empty() && state.IsName(name); }

bool IsStateName(const std::string& name, const Engine::Component& listener) {
    Log::ErrorIf("Anim", name.empty(), "Animation state as null. Can't listen to animation events without the name",
                 listener.GameObject());
    return !name.empty();
}

}  // namespace

void AnimationHandler::Animation(std::string stateName) {
    if (IsStateName(stateName, *this)) _animation = std::move(stateName);
}

void AnimationHandler::AnimationStarted(Engine::Ref<Engine::Animator>, const AnimatorStateInfo& state) {
    if (_eventType != Anims::AnimEventType::Started || !IsState(state, _animation)) return;
    OnAnimationStarted();
    Run();
}

void AnimationHandler::AnimationCompleted(Engine::Ref<Engine::Animator>, const AnimatorStateInfo& state) {
    if (!WaitsForEndOf(state)) return;
    OnAnimationCompleted();
    Run();
}

bool AnimationHandler::WaitsForEndOf(const AnimatorStateInfo& state) const {
    if (_animation.empty()) return true;
    return _eventType == Anims::AnimEventType::Completed && state.IsName(_animation) &&
           (_fullPathHash == 0 || _fullPathHash == state.FullPathHash);
}

void AnimationKeyframeEventHandler::AnimationKeyframe(const std::string& keyframeEvent) {
    if (Matches(keyframeEvent)) Run();
}

bool AnimationKeyframeEventHandler::Matches(const std::string& keyframeEvent) const {
    if (!_named.empty()) return StringExtensions::EqualsInvariant(keyframeEvent, _named);
    if (_matchingRegex.empty()) return false;

    UErrorCode status = U_ZERO_ERROR;
    const icu::UnicodeString text = icu::UnicodeString::fromUTF8(keyframeEvent);
    icu::RegexMatcher matcher(icu::UnicodeString::fromUTF8(_matchingRegex), text, 0, status);
    if (U_SUCCESS(status)) return matcher.find(status);
    Log::Error("Anim", "'" + _matchingRegex + "' is no regular expression", this);
    return false;
}

HandlerMessageType AnimationKeyframeEventHandler::GetHelpTextType() const {
    if (!GameObject()->GetComponentInParent<DispatchAnimationKeyframeEvents>()) return HandlerMessageType::Error;
    return GameObject()->ActiveInHierarchy() ? HandlerMessageType::Info : HandlerMessageType::Warning;
}

std::string AnimationKeyframeEventHandler::GetHelpText() const {
    auto dispatcher = GameObject()->GetComponentInParent<DispatchAnimationKeyframeEvents>();
    switch (GetHelpTextType()) {
        case HandlerMessageType::Error:
            return "There is no 'Vantor.DispatchAnimationKeyframeEvents' component above this component" +
                   GameObjectName() + ". I will never recieve any keyframe event messages :(";
        case HandlerMessageType::Warning:
            return "The dispatcher on the parent object '" + dispatcher->GameObjectName() +
                   " is disabled, so we will not hear about any animation keyframe events";
        case HandlerMessageType::Info:
            return "Commands will run when the Animation component on '" + dispatcher->GameObjectName() +
                   "' dispatches a GameEvent.\n\nThe event name should match, otherwise the event will be ignored";
    }
    return "Unhandled message type";
}

void AnimationEventHandler::AnimationState(std::string stateName) {
    if (IsStateName(stateName, *this)) _stateName = std::move(stateName);
}

void AnimationEventHandler::AnimationStarted(Engine::Ref<Engine::Animator> animator, const AnimatorStateInfo& state) {
    OnAnyStarted(animator, state);
    if (!IsState(state, _stateName)) return;
    OnAnimationStarted();
    OnStarted(_stateName);
}

void AnimationEventHandler::AnimationCompleted(Engine::Ref<Engine::Animator> animator, const AnimatorStateInfo& state) {
    OnAnyCompleted(animator, state);
    if (!IsState(state, _stateName)) return;
    OnAnimationCompleted();
    OnCompleted(_stateName);
}

}  // namespace Vantor
