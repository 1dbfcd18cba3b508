#pragma once

#include <string>

#include "engine/core/ref.h"

namespace Engine {
class Animator;
struct AnimatorStateInfo;
class SceneObject;
}  // namespace Engine

// What components play to hear the framework's messages.

class IGameLoaded {
  public:
    virtual ~IGameLoaded() = default;
    virtual void GameLoaded() = 0;
};

class ISceneLoaded {
  public:
    virtual ~ISceneLoaded() = default;
    virtual void SceneLoaded(const std::string& sceneName) = 0;
};

namespace Vantor {

class IPauseable {
  public:
    virtual ~IPauseable() = default;
    virtual void Paused() = 0;
    virtual void Resumed() = 0;
};

class ICopied {
  public:
    virtual ~ICopied() = default;
    virtual void Copied() = 0;
};

class ISelected {
  public:
    virtual ~ISelected() = default;
    virtual void Selected() = 0;
};

class IRelease {
  public:
    virtual ~IRelease() = default;
    virtual void Release() = 0;
};

class IEventFired {
  public:
    virtual ~IEventFired() = default;
    /// `message` names the game event.
    virtual void EventFired(const std::string& message) = 0;
};

class IGoalCompleted {
  public:
    virtual ~IGoalCompleted() = default;
    virtual void GoalCompleted(const std::string& goalName) = 0;
};

class IGoalCompletedWithTarget {
  public:
    virtual ~IGoalCompletedWithTarget() = default;
    virtual void GoalCompletedWithTarget(const std::string& goalName, Engine::Ref<Engine::SceneObject> target) = 0;
};

class IAnimationStarted {
  public:
    virtual ~IAnimationStarted() = default;
    virtual void AnimationStarted(Engine::Ref<Engine::Animator> animator,
                                  const Engine::AnimatorStateInfo& animationInfo) = 0;
};

class IAnimationCompleted {
  public:
    virtual ~IAnimationCompleted() = default;
    virtual void AnimationCompleted(Engine::Ref<Engine::Animator> animator,
                                    const Engine::AnimatorStateInfo& animationInfo) = 0;
};

class IAnimationKeyframe {
  public:
    virtual ~IAnimationKeyframe() = default;
    virtual void AnimationKeyframe(const std::string& keyframeEvent) = 0;
};

}  // namespace Vantor
