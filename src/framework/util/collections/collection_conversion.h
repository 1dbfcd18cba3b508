#pragma once

#include <ranges>
#include <vector>

#include "engine/core/ordered_map.h"
#include "framework/util/collections/collection_extension.h"

/// New lists, arrays and dictionaries from a collection, which stays as it is.
namespace CollectionExtension {

template <class TCollection>
std::vector<Vantor::ElementIn<TCollection>> CreateList(const TCollection& source) {
    return std::vector<Vantor::ElementIn<TCollection>>(std::begin(source), std::end(source));
}
/// What `createFunc` makes of each element, or of each value of a dictionary, which leaves out what is none.
template <class TCollection, class TCreate>
auto CreateList(const TCollection& list, TCreate&& createFunc) {
    auto create = [&](const auto& item) {
        if constexpr (Vantor::Dictionary<TCollection>) return createFunc(item.second);
        else return createFunc(item);
    };
    std::vector<decltype(create(*std::begin(list)))> created;
    if constexpr (requires { std::size(list); }) created.reserve(std::size(list));
    for (const auto& item : list) {
        auto result = create(item);
        if (!Vantor::Dictionary<TCollection> || !Vantor::IsAbsent(result)) created.push_back(std::move(result));
    }
    return created;
}
template <class TList, class TCreate>
auto CreateAll(const TList& source, TCreate&& createFunc) {
    return CreateList(source, createFunc);
}
/// Also of a dictionary's keys or values (`std::views::keys`), then in its order.
template <class TCollection>
auto CreateArray(const TCollection& collection) {
    return CreateList(collection);
}
template <class TCollection, class TCreate>
auto CreateArray(const TCollection& collection, TCreate&& createFunc) {
    return CreateList(collection, createFunc);
}
template <class TList, class TCreate>
auto CreateAllAsArray(const TList& source, TCreate&& createFunc) {
    return CreateList(source, createFunc);
}

template <class TDictionary, class TConvert>
auto ConvertValues(const TDictionary& dict, TConvert&& convertor) {
    using Converted = std::decay_t<decltype(convertor(dict.begin()->second))>;
    Engine::OrderedMap<typename TDictionary::key_type, Converted> converted;
    for (const auto& [key, value] : dict) converted.try_emplace(key, convertor(value));
    return converted;
}
/// A view that converts each element when a walk reaches it. Objects are given as TResult*; what is no TResult throws
/// std::bad_cast.
template <class TResult, class TCollection>
auto CastAll(const TCollection& source) {
    return std::views::transform(source, [](const auto& element) {
        if constexpr (Vantor::PointerLike<std::remove_cvref_t<decltype(element)>>) {
            auto* object = Vantor::ObjectOf(element);
            return object ? &dynamic_cast<TResult&>(*object) : nullptr;
        } else {
            return static_cast<TResult>(element);
        }
    });
}

}  // namespace CollectionExtension
