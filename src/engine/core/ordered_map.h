#pragma once

#include <cstddef>
#include <functional>
#include <initializer_list>
#include <iterator>
#include <stdexcept>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <unordered_set>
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
/// reference to one lasts until its key is removed, which may happen while the map is walked forwards. Named and used like the
/// standard maps, so that everything which takes one of those takes this.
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
    void swap(OrderedMap& other) noexcept {
        _nodes.swap(other._nodes);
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

    size_type size() const { return _nodes.size(); }
    bool empty() const { return _nodes.empty(); }

    template <class K>
    iterator find(const K& key) {
        return At<value_type>(_nodes.find(key));
    }
    template <class K>
    const_iterator find(const K& key) const {
        return At<const value_type>(_nodes.find(key));
    }
    template <class K>
    bool contains(const K& key) const {
        return _nodes.contains(key);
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
        if (auto found = _nodes.find(key); found != _nodes.end()) return found->Item.second;
        throw std::out_of_range("no such key");
    }
    TValue& operator[](const TKey& key) { return try_emplace(key).first->second; }

    template <class K, class... TArgs>
    std::pair<iterator, bool> try_emplace(K&& key, TArgs&&... args) {
        if (auto found = _nodes.find(key); found != _nodes.end()) return {At<value_type>(found), false};
        std::size_t place = _free.empty() ? _places.size() : _free.back();
        if (place == _places.size()) _places.push_back(nullptr);
        auto added = _nodes.emplace(place, std::forward<K>(key), std::forward<TArgs>(args)...).first;
        if (!_free.empty()) _free.pop_back();
        _places[place] = &added->Item;
        return {At<value_type>(added), true};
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
        auto found = _nodes.find(key);
        if (found == _nodes.end()) return 0;
        _free.push_back(found->Place);
        _places[found->Place] = nullptr;
        _nodes.erase(found);
        return 1;
    }
    void clear() {
        _nodes.clear();
        _places.clear();
        _free.clear();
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
    struct Node {
        template <class K, class... TArgs>
        Node(std::size_t place, K&& key, TArgs&&... args)
            : Item(std::piecewise_construct, std::forward_as_tuple(std::forward<K>(key)),
                   std::forward_as_tuple(std::forward<TArgs>(args)...)),
              Place(place) {}
        // The set only guards its keys, and the key in here is constant by itself.
        mutable value_type Item;
        std::size_t Place;
    };
    struct NodeHash {
        using is_transparent = void;
        std::size_t operator()(const Node& node) const { return THash()(node.Item.first); }
        template <class K>
        std::size_t operator()(const K& key) const {
            return THash()(key);
        }
    };
    struct NodeEqual {
        using is_transparent = void;
        static const TKey& Key(const Node& node) { return node.Item.first; }
        template <class K>
        static const K& Key(const K& key) {
            return key;
        }
        template <class A, class B>
        bool operator()(const A& a, const B& b) const {
            return TEqual()(Key(a), Key(b));
        }
    };

    value_type* const* PlacesEnd() const { return _places.data() + _places.size(); }
    template <class TItem, class TFound>
    Iterator<TItem> At(TFound found) const {
        return {found == _nodes.end() ? PlacesEnd() : _places.data() + found->Place, PlacesEnd()};
    }

    std::unordered_set<Node, NodeHash, NodeEqual> _nodes;
    std::vector<value_type*> _places;
    std::vector<std::size_t> _free;
};

}  // namespace Engine
