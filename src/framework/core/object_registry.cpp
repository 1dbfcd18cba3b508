#include "framework/core/object_registry.h"

#include <fmt/format.h>

#include "engine/core/log.h"
#include "engine/core/runtime.h"
#include "framework/core/log.h"
#include "framework/util/collections/collection_lookup.h"
#include "framework/util/collections/weak_dictionary.h"
#include "framework/util/roles.h"

namespace Vantor::ObjectRegistry {
namespace {

template <class TKey>
using Table = Utils::WeakDictionary<TKey, Engine::Component>;
template <class TKey>
using TablesByType = Engine::OrderedMap<const Engine::TypeInfo*, Table<TKey>>;

struct Tables {
    TablesByType<std::int32_t> IDs;
    TablesByType<std::string> Names;
};

Tables& All() { return Engine::RunState<Tables>(); }
Table<std::int32_t>& IDsOf(const Engine::TypeInfo& type) { return All().IDs[&type]; }
Table<std::string>& NamesOf(const Engine::TypeInfo& type) { return All().Names[&type]; }

template <class TKey>
bool Add(Table<TKey>& table, const TKey& key, Engine::Component& object) {
    if (table.Contains(key)) return false;
    table.Add(key, object);
    return true;
}

template <class TKey>
void Clean(TablesByType<TKey>& tables) {
    std::vector<const Engine::TypeInfo*> emptyTypes;
    for (auto& [type, table] : tables)
        if (table.NonNullableEngineObjectCount() == 0) emptyTypes.push_back(type);
    for (const Engine::TypeInfo* type : emptyTypes) tables.erase(type);
}

}  // namespace

bool Register(const Engine::TypeInfo& type, Engine::Component& object, std::int32_t id, bool isSingleton) {
    Table<std::int32_t>& table = IDsOf(type);
    if (isSingleton && table.Count() > 0) {
        Log::Error("Game",
                   fmt::format("A Singleton is already registered for the instance: '{}' of type: {}", id, type.Name()),
                   &object);
        return false;
    }
    return Add(table, id, object);
}

bool RegisterByName(const Engine::TypeInfo& type, Engine::Component& object, const std::string& name,
                    bool isSingleton) {
    Table<std::string>& table = NamesOf(type);
    if (isSingleton && table.Count() > 0) {
        Log::Error("Game", fmt::format("A Singleton is already registered for the type: {}", type.ShortName()),
                   &object);
        return false;
    }
    return !name.empty() && Add(table, name, object);
}

Engine::Component* Newest(const Engine::TypeInfo& type) { return IDsOf(type).First().Get(); }

std::vector<Engine::Ref<Engine::Component>> All(const Engine::TypeInfo& type) { return IDsOf(type).GetValues(); }

Engine::Component* WithID(const Engine::TypeInfo& type, std::int32_t id) { return IDsOf(type).GetValue(id).Get(); }

bool IsAlive(const Engine::TypeInfo& type, std::int32_t id) {
    Engine::Component* object = WithID(type, id);
    return object && !object->IsBeingDestroyed();
}

Engine::Component* Named(const Engine::TypeInfo& type, const std::string& name) {
    return NamesOf(type).GetValue(name).Get();
}

Engine::Component* OfCategory(const Engine::TypeInfo& type, std::string_view category) {
    if (category.empty()) {
        CollectionExtension::Reports::NothingAsked(type, "FindByName:", "category");
        return nullptr;
    }
    for (const Engine::Ref<Engine::Component>& object : NamesOf(type).GetValues()) {
        auto* categorised = object->Type().Cast<ICategory>(object.Get());
        if (categorised && categorised->Category() == category) return object.Get();
    }
    CollectionExtension::Reports::NoMatch(type, "FindByCategory:", "category", category);
    return nullptr;
}

void CleanIDs() { Clean(All().IDs); }
void CleanNames() { Clean(All().Names); }

void ClearMissing() {
    for (auto& [type, table] : All().IDs) table.ForcedClearMissingValues();
}

void Clear() { All() = {}; }

void LogAll() {
    for (const auto& [type, table] : All().IDs) {
        const std::string tag = "#Cached" + type->Name();
        Engine::LogInformation(tag + "# Looping through all values");
        for (const auto& [id, object] : table) {
            Engine::LogInformation(fmt::format("{} type is {}", tag, object ? object->Type().Name() : "unknown"));
            if (!object) Engine::LogInformation(fmt::format("#Cached{}# NULL", id));
            else if (object->IsBeingDestroyed()) Engine::LogInformation(fmt::format("{}# {} is destroyed", tag, id));
            else Engine::LogInformation(tag + "# " + object->Name(), object.Get());
        }
    }
}

}  // namespace Vantor::ObjectRegistry
