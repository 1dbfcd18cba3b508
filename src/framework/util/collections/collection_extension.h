#pragma once

#include <cstdint>
#include <functional>
#include <string_view>
#include <type_traits>
#include <vector>

#include "framework/util/collections/element.h"

/// Reading and changing collections. A collection may be given itself or by a pointer that may be none. What is found
/// is handed out so that it can be tested and read through: an element that is a reference as it is, a record by
/// address.
namespace CollectionExtension {

namespace Reports {
void KeyWasNull();
void CannotTakeFrom(int startIndex, std::size_t count);
}  // namespace Reports

template <class TCollection>
using Predicate = std::type_identity_t<std::function<bool(const Vantor::ElementIn<TCollection>&)>>;

template <class TCollection>
bool IsEnumerableNullOrEmpty(TCollection&& collection) {
    auto* items = Vantor::Present(collection);
    return !items || std::begin(*items) == std::end(*items);
}
template <class TCollection>
bool IsNullOrEmpty(const TCollection& collection) {
    return IsEnumerableNullOrEmpty(collection);
}
template <class TList>
bool IsInRange(const TList& list, std::int64_t range) {
    auto* items = Vantor::Present(list);
    return items && std::ssize(*items) >= range;
}
/// Whether there is something at that place.
template <class TList>
bool ExistsAt(const TList& list, int index) {
    return index >= 0 && IsInRange(list, index + 1LL) && !Vantor::IsAbsent((*Vantor::Present(list))[index]);
}
template <class TList>
bool IsAll(const TList& source, const Predicate<TList>& match) {
    auto* items = Vantor::Present(source);
    if (!items || !match) return false;
    for (const auto& item : *items)
        if (!match(item)) return false;
    return true;
}
constexpr bool IsEven(int var) { return (var & 1) == 0; }
constexpr bool IsOdd(int var) { return !IsEven(var); }

/// The first element that `matches`, handed out.
template <class TCollection, class TMatch>
Vantor::HandedFrom<TCollection> FindWhere(TCollection&& collection, TMatch&& matches) {
    if (auto* items = Vantor::Present(collection))
        for (auto& item : *items)
            if (matches(item)) return Vantor::Handed(item);
    return nullptr;
}

template <class TList>
Vantor::HandedFrom<TList> FindFirst(TList&& source) {
    return FindWhere(std::forward<TList>(source), [](auto&) { return true; });
}
template <class TList>
Vantor::HandedFrom<TList> FindLast(TList&& source) {
    if (IsNullOrEmpty(source)) return nullptr;
    return Vantor::Handed(*std::prev(std::end(*Vantor::Present(source))));
}
template <class TList>
Vantor::HandedFrom<TList> FindFirstOrDefault(TList&& source, const Predicate<TList>& predicate = nullptr) {
    return FindWhere(std::forward<TList>(source), [&](auto& item) { return !predicate || predicate(item); });
}
/// The value of the first pair that fits.
template <Vantor::Dictionary TDictionary>
auto FindFirstOrDefault(TDictionary&& source, const Predicate<TDictionary>& predicate = nullptr)
    -> decltype(Vantor::Handed(source.begin()->second)) {
    for (auto& pair : source)
        if (!predicate || predicate(pair)) return Vantor::Handed(pair.second);
    return nullptr;
}

/// The place of that very object, not of an equal one; -1 without it.
template <class TList, class T>
int FindIndex(const TList& list, const T& type) {
    int index = 0;
    for (const auto& item : *Vantor::Present(list)) {
        if (Vantor::ObjectOf(item) == Vantor::ObjectOf(type)) return index;
        ++index;
    }
    return -1;
}
template <class TDictionary, class TKey>
typename TDictionary::mapped_type TryGetValue(const TDictionary& dict, const TKey& key,
                                              const std::type_identity_t<typename TDictionary::mapped_type>& def = {}) {
    auto found = dict.find(key);
    return found == dict.end() ? def : found->second;
}

template <class TList>
int ItemCount(const TList& collection) {
    int count = 0;
    for (const auto& item : collection) count += !Vantor::IsAbsent(item);
    return count;
}
template <class TList>
int CountAll(const TList& collection, const Predicate<TList>& match) {
    int count = 0;
    if (match)
        for (const auto& item : collection) count += match(item);
    return count;
}
/// Whether an element is a TType, derives from it or plays it as a role.
template <class TType, class TList>
bool ContainsType(const TList& source) {
    return FindWhere(source, [](const auto& item) {
               return dynamic_cast<const TType*>(Vantor::ObjectOf(item)) != nullptr;
           }) != nullptr;
}

template <class TSelector, class TCollection>
concept NumberSelector = requires(TSelector selector, const Vantor::ElementIn<TCollection>& element) {
    { selector(element) + 0 } -> std::convertible_to<double>;
};
template <class TPredicate, class TList>
concept Preference = !NumberSelector<TPredicate, TList> &&
                     std::predicate<TPredicate&, Vantor::HandedFrom<TList>, Vantor::HandedFrom<TList>>;

/// The largest number, or the largest that the selector gives; never below 0.
template <class TCollection, NumberSelector<TCollection> TSelector = std::identity>
auto FindMax(const TCollection& list, TSelector predicate = {}) {
    std::remove_cvref_t<decltype(predicate(*std::begin(list)))> highest = 0;
    for (const auto& item : list)
        if (auto value = predicate(item); value > highest) highest = value;
    return highest;
}
/// The element that the predicate (candidate, best so far) preferred last; the best so far is none at first.
template <class TList, Preference<TList> TPredicate>
auto FindMax(TList&& list, TPredicate predicate) {
    Vantor::HandedFrom<TList> best = nullptr;
    for (auto& item : list)
        if (auto candidate = Vantor::Handed(item); predicate(candidate, best)) best = candidate;
    return best;
}
/// The sum of the numbers, of a dictionary's values, or of what the selector gives; it wraps around on overflow.
template <class TCollection, class TSelector = std::identity>
int FindSum(const TCollection& list, TSelector predicate = {}) {
    unsigned sum = 0;
    for (const auto& item : list) {
        if constexpr (Vantor::Dictionary<TCollection>) sum += static_cast<unsigned>(predicate(item.second));
        else sum += static_cast<unsigned>(predicate(item));
    }
    return static_cast<int>(sum);
}

/// Keeps one copy: an equal element is replaced in its place, a new one goes to the end.
template <class TList>
void AddOrUpdate(TList& list, const std::type_identity_t<Vantor::ElementIn<TList>>& value) {
    for (auto& item : list) {
        if (!(item == value)) continue;
        item = value;
        return;
    }
    list.push_back(value);
}
template <Vantor::Dictionary TDictionary, class TKey, class TValue>
void AddOrUpdate(TDictionary& dictionary, TKey&& key, TValue&& value) {
    if (Vantor::IsAbsent(key)) return Reports::KeyWasNull();
    dictionary.insert_or_assign(std::forward<TKey>(key), std::forward<TValue>(value));
}
/// The value under the key, made and added when the key is new.
template <Vantor::Dictionary TDictionary, class TKey>
auto GetOrAdd(TDictionary& dictionary, TKey&& key) -> decltype(Vantor::Handed(dictionary.begin()->second)) {
    if (Vantor::IsAbsent(key)) {
        Reports::KeyWasNull();
        return nullptr;
    }
    auto [entry, isNew] = dictionary.try_emplace(std::forward<TKey>(key));
    using Value = typename TDictionary::mapped_type;
    if constexpr (requires { typename Value::element_type; })
        if (isNew) entry->second = Value(new typename Value::element_type());
    return Vantor::Handed(entry->second);
}

/// The first `maxCount` elements; all of them for 0 or less.
template <class TArray>
std::vector<Vantor::ElementIn<TArray>> LimitSize(const TArray& array, int maxCount) {
    auto end = maxCount > 0 && maxCount < std::ssize(array) ? std::next(std::begin(array), maxCount) : std::end(array);
    return std::vector<Vantor::ElementIn<TArray>>(std::begin(array), end);
}
template <class TArray>
std::vector<Vantor::ElementIn<TArray>> TakeFrom(const TArray& items, int startIndex) {
    if (startIndex >= 0 && IsInRange(items, startIndex + 1LL)) {
        auto* array = Vantor::Present(items);
        return std::vector<Vantor::ElementIn<TArray>>(std::next(std::begin(*array), startIndex), std::end(*array));
    }
    Reports::CannotTakeFrom(startIndex, IsNullOrEmpty(items) ? 0 : std::size(*Vantor::Present(items)));
    return {};
}

}  // namespace CollectionExtension
