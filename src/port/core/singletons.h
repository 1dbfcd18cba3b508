#pragma once

#include "engine/core/log.h"
#include "engine/core/runtime.h"
#include "engine/core/scene.h"

/// The port layer's own ways to have one component of a kind. The framework's `::Singleton<T>` is another thing, and
/// the two are never mixed.
namespace _PlenvoStudio::PLCoreUtils::Core {

/// Where the one T is remembered.
template <class T>
Engine::Ref<T>& SlotOf() {
    struct Slot {
        Engine::Ref<T> Instance;
    };
    return Engine::RunState<Slot>().Instance;
}

template <class T>
Engine::Ref<T> CreateOnOwnObject() {
    return Engine::SceneObject::Create(Engine::TypeOf<T>().Name())->template AddComponent<T>();
}

/// The T that is known, else the first of the open scenes, else a new one.
template <class T>
Engine::Ref<T> FindOrCreate() {
    Engine::Ref<T>& instance = SlotOf<T>();
    if (!instance) instance = Engine::FindComponent<T>();
    if (!instance) instance = CreateOnOwnObject<T>();
    return instance;
}

/// The first one that is created outlives scene loads; a later one takes its whole object away.
template <class T>
class PersistentSingleton : public Engine::Component {
  public:
    static Engine::Ref<T> Instance() { return FindOrCreate<T>(); }
    static bool IsNull() { return !SlotOf<T>(); }

    void EngineCreated() override {
        if (IsNull()) SlotOf<T>() = static_cast<T*>(this);
        if (SlotOf<T>().Get() != this) return Engine::Destroy(GameObject());
        Transform()->Parent(nullptr);
        Engine::KeepAcrossLoads(GameObject());
    }

    template <class Type>
    static void Describe(Type&) {}
};

/// The last one that is created counts.
template <class T>
class Singleton : public Engine::Component {
  public:
    static Engine::Ref<T> Instance() { return FindOrCreate<T>(); }

    void EngineCreated() override { SlotOf<T>() = static_cast<T*>(this); }
};

/// Where the open scenes hold several, they all give way to a new one.
template <class T>
class SingletonAsComponent : public Engine::Component {
  public:
    static Engine::Ref<T> Instance() { return SingletonInstance(); }
    static void Instance(Engine::Ref<T> instance) { SingletonInstance(instance); }

  protected:
    static void SingletonInstance(Engine::Ref<T> instance) { SlotOf<T>() = instance; }
    static Engine::Ref<T> SingletonInstance() {
        Engine::Ref<T>& instance = SlotOf<T>();
        if (instance) return instance;
        const std::vector<Engine::Ref<T>> found = Engine::FindComponents<T>();
        if (found.size() == 1) return instance = found.front();
        if (!found.empty())
            Engine::LogError("Already one singleton of " + Engine::TypeOf<T>().Name() +
                             " in this scene. Only 1 singleton at the time :)");
        for (const Engine::Ref<T>& rival : found) Engine::Destroy(rival->GameObject());
        instance = CreateOnOwnObject<T>();
        Engine::KeepAcrossLoads(instance->GameObject());
        return instance;
    }
};

}  // namespace _PlenvoStudio::PLCoreUtils::Core
