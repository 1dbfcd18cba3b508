#pragma once

#include <cstdint>
#include <string>

#include "engine/motion/animator_state_info.h"
#include "framework/commands/handlers/abstract_handler.h"

namespace Vantor {
namespace Anims {

enum class AnimEventType { Completed, Started };

}  // namespace Anims

/// Runs when an animator's state starts or ends; without a state's name, whenever one ends.
class AnimationHandler : public AbstractHandler, public virtual IAnimationStarted, public virtual IAnimationCompleted {
  public:
    const std::string& Animation() const { return _animation; }
    /// An empty name is refused.
    void Animation(std::string stateName);

    void AnimationStarted(Engine::Ref<Engine::Animator> animator, const Engine::AnimatorStateInfo& state) override;
    void AnimationCompleted(Engine::Ref<Engine::Animator> animator, const Engine::AnimatorStateInfo& state) override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractHandler::Describe(type);
        type.Field("_animation", &AnimationHandler::_animation)
            .Field("_fullPathHash", &AnimationHandler::_fullPathHash)
            .Field("_eventType", &AnimationHandler::_eventType);
    }

  protected:
    virtual void OnAnimationStarted() {}
    virtual void OnAnimationCompleted() {}

  private:
    bool WaitsForEndOf(const Engine::AnimatorStateInfo& state) const;

    std::string _animation;
    /// 0 for any.
    std::int32_t _fullPathHash = 0;
    Anims::AnimEventType _eventType = Anims::AnimEventType::Completed;
};

/// Runs at the keyframe of its name, or else at all that its regular expression finds.
class AnimationKeyframeEventHandler : public AbstractHandler, public virtual IAnimationKeyframe {
  public:
    void AnimationKeyframe(const std::string& keyframeEvent) override;

    HandlerMessageType GetHelpTextType() const override;
    std::string GetHelpText() const override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractHandler::Describe(type);
        type.Field("_named", &AnimationKeyframeEventHandler::_named)
            .Field("_matchingRegex", &AnimationKeyframeEventHandler::_matchingRegex);
    }

  protected:
    void Refresh() override { _named.clear(); }

  private:
    bool Matches(const std::string& keyframeEvent) const;

    std::string _named;
    std::string _matchingRegex;
};

/// Turns the starts and ends of an animator's states into events that a scene can wire.
class AnimationEventHandler : public Engine::Component,
                              public virtual IAnimationStarted,
                              public virtual IAnimationCompleted,
                              public virtual ITargetComponent {
  public:
    using AnimationEvent = Engine::CallbackList<void(Engine::Ref<Engine::Animator>, const Engine::AnimatorStateInfo&)>;
    using NamedAnimationEvent = Engine::CallbackList<void(const std::string&)>;

    const std::string& AnimationState() const { return _stateName; }
    /// An empty name is refused.
    void AnimationState(std::string stateName);
    Engine::Ref<Engine::Component> TargetComponent() const override { return _target; }

    void AnimationStarted(Engine::Ref<Engine::Animator> animator, const Engine::AnimatorStateInfo& state) override;
    void AnimationCompleted(Engine::Ref<Engine::Animator> animator, const Engine::AnimatorStateInfo& state) override;

    AnimationEvent OnAnyStarted, OnAnyCompleted;
    NamedAnimationEvent OnStarted, OnCompleted;

    template <class Type>
    static void Describe(Type& type) {
        using Self = AnimationEventHandler;
        type.Field("_stateName", &Self::_stateName)
            .Field("OnAnyStarted", &Self::OnAnyStarted)
            .Field("OnStarted", &Self::OnStarted)
            .Field("OnAnyCompleted", &Self::OnAnyCompleted)
            .Field("OnCompleted", &Self::OnCompleted)
            .Field("_target", &Self::_target);
    }

  protected:
    virtual void OnAnimationStarted() {}
    virtual void OnAnimationCompleted() {}

  private:
    std::string _stateName;
    Engine::Ref<Engine::Component> _target;
};

}  // namespace Vantor
