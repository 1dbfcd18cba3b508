#include "framework/core/pools/game_object_pool.h"

#include <fmt/format.h>

#include "engine/core/log.h"
#include "engine/core/runtime.h"
#include "engine/scenes/template.h"

using Engine::Ref;

namespace {

constexpr int LargestPool = 10'000;

struct Current {
    Ref<GameObjectPool> Pool;
};

}  // namespace

Ref<GameObjectPool> GameObjectPool::Instance() {
    Ref<GameObjectPool>& pool = Engine::RunState<Current>().Pool;
    if (!pool) pool = Engine::FindComponent<GameObjectPool>();
    if (!pool) pool = Engine::SceneObject::Create(POOL_NAME)->AddComponent<GameObjectPool>();
    return pool;
}

void GameObjectPool::EngineCreated() {
    Engine::RunState<Current>().Pool = this;
    if (_startupPoolMode == StartupPoolMode::Awake) CreateStartupPools();
}

void GameObjectPool::EngineFirstFrame() {
    if (_startupPoolMode == StartupPoolMode::Start) CreateStartupPools();
}

void GameObjectPool::CreateStartupPools() {
    Ref<GameObjectPool> pool = Instance();
    if (std::exchange(pool->_startupPoolsCreated, true)) return;
    for (const StartupPool& startup : pool->_startupPools) CreatePool(startup.Prefab, startup.Size);
}

void GameObjectPool::CreatePool(const Object& prefab, int initialPoolSize) {
    Ref<GameObjectPool> pool = Instance();
    if (prefab && !pool->PoolOf(prefab)) pool->Fill(pool->_pooledObjects[prefab.Id()], prefab, initialPoolSize);
}

void GameObjectPool::Fill(Objects& pool, const Object& prefab, int size) {
    if (size > LargestPool) {
        Engine::LogError(fmt::format("A pool holds {} copies at most, not {}: it begins empty", LargestPool, size),
                         prefab.Get());
        return;
    }
    const bool isActive = prefab->Active();
    // Copies of a template that is off are off as well; it must not notice itself.
    prefab->ActiveQuietly(false);
    while (static_cast<int>(pool.size()) < size) {
        pool.push_back(Engine::Instantiate(prefab, Transform()));
    }
    prefab->ActiveQuietly(isActive);
}

GameObjectPool::Objects* GameObjectPool::PoolOf(const Object& prefab) {
    auto found = _pooledObjects.find(prefab.Id());
    return found != _pooledObjects.end() ? &found->second : nullptr;
}

GameObjectPool::Object GameObjectPool::Spawn(const Object& prefab, const Parent& parent, Engine::Vector3 position,
                                             Engine::Quaternion rotation) {
    Ref<GameObjectPool> self = Instance();
    Objects* pool = self->PoolOf(prefab);
    Object copy;
    while (pool && !pool->empty() && !copy) {
        if (pool->front() && !pool->front()->IsBeingDestroyed()) copy = pool->front();
        pool->erase(pool->begin());
    }
    const bool isPooled = static_cast<bool>(copy);
    if (isPooled) copy->Transform()->Parent(parent, false);
    else copy = Engine::Instantiate(prefab, parent);
    copy->Transform()->LocalPosition(position);
    copy->Transform()->LocalRotation(rotation);
    if (isPooled) copy->Active(true);
    if (pool) self->_spawnedObjects.insert_or_assign(copy.Id(), Spawned{copy, prefab});
    return copy;
}

void GameObjectPool::Recycle(const Object& object) {
    Ref<GameObjectPool> self = Instance();
    auto spawned = self->_spawnedObjects.find(object.Id());
    Recycle(object, spawned != self->_spawnedObjects.end() ? spawned->second.Prefab : nullptr);
}

void GameObjectPool::Recycle(const Object& object, const Object& prefab) {
    Ref<GameObjectPool> self = Instance();
    if (self->IsWaiting(object)) return;
    Objects* pool = object ? self->PoolOf(prefab) : nullptr;
    if (pool) self->PutBack(object, *pool);
    else Engine::Destroy(object);
}

bool GameObjectPool::IsWaiting(const Object& object) const {
    if (!object || object->Transform()->Parent() != Transform()) return false;
    return std::ranges::any_of(_pooledObjects,
                               [&](const auto& pool) { return std::ranges::count(pool.second, object) > 0; });
}

void GameObjectPool::PutBack(const Object& object, Objects& pool) {
    pool.push_back(object);
    _spawnedObjects.erase(object.Id());
    object->Transform()->Parent(Transform(), false);
    object->Active(false);
}

void GameObjectPool::RecycleAll(const Object& prefab) {
    for (const Object& copy : Instance()->SpawnedOf(prefab)) Recycle(copy);
}

void GameObjectPool::RecycleAll() {
    Objects copies;
    for (const auto& [id, spawned] : Instance()->_spawnedObjects) copies.push_back(spawned.Copy);
    for (const Object& copy : copies) Recycle(copy);
}

GameObjectPool::Objects GameObjectPool::SpawnedOf(const Object& prefab) {
    std::vector<Engine::InstanceId> gone;
    Objects copies;
    for (const auto& [id, spawned] : _spawnedObjects) {
        if (!spawned.Copy) gone.push_back(id);
        else if (spawned.Prefab.Id() == prefab.Id()) copies.push_back(spawned.Copy);
    }
    for (Engine::InstanceId id : gone) _spawnedObjects.erase(id);
    return copies;
}

void GameObjectPool::DestroyPooled(const Object& prefab) {
    Objects* pool = Instance()->PoolOf(prefab);
    if (!pool) return;
    for (const Object& copy : std::exchange(*pool, {})) Engine::Destroy(copy);
}

void GameObjectPool::DestroyAll(const Object& prefab) {
    RecycleAll(prefab);
    DestroyPooled(prefab);
}

bool GameObjectPool::IsSpawned(const Object& object) { return Instance()->_spawnedObjects.contains(object.Id()); }

int GameObjectPool::CountPooled(const Object& prefab) {
    const Objects* pool = Instance()->PoolOf(prefab);
    return pool ? static_cast<int>(pool->size()) : 0;
}

int GameObjectPool::CountSpawned(const Object& prefab) {
    return static_cast<int>(Instance()->SpawnedOf(prefab).size());
}

int GameObjectPool::CountAllPooled() {
    std::size_t count = 0;
    for (const auto& [id, pool] : Instance()->_pooledObjects) count += pool.size();
    return static_cast<int>(count);
}

GameObjectPool::Objects GameObjectPool::GetPooled(const Object& prefab, Objects list, bool appendList) {
    if (!appendList) list.clear();
    if (Objects* pool = Instance()->PoolOf(prefab)) {
        std::erase_if(*pool, [](const Object& copy) { return !copy; });
        list.insert(list.end(), pool->begin(), pool->end());
    }
    return list;
}

GameObjectPool::Objects GameObjectPool::GetSpawned(const Object& prefab, Objects list, bool appendList) {
    if (!appendList) list.clear();
    for (const Object& copy : Instance()->SpawnedOf(prefab)) list.push_back(copy);
    return list;
}
