#pragma once

#include <concepts>
#include <string_view>

#include "engine/motion/animator_state_info.h"
#include "framework/events/messages/message_dispatcher.h"
#include "framework/events/messages/message_roles.h"

/// Named like the operations that they call, which would hide them inside of a component.
namespace Messages {

class Copied : public Vantor::Events::RoleMessage<&Vantor::ICopied::Copied> {};
class Selected : public Vantor::Events::RoleMessage<&Vantor::ISelected::Selected> {};
class Pause : public Vantor::Events::RoleMessage<&Vantor::IPauseable::Paused> {};
class Resume : public Vantor::Events::RoleMessage<&Vantor::IPauseable::Resumed> {};
class Release : public Vantor::Events::RoleMessage<&Vantor::IRelease::Release> {};
/// With the name of the game event.
class EventFired : public Vantor::Events::RoleMessage<&Vantor::IEventFired::EventFired> {};
/// With the goal's name.
class GoalCompleted : public Vantor::Events::RoleMessage<&Vantor::IGoalCompleted::GoalCompleted> {};
/// With the goal's name and the scene object that it aimed at.
class GoalCompletedWithTarget
    : public Vantor::Events::RoleMessage<&Vantor::IGoalCompletedWithTarget::GoalCompletedWithTarget> {};

/// In texts they go without the namespace.
template <std::derived_from<Vantor::Events::BaseMessageDispatcher> TMessage>
constexpr std::string_view TypeName(std::type_identity<TMessage>) {
    constexpr std::string_view signature = __PRETTY_FUNCTION__, before = "TMessage = Messages::";
    constexpr std::size_t start = signature.find(before) + before.size();
    return signature.substr(start, signature.find_first_of(";]", start) - start);
}

}  // namespace Messages

namespace Vantor::Events {

/// A game is ready to be played.
class GameLoaded : public RoleMessage<&IGameLoaded::GameLoaded> {};
/// With the scene's name.
class SceneLoaded : public RoleMessage<&ISceneLoaded::SceneLoaded> {};

/// With the animator and its state, as it was entered.
template <auto Operation>
class AnimationMessage : public RoleMessage<Operation> {
  protected:
    void DispatchInternal(const Engine::SceneObject& target, const MessageArguments& arguments) override {
        if (this->template ValidateMessageArg<Engine::Ref<Engine::Animator>>(arguments, 0) &&
            this->template ValidateMessageArg<Engine::AnimatorStateInfo>(arguments, 1))
            RoleMessage<Operation>::DispatchInternal(target, arguments);
    }
};
class AnimationStarted : public AnimationMessage<&IAnimationStarted::AnimationStarted> {};
class AnimationCompleted : public AnimationMessage<&IAnimationCompleted::AnimationCompleted> {};

/// With the keyframe event's name.
class AnimationKeyframe : public RoleMessage<&IAnimationKeyframe::AnimationKeyframe> {
  protected:
    void DispatchInternal(const Engine::SceneObject& target, const MessageArguments& arguments) override {
        if (ValidateMessageArg<std::string>(arguments, 0)) RoleMessage::DispatchInternal(target, arguments);
    }
};

}  // namespace Vantor::Events
