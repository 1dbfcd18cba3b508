#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/ref.h"
#include "engine/core/task.h"
#include "engine/core/type_of.h"

namespace Engine {

class Collider;
class RectTransform;
class SceneObject;
class Transform;

/// What a scene object does. Derive from it, override what the engine shall call, and `SceneObject::AddComponent` it.
class Component : public Object {
  public:
    ~Component() override;

    Ref<SceneObject> GameObject() const;
    Ref<Engine::Transform> Transform() const;
    /// None on an object that is not part of the interface.
    Ref<Engine::RectTransform> RectTransform() const;

    /// The name of its scene object.
    const std::string& Name() const;

    bool Enabled() const { return Has(IsEnabled); }
    void Enabled(bool enabled);
    /// Enabled, on an object that is active in the hierarchy, and not destroyed.
    bool ActiveAndEnabled() const { return (_state & (IsOn | IsDestroyed)) == IsOn; }
    /// Destroyed in this frame; references still read it until the frame ends.
    bool IsBeingDestroyed() const { return Has(IsDestroyed); }

    /// Runs the first step inside the call. On an inactive object nothing starts: a line in the log and an ended
    /// handle.
    TaskHandle StartTask(Task task);
    void StopAllTasks();

    /// After that much game time, also when the object is inactive then; ends with the component.
    void CallAfter(double seconds, Callback<void()> callback);
    void CancelDelayedCalls();

    // What the engine calls; docs/architecture.md tells when.
    virtual void EngineCreated() {}
    virtual void EngineEnabled() {}
    virtual void EngineFirstFrame() {}
    virtual void EngineFixedFrame() {}
    virtual void EngineFrame() {}
    virtual void EngineAfterFrame() {}
    virtual void EngineDisabled() {}
    virtual void EngineDestroyed() {}
    virtual void EngineTriggerEntered(Ref<Collider>) {}
    virtual void EngineTriggerExited(Ref<Collider>) {}
    virtual void EngineCollisionEntered(Ref<Collider>) {}
    /// Its described fields were written from outside while it lives: by an animation, say.
    virtual void EngineFieldsChanged() { PictureChanged(); }
    virtual void EngineFocus(bool /*hasFocus*/) {}
    virtual void EnginePause(bool /*isPaused*/) {}
    virtual void EngineQuit() {}

    /// Makes one that no object has yet; scene objects use it.
    template <class T>
    static T* New() {
        T* component = new T;
        // T may have members of the same names.
        Component* base = component;
        base->_type = &TypeOf<T>();
        base->Own();
        base->_callbacks = CallbacksOf<T>();
        return component;
    }

  protected:
    Component() = default;

  private:
    friend void Destroy(Ref<Component> component);
    friend class SceneObject;
    friend class Transform;
    friend class Application;
    friend class Tasks;
    friend class World;

    enum State : std::uint8_t {
        IsEnabled = 1,
        IsCreated = 2,
        IsOn = 4,
        IsDestroyed = 8,
        IsStarted = 16,
        IsQueued = 32,
    };
    /// The repeated callbacks that a type overrides; only these are visited.
    enum Callbacks : std::uint8_t { FirstFrame = 1, FixedFrame = 2, Frame = 4, AfterFrame = 8 };

    template <class T>
    static constexpr std::uint8_t CallbacksOf() {
        auto overridden = []<class Class>(void (Class::*)(), int callback) {
            return std::is_same_v<Class, Component> ? 0 : callback;
        };
        return overridden(&T::EngineFirstFrame, FirstFrame) | overridden(&T::EngineFixedFrame, FixedFrame) |
               overridden(&T::EngineFrame, Frame) | overridden(&T::EngineAfterFrame, AfterFrame);
    }

    const std::string& ObjectName() const final { return Name(); }

    /// For the engine's own components, which its modules keep in lists: called before `EngineEnabled` and before
    /// `EngineDisabled`. They override these as final, so that no list depends on what a derived class does.
    virtual void JoinModules() {}
    virtual void LeaveModules() {}

    /// Calls enabled or disabled where what they speak of has changed.
    void UpdateOn();
    bool Has(State state) const { return _state & state; }
    void Set(State state, bool on) { _state = on ? _state | state : _state & ~state; }
    bool CanCall() const { return (_state & (IsOn | IsDestroyed | IsStarted)) == (IsOn | IsStarted); }

    SceneObject* _gameObject = nullptr;
    std::unique_ptr<std::vector<std::shared_ptr<TaskState>>> _tasks;
    std::uint8_t _state = IsEnabled;
    std::uint8_t _callbacks = 0;
};

}  // namespace Engine
