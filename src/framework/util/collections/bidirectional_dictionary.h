#pragma once

#include <ranges>
#include <stdexcept>
#include <utility>

#include "engine/core/ordered_map.h"

namespace Vantor::Storage {

/// Pairs that are found from either side. Each side may bring its own hash and equality.
template <class TFirst, class TSecond, class TFirstHash = Engine::DefaultHash<TFirst>,
          class TFirstEqual = std::equal_to<>, class TSecondHash = Engine::DefaultHash<TSecond>,
          class TSecondEqual = std::equal_to<>>
class BidirectionalDictionary {
  public:
    using Map = Engine::OrderedMap<TFirst, TSecond, TFirstHash, TFirstEqual>;

    /// Throws std::invalid_argument when either side is there already, and then changes nothing.
    void Add(const TFirst& first, const TSecond& second) {
        if (_firstToSecond.contains(first) || _secondToFirst.contains(second))
            throw std::invalid_argument("Duplicate values");
        AddOrUpdate(first, second);
    }
    /// What either side belonged to before still leads to it from the other end.
    void AddOrUpdate(const TFirst& first, const TSecond& second) {
        _firstToSecond.insert_or_assign(first, second);
        _secondToFirst.insert_or_assign(second, first);
    }
    template <class K>
    bool TryGetByFirst(const K& first, TSecond& second) const {
        return TryGet(_firstToSecond, first, second);
    }
    template <class K>
    bool TryGetBySecond(const K& second, TFirst& first) const {
        return TryGet(_secondToFirst, second, first);
    }

    // Live views, in the order of the first side.
    auto Keys() const { return std::views::keys(_firstToSecond); }
    auto Values() const { return std::views::values(_firstToSecond); }
    Map GetCopy() const { return _firstToSecond; }
    void Clear() {
        _firstToSecond.clear();
        _secondToFirst.clear();
    }

  private:
    template <class TMap, class K>
    static bool TryGet(const TMap& map, const K& key, typename TMap::mapped_type& value) {
        auto found = map.find(key);
        value = found != map.end() ? found->second : typename TMap::mapped_type();
        return found != map.end();
    }

    Map _firstToSecond;
    Engine::OrderedMap<TSecond, TFirst, TSecondHash, TSecondEqual> _secondToFirst;
};

}  // namespace Vantor::Storage
