#pragma once

#include "engine/core/scene.h"
#include "framework/core/managed_behaviour.h"

namespace Vantor {

/// Where the one instance of a type is remembered.
struct SingletonSlot {
    Engine::Ref<Engine::Component> Instance;
    bool ApplicationIsQuitting = false;

    static SingletonSlot& Of(const Engine::StaticType& type);

    /// The T that is known, else an active one of the open scenes, else a new one that outlives scene loads. None once
    /// the application is quitting, with a warning.
    template <class T>
    static Engine::Ref<T> FindOrCreate() {
        SingletonSlot& slot = Of(Engine::StaticTypeOf<T>);
        if (!slot.Instance && slot.CanCreate(Engine::TypeOf<T>())) {
            slot.Instance = Engine::FindComponent<T>();
            if (!slot.Instance) slot.Instance = Create<T>();
        }
        return static_cast<T*>(slot.Instance.Get());
    }

  private:
    template <class T>
    static Engine::Ref<T> Create() {
        auto object = Engine::SceneObject::Create(Engine::TypeOf<T>().Name());
        Engine::KeepAcrossLoads(object);
        return object->template AddComponent<T>();
    }
    bool CanCreate(const Engine::TypeInfo& type) const;
};

/// What all singletons have in common, whatever their type.
class AbstractSingleton : public ManagedBehaviour, public virtual ISingleton {
  public:
    virtual bool IsAvailable() const { return true; }
    bool IsInitialised() const { return _isInitialised; }
    /// Another component of this type was first.
    bool IsDuplicate() const { return _slot.Instance && _slot.Instance.Get() != this; }
    void OnShutdown() override {}

    void EngineDisabled() override;
    void EngineDestroyed() override;
    void EngineQuit() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_destroyOnDisable", &AbstractSingleton::_destroyOnDisable)
            .Field("_isPersistent", &AbstractSingleton::_isPersistent);
    }

  protected:
    explicit AbstractSingleton(const Engine::StaticType& type) : _slot(SingletonSlot::Of(type)) {}
    void OnStartInternal() override;

  private:
    void LeaveSlot();

    SingletonSlot& _slot;
    bool _destroyOnDisable = false;
    bool _isPersistent = false;
    bool _isInitialised = false;
};

}  // namespace Vantor

/// The single component of type T: `class Clock : public Singleton<Clock>` is found as `Clock::Instance()`, in the open
/// scenes or else made on an object of its own that outlives scene loads.
template <class T>
class Singleton : public Vantor::AbstractSingleton {
  public:
    /// None once the application is quitting.
    static Engine::Ref<T> Instance() { return Vantor::SingletonSlot::FindOrCreate<T>(); }
    /// Never makes one.
    static bool HasInstance() { return static_cast<bool>(Vantor::SingletonSlot::Of(Engine::StaticTypeOf<T>).Instance); }
    static bool ValidateInstance() { return HasInstance(); }

  protected:
    Singleton() : AbstractSingleton(Engine::StaticTypeOf<T>) {}
};
