#pragma once

#include <algorithm>
#include <utility>

#include "framework/util/collections/collection_extension.h"

/// Random picks, and changes of order.
namespace CollectionExtension {

namespace Reports {
void DirectionIsOutOfBounds(int direction);
}

namespace Parts {
/// From 0 up to but without `bound`, from the generator that the whole game shares.
int Draw(int bound);
/// From a generator of its own, seeded anew.
int DrawFresh(int bound);

template <class TCollection>
Vantor::ElementIn<TCollection> ElementAt(const TCollection& collection, int index) {
    return *std::next(std::begin(collection), index);
}
}  // namespace Parts

/// Any element; the type's empty value without one.
template <class TList>
Vantor::ElementIn<TList> Random(const TList& list) {
    if (IsNullOrEmpty(list)) return {};
    const auto& items = *Vantor::Present(list);
    return Parts::ElementAt(items, Parts::Draw(static_cast<int>(std::ssize(items))));
}
/// The same from a list of something more general than T, where whatever is drawn must be a T.
template <class T, class TList>
T GetRandom(const TList& list) {
    return static_cast<T>(Random(list));
}
/// Leaves the game's shared generator alone.
template <class TCollection>
Vantor::ElementIn<TCollection> RandomElement(const TCollection& enumerable) {
    auto count = std::distance(std::begin(enumerable), std::end(enumerable));
    if (count == 0) return {};
    return Parts::ElementAt(enumerable, Parts::DrawFresh(static_cast<int>(count)));
}
/// With a generator of the standard library.
template <class TCollection, class TGenerator>
Vantor::ElementIn<TCollection> RandomElement(const TCollection& enumerable, TGenerator& rand) {
    auto count = std::distance(std::begin(enumerable), std::end(enumerable));
    if (count == 0) return {};
    double share = static_cast<double>(rand() - rand.min()) / static_cast<double>(rand.max() - rand.min());
    return Parts::ElementAt(enumerable, std::min(static_cast<int>(share * count), static_cast<int>(count) - 1));
}

/// Every order is equally likely.
template <class TList>
void Shuffle(TList& list) {
    for (int left = static_cast<int>(std::ssize(list)); left > 1; --left)
        std::swap(list[Parts::Draw(left)], list[left - 1]);
}
/// Trades places with the neighbour: 1 moves towards the front, -1 towards the end.
template <class TList>
void Move(TList& list, int iIndexToMove, int direction) {
    direction = std::clamp(direction, -1, 1);
    int count = static_cast<int>(std::ssize(list)), neighbour = iIndexToMove - direction;
    bool areBothInside = std::min(iIndexToMove, neighbour) >= 0 && std::max(iIndexToMove, neighbour) < count;
    if (direction == 0 || !areBothInside) return Reports::DirectionIsOutOfBounds(direction);
    std::swap(list[iIndexToMove], list[neighbour]);
}
/// Does nothing where one of the places does not exist.
template <class TList>
void Swap(TList&& list, int firstIndex, int secondIndex) {
    if (firstIndex == secondIndex || std::min(firstIndex, secondIndex) < 0) return;
    if (!IsInRange(list, std::max(firstIndex, secondIndex) + 1LL)) return;
    auto& items = *Vantor::Present(list);
    std::swap(items[firstIndex], items[secondIndex]);
}

}  // namespace CollectionExtension
