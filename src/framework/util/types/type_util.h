#pragma once

#include <algorithm>
#include <any>
#include <ranges>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/scene_object.h"
#include "engine/types/type_info.h"

namespace Vantor {

/// What a search for types leaves out.
enum class ExcludeType {
    None = 0,
    Interface = 1,
    Generic = 2,
    /// Roles are abstract too.
    Abstract = 4,
    Protocol = Interface | Abstract,
};

/// Questions about the registered types of the game, in the order in which they were registered: the first that fits is
/// the answer.
namespace TypeUtil {

using Engine::Ref;
using Engine::SceneObject;
using Engine::TypeInfo;
using Types = std::vector<const TypeInfo*>;

/// All code of the game is one module of this name.
constexpr std::string_view ModuleName = "Wrenfold";

/// "GameEvent" for "Vantor.Events.GameEvent": what follows the last dot.
std::string GetUnqualifiedTypeName(std::string_view name);
std::string GetUnqualifiedTypeName(const TypeInfo& type);
template <class T>
std::string GetUnqualifiedTypeName() {
    return GetUnqualifiedTypeName(Engine::TypeOf<T>());
}
/// "Vantor.Events.GameEvent, Wrenfold" for the first type whose short name ends like this; empty without one.
std::string GetQualifiedTypeNameFromAssemblies(std::string_view unqualifiedTypename);
/// The type of that name, or none.
const TypeInfo* GetTypeFromAssemblies(std::string_view unqualifiedTypename);
const TypeInfo* ParseType(std::string_view assembName, std::string_view typeName);
/// By its full name, or unless `useFullName` is set also by its short name; none without one.
const TypeInfo* FindType(std::string_view typeName, bool useFullName = false, bool ignoreCase = false);
/// Only among those that are a `baseType`.
const TypeInfo* FindType(std::string_view typeName, const TypeInfo& baseType, bool useFullName = false,
                         bool ignoreCase = false);

/// Whether it is that type, derives from it or plays it as a role.
inline bool IsType(const TypeInfo& tp, const TypeInfo& assignableType) { return tp.Is(assignableType); }
bool IsType(const TypeInfo& tp, std::span<const TypeInfo* const> assignableTypes);
/// The zero of a number, vector or colour, false, or the `Engine::EnumValue` with the number 0; nothing for texts and
/// all other classes.
std::any GetDefaultValue(const TypeInfo& tp);
/// Vectors and arrays; unless `ignoreAsInterface` is set also other lists that are indexed.
bool IsListType(const TypeInfo* tp, bool ignoreAsInterface = false);
/// None for what is no list, or a list of something that is not registered.
const TypeInfo* GetElementTypeOfListType(const TypeInfo* tp);

/// A view: a walk that stops early does not look at the rest.
template <class TPredicate>
auto GetTypes(TPredicate predicate) {
    return Engine::Types().Registered() |
           std::views::filter([predicate](const TypeInfo* type) { return predicate(*type); });
}
bool IsExcluded(const TypeInfo& type, ExcludeType excludeTypes);
/// All that are a `rootType`, without itself; a view as well.
inline auto GetTypesAssignableFrom(const TypeInfo& rootType, ExcludeType excludeTypes = ExcludeType::None) {
    return GetTypes([&rootType, excludeTypes](const TypeInfo& type) {
        return &type != &rootType && type.Is(rootType) && !IsExcluded(type, excludeTypes);
    });
}
/// Only of the module of that name.
inline auto GetTypesAssignableFrom(std::string_view module, const TypeInfo& rootType,
                                   ExcludeType excludeTypes = ExcludeType::None) {
    return GetTypes([isOurs = module == ModuleName, &rootType, excludeTypes](const TypeInfo& type) {
        return isOurs && &type != &rootType && type.Is(rootType) && !IsExcluded(type, excludeTypes);
    });
}
/// All that are marked with a T, or derive from one that is.
template <class T>
Types GetTypesWithAttribute() {
    auto marked = GetTypes([](const TypeInfo& type) { return type.Mark<T>() != nullptr; });
    return {marked.begin(), marked.end()};
}
/// Without the types of modules whose names begin with one of the prefixes.
Types GetAllDerivedClasses(const TypeInfo& type, std::span<const std::string_view> excludeAssemblies = {});
/// Fills the caller's two caches where they are empty: the derived types, and their short names in the same order. To
/// exclude a type that does not derive from `type` is an error, and empties both.
void GetCachedDerivedTypes(const TypeInfo& type, std::vector<std::string>& namesCache, Types& typesCache,
                           ExcludeType excludingTypesOf, std::span<const TypeInfo* const> excludingSpecificTypes = {});

template <class T>
void RequireInterface() {
    if (!Engine::TypeOf<T>().IsRole()) throw std::logic_error("Specified type is not an interface!");
}

// The components that play a role. A T that is no role throws std::logic_error.
template <class T>
std::vector<Ref<T>> GetInterfaces(const Ref<SceneObject>& object) {
    RequireInterface<T>();
    return object->GetComponents<T>();
}
template <class T>
Ref<T> GetInterface(const Ref<SceneObject>& object) {
    RequireInterface<T>();
    return object->GetComponent<T>();
}
/// On the object and what is active below it.
template <class T>
std::vector<Ref<T>> GetInterfacesInChildren(const Ref<SceneObject>& object) {
    RequireInterface<T>();
    return object->GetComponentsInChildren<T>();
}
template <class T>
Ref<T> GetInterfaceInChildren(const Ref<SceneObject>& object) {
    RequireInterface<T>();
    return object->GetComponentInChildren<T>();
}
/// On every active object of the open scenes, but for those that have one of the tags.
template <class T>
std::vector<Ref<T>> FindInterfacesFromAllGameObjects(std::span<const std::string_view> tags = {}) {
    RequireInterface<T>();
    std::vector<Ref<T>> found;
    Engine::VisitOpenScenes(Engine::Search::ActiveOnly, [&](const SceneObject& object) {
        if (std::ranges::find(tags, object.Tag()) == tags.end())
            for (const Ref<T>& component : object.GetComponents<T>()) found.push_back(component);
        return true;
    });
    return found;
}
template <class T>
std::vector<Ref<SceneObject>> FindUniqueGameObjectsWithInterface() {
    RequireInterface<T>();
    std::vector<Ref<SceneObject>> found;
    Engine::VisitOpenScenes(Engine::Search::ActiveOnly, [&](const SceneObject& object) {
        if (object.GetComponent<T>()) found.push_back(object.Transform()->GameObject());
        return true;
    });
    return found;
}

}  // namespace TypeUtil
}  // namespace Vantor
