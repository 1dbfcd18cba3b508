#pragma once

#include <functional>
#include <string>

#include "engine/core/task.h"

namespace Engine {
class RectTransform;
class SceneObject;
class Transform;
template <class T>
class Ref;
}  // namespace Engine

class ISingleton {
  public:
    virtual ~ISingleton() = default;
    /// Once, when the instance is destroyed or the application quits.
    virtual void OnShutdown() = 0;
};

namespace Vantor {

class IManagedBehaviour {
  public:
    virtual ~IManagedBehaviour() = default;
    virtual const std::string& Tag() const = 0;
    /// Qualified by its namespace: "Vantor.Game".
    virtual const std::string& TypeName() const = 0;
    virtual Engine::Ref<Engine::SceneObject> GameObject() const = 0;
    virtual Engine::Ref<Engine::Transform> Transform() const = 0;
    virtual Engine::Ref<Engine::RectTransform> RectTransform() const = 0;
    /// Whether it plays a comparer role.
    virtual bool IsComparable() const = 0;
};

/// Tasks that stand still while their component is paused, and simple timers.
class IManagedCoroutine {
  public:
    virtual ~IManagedCoroutine() = default;
    virtual bool IsCoroutinePaused() const = 0;
    virtual bool IsCoroutineStopped() const = 0;
    virtual void PauseCoroutine() = 0;
    virtual void ResumeCoroutine() = 0;
    virtual Engine::TaskHandle StartPausableCoroutine(Engine::Task task) = 0;
    virtual Engine::TaskHandle PauseForSeconds(float seconds) = 0;
    virtual Engine::TaskHandle WaitForSeconds(float seconds, std::function<bool()> breakOut = {}) = 0;
    virtual Engine::TaskHandle AfterSeconds(float seconds, std::function<void()> callback,
                                            std::function<bool()> breakOut = {}) = 0;
};

/// Learns that the game is being closed.
class IGameReset {
  public:
    virtual ~IGameReset() = default;
    /// Nothing is unloaded yet.
    virtual void PreGameReset() = 0;
    virtual void PostGameReset() = 0;
};

}  // namespace Vantor
