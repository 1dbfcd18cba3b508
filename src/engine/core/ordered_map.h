#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <iterator>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <utility>
#include <vector>

namespace Engine {

/// Lets a map with text keys be asked for a string_view without making a string.
struct TextHash {
    using is_transparent = void;
    std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};

template <class TKey>
using DefaultHash = std::conditional_t<std::is_same_v<TKey, std::string>, TextHash, std::hash<TKey>>;

/// A hash map that is walked in the order in which its keys were added, whatever they hash to: rules, saves and
/// look-ups all rely on it. A key added after removals takes the place that was freed last. Entries never move: a
/// reference to one lasts until its key is removed, which may happen while the map is walked forwards. Named and
/// used like the standard maps, so that everything which takes one of those takes this.
template <class TKey, class TValue, class THash = DefaultHash<TKey>, class TEqual = std::equal_to<>>
class OrderedMap {
  public:
    using key_type = TKey;
    using mapped_type = TValue;
    using value_type = std::pair<const TKey, TValue>;
    using size_type = std::size_t;

    template <class TItem>
    class Iterator {
      public:
        using iterator_category = std::bidirectional_iterator_tag;
        using value_type = OrderedMap::value_type;
        using difference_type = std::ptrdiff_t;
        using pointer = TItem*;
        using reference = TItem&;

        Iterator() = default;
        Iterator(value_type* const* place, value_type* const* end) : _place(place), _end(end) { SkipFree(); }
        operator Iterator<const value_type>() const { return {_place, _end}; }

        TItem& operator*() const { return **_place; }
        TItem* operator->() const { return *_place; }
        Iterator& operator++() {
            ++_place;
            SkipFree();
            return *this;
        }
        Iterator operator++(int) {
            Iterator before = *this;
            ++*this;
            return before;
        }
        Iterator& operator--() {
            while (!*--_place) {
            }
            return *this;
        }
        Iterator operator--(int) {
            Iterator before = *this;
            --*this;
            return before;
        }
        friend bool operator==(const Iterator& a, const Iterator& b) { return a._place == b._place; }

      private:
        void SkipFree() {
            while (_place != _end && !*_place) ++_place;
        }

        value_type* const* _place = nullptr;
        value_type* const* _end = nullptr;
    };
    using iterator = Iterator<value_type>;
    using const_iterator = Iterator<const value_type>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> items) : OrderedMap(items.begin(), items.end()) {}
    template <std::input_iterator It>
    OrderedMap(It first, It last) {
        for (; first != last; ++first) try_emplace(first->first, first->second);
    }
    OrderedMap(const OrderedMap& other) : OrderedMap(other.begin(), other.end()) {}
    OrderedMap(OrderedMap&& other) noexcept { swap(other); }
    OrderedMap& operator=(OrderedMap other) noexcept {
        swap(other);
        return *this;
    }
    ~OrderedMap() { clear(); }
    void swap(OrderedMap& other) noexcept {
        _slots.swap(other._slots);
        _places.swap(other._places);
        _free.swap(other._free);
    }

    iterator begin() { return {_places.data(), PlacesEnd()}; }
    iterator end() { return {PlacesEnd(), PlacesEnd()}; }
    const_iterator begin() const { return {_places.data(), PlacesEnd()}; }
    const_iterator end() const { return {PlacesEnd(), PlacesEnd()}; }
    auto rbegin() { return std::reverse_iterator(end()); }
    auto rend() { return std::reverse_iterator(begin()); }
    auto rbegin() const { return std::reverse_iterator(end()); }
    auto rend() const { return std::reverse_iterator(begin()); }

    size_type size() const { return _places.size() - _free.size(); }
    bool empty() const { return size() == 0; }

    template <class K>
    iterator find(const K& key) {
        return At<value_type>(SlotOf(key, HashOf(key)));
    }
    template <class K>
    const_iterator find(const K& key) const {
        return At<const value_type>(SlotOf(key, HashOf(key)));
    }
    template <class K>
    bool contains(const K& key) const {
        return SlotOf(key, HashOf(key));
    }
    template <class K>
    size_type count(const K& key) const {
        return contains(key);
    }
    template <class K>
    TValue& at(const K& key) {
        return const_cast<TValue&>(std::as_const(*this).at(key));
    }
    template <class K>
    const TValue& at(const K& key) const {
        if (auto found = find(key); found != end()) return found->second;
        throw std::out_of_range("no such key");
    }
    TValue& operator[](const TKey& key) { return try_emplace(key).first->second; }

    template <class K, class... TArgs>
    std::pair<iterator, bool> try_emplace(K&& key, TArgs&&... args) {
        const std::uint32_t hash = HashOf(key);
        if (const Slot* found = SlotOf(key, hash)) return {At<value_type>(found), false};
        auto item = std::make_unique<value_type>(std::piecewise_construct, std::forward_as_tuple(std::forward<K>(key)),
                                                 std::forward_as_tuple(std::forward<TArgs>(args)...));
        if (2 * size() >= _slots.size()) Grow();
        const std::uint32_t place = TakePlace();
        _places[place] = item.release();
        return {At<value_type>(&Enter({hash, place})), true};
    }
    template <class K, class V>
    std::pair<iterator, bool> emplace(K&& key, V&& value) {
        return try_emplace(std::forward<K>(key), std::forward<V>(value));
    }
    std::pair<iterator, bool> insert(value_type item) { return try_emplace(item.first, std::move(item.second)); }
    /// An overwritten entry keeps its place.
    template <class K, class V>
    std::pair<iterator, bool> insert_or_assign(K&& key, V&& value) {
        auto result = try_emplace(std::forward<K>(key), std::forward<V>(value));
        if (!result.second) result.first->second = std::forward<V>(value);
        return result;
    }

    template <class K>
    size_type erase(const K& key) {
        const Slot* slot = SlotOf(key, HashOf(key));
        if (!slot) return 0;
        _free.push_back(slot->Place);
        const std::unique_ptr<value_type> item(std::exchange(_places[slot->Place], nullptr));
        Vacate(slot - _slots.data());
        return 1;
    }
    void clear() {
        _slots.clear();
        _free.clear();
        for (value_type* item : std::exchange(_places, {})) delete item;
    }

    /// Same keys with equal values, in any order.
    friend bool operator==(const OrderedMap& a, const OrderedMap& b) {
        if (a.size() != b.size()) return false;
        for (const auto& [key, value] : a) {
            auto other = b.find(key);
            if (other == b.end() || !(other->second == value)) return false;
        }
        return true;
    }

  private:
    static constexpr std::uint32_t Nowhere = UINT32_MAX;

    /// Of an open hash table that is never more than half full. With the hash at hand, neither a search that passes by
    /// nor growing has to look at the entry.
    struct Slot {
        std::uint32_t Hash = 0;
        std::uint32_t Place = Nowhere;
    };

    /// Numbers and addresses hash to themselves: all their bits must reach the lowest.
    template <class K>
    static std::uint32_t HashOf(const K& key) {
        return static_cast<std::uint32_t>(std::uint64_t{THash()(key)} * 0x9E3779B97F4A7C15 >> 32);
    }
    std::size_t Wrapped(std::size_t index) const { return index & (_slots.size() - 1); }

    template <class K>
    const Slot* SlotOf(const K& key, std::uint32_t hash) const {
        if (_slots.empty()) return nullptr;
        for (std::size_t i = Wrapped(hash); _slots[i].Place != Nowhere; i = Wrapped(i + 1))
            if (_slots[i].Hash == hash && TEqual()(_places[_slots[i].Place]->first, key)) return &_slots[i];
        return nullptr;
    }
    const Slot& Enter(Slot slot) {
        std::size_t i = Wrapped(slot.Hash);
        while (_slots[i].Place != Nowhere) i = Wrapped(i + 1);
        return _slots[i] = slot;
    }
    /// Those behind the gap enter again, so that no search ends at it too early.
    void Vacate(std::size_t i) {
        _slots[i] = {};
        for (i = Wrapped(i + 1); _slots[i].Place != Nowhere; i = Wrapped(i + 1)) Enter(std::exchange(_slots[i], {}));
    }
    void Grow() {
        for (Slot slot : std::exchange(_slots, std::vector<Slot>(std::max<std::size_t>(8, 2 * _slots.size()))))
            if (slot.Place != Nowhere) Enter(slot);
    }
    std::uint32_t TakePlace() {
        if (_free.empty()) {
            _places.push_back(nullptr);
            return static_cast<std::uint32_t>(_places.size() - 1);
        }
        const std::uint32_t place = _free.back();
        _free.pop_back();
        return place;
    }

    value_type* const* PlacesEnd() const { return _places.data() + _places.size(); }
    template <class TItem>
    Iterator<TItem> At(const Slot* slot) const {
        return {slot ? _places.data() + slot->Place : PlacesEnd(), PlacesEnd()};
    }

    std::vector<Slot> _slots;
    /// Owns the entries; none where one was removed.
    std::vector<value_type*> _places;
    std::vector<std::uint32_t> _free;
};

}  // namespace Engine
