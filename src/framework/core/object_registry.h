#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/type_of.h"

/// The tables behind `Vantor::Game`: living components under the types and names that they were registered with. They
/// own nothing. An object is found only under the very types that the registrations named.
namespace Vantor::ObjectRegistry {

/// False when it is there already; one more under a type with a singleton is an error.
bool Register(const Engine::TypeInfo& type, Engine::Component& object, std::int32_t id, bool isSingleton);
bool RegisterByName(const Engine::TypeInfo& type, Engine::Component& object, const std::string& name, bool isSingleton);

Engine::Component* Newest(const Engine::TypeInfo& type);
/// Newest first.
std::vector<Engine::Ref<Engine::Component>> All(const Engine::TypeInfo& type);
Engine::Component* WithID(const Engine::TypeInfo& type, std::int32_t id);
/// Listed, and not being destroyed in this frame.
bool IsAlive(const Engine::TypeInfo& type, std::int32_t id);
/// Letter case counts.
Engine::Component* Named(const Engine::TypeInfo& type, const std::string& name);
/// A miss is reported.
Engine::Component* OfCategory(const Engine::TypeInfo& type, std::string_view category);

/// Drops what is gone, and the tables that are empty then.
void CleanIDs();
void CleanNames();
/// Drops what is gone from the tables by id.
void ClearMissing();
void Clear();
/// Writes what the tables hold to the log.
void LogAll();

template <class T>
Engine::Component& ComponentOf(T& object) {
    if constexpr (std::derived_from<T, Engine::Component>) return object;
    else return dynamic_cast<Engine::Component&>(object);
}

template <class T>
Engine::Ref<T> As(Engine::Component* found) {
    if (!found) return nullptr;
    if constexpr (std::derived_from<T, Engine::Component>) return static_cast<T*>(found);
    else return Engine::Ref<T>(found->Type().Cast<T>(found), found->Id());
}

template <class T>
Engine::Ref<T> Find() {
    return As<T>(Newest(Engine::TypeOf<T>()));
}
template <class T>
std::vector<Engine::Ref<T>> FindAll() {
    std::vector<Engine::Ref<T>> objects;
    for (const Engine::Ref<Engine::Component>& found : All(Engine::TypeOf<T>())) objects.push_back(As<T>(found.Get()));
    return objects;
}
template <class T>
Engine::Ref<T> FindByInstanceID(std::int32_t id) {
    return As<T>(WithID(Engine::TypeOf<T>(), id));
}
template <class T>
Engine::Ref<T> FindByName(const std::string& name) {
    return As<T>(Named(Engine::TypeOf<T>(), name));
}
template <class T>
Engine::Ref<T> FindByCategory(std::string_view category) {
    return As<T>(OfCategory(Engine::TypeOf<T>(), category));
}

}  // namespace Vantor::ObjectRegistry
