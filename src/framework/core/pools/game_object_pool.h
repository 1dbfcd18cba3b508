#pragma once

#include <vector>

#include "engine/core/ordered_map.h"
#include "engine/core/scene_object.h"

/// Keeps switched-off copies of templates to hand them out again, instead of making new ones. The open scenes have one,
/// or it is made on first use; all calls go to that one.
class GameObjectPool : public Engine::Component {
  public:
    using Object = Engine::Ref<Engine::SceneObject>;
    using Objects = std::vector<Object>;
    using Parent = Engine::Ref<Engine::Transform>;

    static constexpr const char* POOL_NAME = "_GameObjectPool";
    /// When the pools that the scene lists are filled.
    enum class StartupPoolMode { Awake, Start, CallManually };
    struct StartupPool {
        int Size = 0;
        Object Prefab;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("Size", &StartupPool::Size).Field("Prefab", &StartupPool::Prefab);
        }
    };

    static Engine::Ref<GameObjectPool> Instance();
    /// Once.
    static void CreateStartupPools();
    /// A template that has a pool keeps it as it is.
    static void CreatePool(const Object& prefab, int initialPoolSize);

    /// The copy that waits longest, or a new one; from then on it may be recycled when the template has a pool. The
    /// place is that below the parent.
    static Object Spawn(const Object& prefab, const Parent& parent, Engine::Vector3 position = {},
                        Engine::Quaternion rotation = {});
    static Object Spawn(const Object& prefab, Engine::Vector3 position = {}, Engine::Quaternion rotation = {}) {
        return Spawn(prefab, nullptr, position, rotation);
    }
    /// What no pool has given is destroyed; what waits in one already stays there.
    static void Recycle(const Object& object);
    static void Recycle(const Object& object, const Object& prefab);
    static void RecycleAll(const Object& prefab);
    static void RecycleAll();
    static void DestroyPooled(const Object& prefab);
    static void DestroyAll(const Object& prefab);

    static bool IsSpawned(const Object& object);
    static int CountPooled(const Object& prefab);
    static int CountSpawned(const Object& prefab);
    static int CountAllPooled();
    /// Behind those of `list`, or instead of them.
    static Objects GetPooled(const Object& prefab, Objects list = {}, bool appendList = false);
    static Objects GetSpawned(const Object& prefab, Objects list = {}, bool appendList = false);

    // The same for a component of the template's topmost object.

    template <std::derived_from<Engine::Component> T>
    static void CreatePool(const Engine::Ref<T>& prefab, int initialPoolSize) {
        CreatePool(prefab->GameObject(), initialPoolSize);
    }
    template <std::derived_from<Engine::Component> T, class... Place>
    static Engine::Ref<T> Spawn(const Engine::Ref<T>& prefab, const Place&... place) {
        return Spawn(prefab->GameObject(), place...)->template GetComponent<T>();
    }
    template <std::derived_from<Engine::Component> T>
    static void Recycle(const Engine::Ref<T>& object) {
        Recycle(object->GameObject());
    }
    template <std::derived_from<Engine::Component> T>
    static void RecycleAll(const Engine::Ref<T>& prefab) {
        RecycleAll(prefab->GameObject());
    }
    template <std::derived_from<Engine::Component> T>
    static void DestroyPooled(const Engine::Ref<T>& prefab) {
        DestroyPooled(prefab->GameObject());
    }
    template <std::derived_from<Engine::Component> T>
    static void DestroyAll(const Engine::Ref<T>& prefab) {
        DestroyAll(prefab->GameObject());
    }
    template <std::derived_from<Engine::Component> T>
    static int CountPooled(const Engine::Ref<T>& prefab) {
        return CountPooled(prefab->GameObject());
    }
    template <std::derived_from<Engine::Component> T>
    static int CountSpawned(const Engine::Ref<T>& prefab) {
        return CountSpawned(prefab->GameObject());
    }
    template <std::derived_from<Engine::Component> T>
    static std::vector<Engine::Ref<T>> GetPooled(const Engine::Ref<T>& prefab, std::vector<Engine::Ref<T>> list = {},
                                                 bool appendList = false) {
        return ComponentsOf<T>(GetPooled(prefab->GameObject()), std::move(list), appendList);
    }
    template <std::derived_from<Engine::Component> T>
    static std::vector<Engine::Ref<T>> GetSpawned(const Engine::Ref<T>& prefab, std::vector<Engine::Ref<T>> list = {},
                                                  bool appendList = false) {
        return ComponentsOf<T>(GetSpawned(prefab->GameObject()), std::move(list), appendList);
    }

    void EngineCreated() override;
    void EngineFirstFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_startupPoolMode", &GameObjectPool::_startupPoolMode)
            .Field("_startupPools", &GameObjectPool::_startupPools);
    }

  private:
    struct Spawned {
        Object Copy, Prefab;
    };

    template <class T>
    static std::vector<Engine::Ref<T>> ComponentsOf(const Objects& objects, std::vector<Engine::Ref<T>> list,
                                                    bool appendList) {
        if (!appendList) list.clear();
        for (const Object& object : objects) list.push_back(object->GetComponent<T>());
        return list;
    }

    Objects* PoolOf(const Object& prefab);
    bool IsWaiting(const Object& object) const;
    Objects SpawnedOf(const Object& prefab);
    void Fill(Objects& pool, const Object& prefab, int size);
    void PutBack(const Object& object, Objects& pool);

    Engine::OrderedMap<Engine::InstanceId, Objects> _pooledObjects;
    Engine::OrderedMap<Engine::InstanceId, Spawned> _spawnedObjects;
    StartupPoolMode _startupPoolMode = StartupPoolMode::Awake;
    std::vector<StartupPool> _startupPools;
    bool _startupPoolsCreated = false;
};
