#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/ordered_map.h"
#include "engine/core/ref.h"

namespace Vantor::Utils {

namespace WeakDictionaryParts {

void ReportKnownKey(const std::string& key, const Engine::Object* context);
inline void ReportKnownKey(int key, const Engine::Object* context) { ReportKnownKey(std::to_string(key), context); }
/// Neither gone nor destroyed in this frame.
bool IsLive(const Engine::Object* object);

template <class T>
const Engine::Ref<T>& Hold(const Engine::Ref<T>& handle) {
    return handle;
}
template <class T>
std::shared_ptr<T> Hold(const std::weak_ptr<T>& handle) {
    return handle.lock();
}

}  // namespace WeakDictionaryParts

/// Maps keys to objects that it does not keep alive. An entry whose object is gone stays until an operation meets it.
/// Lists run from the value added last to the first; a key added after removals takes the place freed last.
/// Objects that are not the engine's are held by `std::weak_ptr`, named as the handle.
template <class TKey, class TValue, class THandle = Engine::Ref<TValue>>
class WeakDictionary {
  public:
    using Value = std::decay_t<decltype(WeakDictionaryParts::Hold(THandle()))>;
    using Map = Engine::OrderedMap<TKey, THandle>;

    /// The entries as they are, gone ones included.
    const Map& ObjectReferences() const { return _entries; }
    auto begin() const { return _entries.begin(); }
    auto end() const { return _entries.end(); }
    std::vector<TKey> Keys() const {
        std::vector<TKey> keys;
        for (const auto& [key, handle] : _entries) keys.push_back(key);
        return keys;
    }

    /// How many are left without those that are gone.
    int Count() {
        return Prune([](const Value& value) { return static_cast<bool>(value); });
    }
    /// Removes also what the engine destroyed in this frame, and whatever is no engine object.
    int NonNullableEngineObjectCount() { return Prune(IsAliveSafeNonNullEngineObject); }
    void ForcedClearMissingValues() { NonNullableEngineObjectCount(); }

    /// A key that is there already, gone or not, keeps its value: that is an error.
    void Add(const TKey& key, const Value& value) {
        if (!_entries.try_emplace(key, value).second) WeakDictionaryParts::ReportKnownKey(key, EngineObjectOf(value));
    }
    void AddOrUpdate(const TKey& key, const Value& value) { _entries.insert_or_assign(key, value); }
    void Remove(const TKey& key) { _entries.erase(key); }

    bool Contains(const TKey& key) { return static_cast<bool>(GetValue(key)); }
    /// Whether that very object is among the values.
    bool Contains(const Value& value) {
        for (const auto& [key, handle] : _entries) {
            Value held = WeakDictionaryParts::Hold(handle);
            if (!held) _entries.erase(key);
            else if (held == value) return true;
        }
        return false;
    }

    Value GetValue(const TKey& key) {
        auto entry = _entries.find(key);
        if (entry == _entries.end()) return {};
        Value value = WeakDictionaryParts::Hold(entry->second);
        if (!value) _entries.erase(key);
        return value;
    }
    bool TryGetValue(const TKey& key, Value& value) { return static_cast<bool>(value = GetValue(key)); }
    /// The one added last. All that are gone leave their places, as with the lists.
    Value First() {
        Value first{};
        Prune([&](const Value& value) {
            if (!first) first = value;
            return static_cast<bool>(value);
        });
        return first;
    }
    /// Newest first.
    std::vector<Value> GetValues() { return GetValuesList<TValue>(); }
    /// The same as T; a value that is no T throws std::bad_cast.
    template <class T>
    auto GetValuesList() {
        std::vector<decltype(As<T>(Value()))> values;
        Prune([&](const Value& value) {
            if (value) values.push_back(As<T>(value));
            return static_cast<bool>(value);
        });
        return values;
    }

    static bool IsAliveSafe(const THandle& handle, Value& strong) {
        return static_cast<bool>(strong = WeakDictionaryParts::Hold(handle));
    }
    static bool IsAliveSafeNonNullEngineObject(const Value& value) {
        return WeakDictionaryParts::IsLive(EngineObjectOf(value));
    }

  private:
    static const Engine::Object* EngineObjectOf(const Value& value) {
        if constexpr (std::is_same_v<THandle, Engine::Ref<TValue>>)
            return dynamic_cast<const Engine::Object*>(value.Get());
        else return nullptr;
    }
    template <class T>
    static auto As(const Value& value) {
        if constexpr (std::is_same_v<T, TValue>) return value;
        else return Engine::Ref<T>(&dynamic_cast<T&>(*value), value.Id());
    }

    /// Newest first; gives how many entries are left without those that `keep` refuses.
    template <class TKeep>
    int Prune(TKeep&& keep) {
        std::vector<TKey> refused;
        for (auto entry = _entries.rbegin(); entry != _entries.rend(); ++entry)
            if (!keep(WeakDictionaryParts::Hold(entry->second))) refused.push_back(entry->first);
        for (const TKey& key : refused) _entries.erase(key);
        return static_cast<int>(_entries.size());
    }

    Map _entries;
};

}  // namespace Vantor::Utils
