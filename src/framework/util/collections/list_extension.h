#pragma once

#include "framework/util/collections/collection_random.h"

namespace ListExtension {

template <class TList, class TArray>
void AddRange(TList& list, const TArray& objects) {
    list.insert(list.end(), std::begin(objects), std::end(objects));
}
/// The type's empty value for an empty list.
template <class TList>
Vantor::ElementIn<TList> GetRandomElement(const TList& list) {
    return CollectionExtension::Random(list);
}
template <class TList>
void RemoveLast(TList& list) {
    list.pop_back();
}
/// Takes the same time for every list, because the last element fills the gap.
template <class TList>
void UnstableRemoveAt(TList& list, int index) {
    if (index != std::ssize(list) - 1) list[index] = std::move(list.back());
    list.pop_back();
}

}  // namespace ListExtension
