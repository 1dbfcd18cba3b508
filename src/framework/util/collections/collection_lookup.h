#pragma once

#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/core/runtime.h"
#include "framework/util/collections/collection_extension.h"

/// Finding elements by what they are called and what they are, handed out as collection_extension.h tells. With
/// `errorOnMissing` a miss is reported, but the same one twice at most.
namespace CollectionExtension {

namespace Reports {
/// `idKind` begins the id under which repeated reports are dropped.
void NoMatch(const Engine::TypeInfo& type, std::string_view idKind, std::string_view what, std::string_view asked);
void NothingAsked(const Engine::TypeInfo& type, std::string_view id, std::string_view what);
}  // namespace Reports

namespace Parts {

/// Names are the same whatever their letter case.
bool AreSameNames(std::string_view a, std::string_view b);

/// The role's property, or the plain record's member.
template <class T>
std::string_view NameOf(const T& element) {
    const auto& object = *Vantor::ObjectOf(element);
    if constexpr (requires { object.Name(); }) return object.Name();
    else return object.Name;
}

template <class TCollection>
const Engine::TypeInfo& ElementType() {
    using Object = decltype(*Vantor::ObjectOf(std::declval<Vantor::ElementIn<TCollection>&>()));
    return Engine::TypeOf<std::remove_cvref_t<Object>>();
}

/// Of that class or one derived from it: playing a role does not count.
template <class T>
bool IsOfClass(const T& element, const Engine::TypeInfo& type) {
    return !type.IsRole() && Engine::Runtime::Current().Types.Of(typeid(*Vantor::ObjectOf(element))).Is(type);
}

}  // namespace Parts

template <class TItems>
Vantor::HandedFrom<TItems> FindNamed(TItems&& items, std::string_view name, bool errorOnMissing = false) {
    auto found = FindWhere(std::forward<TItems>(items),
                           [&](auto& item) { return Parts::AreSameNames(Parts::NameOf(item), name); });
    if (!found && errorOnMissing && Vantor::Present(items))
        Reports::NoMatch(Parts::ElementType<TItems>(), "FindByName:", "name", name);
    return found;
}
template <class TItems>
Vantor::HandedFrom<TItems> FindNicelyNamed(TItems&& items, std::string_view nicelyName, bool errorOnMissing = false) {
    auto found = FindWhere(std::forward<TItems>(items), [&](auto& item) {
        return Parts::AreSameNames(Vantor::ObjectOf(item)->NiceName(), nicelyName);
    });
    if (!found && errorOnMissing && Vantor::Present(items))
        Reports::NoMatch(Parts::ElementType<TItems>(), "FindByName:", "name", nicelyName);
    return found;
}
template <class TItems>
bool ContainsNamed(const TItems& items, std::string_view name) {
    return FindNamed(items, name) != nullptr;
}

/// Categories count with their letter case.
template <class TList>
Vantor::HandedFrom<TList> FindByCategory(TList&& collection, std::string_view category, bool errorOnMissing = false) {
    if (!Vantor::Present(collection)) return nullptr;
    Vantor::HandedFrom<TList> found = nullptr;
    if (!category.empty())
        found = FindWhere(std::forward<TList>(collection),
                          [&](auto& item) { return Vantor::ObjectOf(item)->Category() == category; });
    if (found || !errorOnMissing) return found;

    if (category.empty()) Reports::NothingAsked(Parts::ElementType<TList>(), "FindByName:", "category");
    else Reports::NoMatch(Parts::ElementType<TList>(), "FindByCategory:", "category", category);
    return found;
}
/// -1 stands for no id.
template <class TList>
Vantor::HandedFrom<TList> FindByID(TList&& collection, int id, bool errorOnMissing = false) {
    Vantor::HandedFrom<TList> found = nullptr;
    if (id != -1)
        found = FindWhere(std::forward<TList>(collection),
                          [&](auto& item) { return Vantor::ObjectOf(item)->GetInstanceID() == id; });
    if (found || !errorOnMissing) return found;

    if (id == -1) Reports::NothingAsked(Parts::ElementType<TList>(), "FindByID:-1", "ID");
    else if (Vantor::Present(collection))
        Reports::NoMatch(Parts::ElementType<TList>(), "FindByName:", "guid", std::to_string(id));
    return found;
}

/// The first of that class or one derived from it; a role as the type finds nothing.
template <class TItems>
Vantor::HandedFrom<TItems> FindFirstOfType(TItems&& collection, const Engine::TypeInfo& subType) {
    return FindWhere(std::forward<TItems>(collection), [&](auto& item) { return Parts::IsOfClass(item, subType); });
}
template <class TItems>
std::vector<Vantor::HandedFrom<TItems>> FindAllOfType(TItems&& collection, const Engine::TypeInfo& subType) {
    std::vector<Vantor::HandedFrom<TItems>> found;
    if (auto* items = Vantor::Present(collection))
        for (auto& item : *items)
            if (Parts::IsOfClass(item, subType)) found.push_back(Vantor::Handed(item));
    return found;
}

/// The first T on one of the scene objects that matches. All are gathered before the first is tested.
template <class T, class TObjects, class TMatch>
auto FindComponent(const TObjects& items, TMatch&& match) {
    using Found = decltype((*std::begin(items))->template GetComponent<T>());
    std::vector<Found> components;
    for (const auto& item : items)
        if (Found component = item->template GetComponent<T>()) components.push_back(component);
    return FindWhere(components, match);
}

}  // namespace CollectionExtension
