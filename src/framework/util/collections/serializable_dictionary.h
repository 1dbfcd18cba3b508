#pragma once

#include <algorithm>
#include <initializer_list>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/types/value_traits.h"

namespace Vantor {

/// A map that is stored as two lists, `keys` and `values`, where entries of the same place belong together. Only the
/// map counts; the lists mirror it between `OnBeforeSerialize` and its next change.
template <class TKey, class TValue>
class SerializableDictionary : public Engine::OrderedMap<TKey, TValue> {
  public:
    void OnBeforeSerialize() {
        keys.clear();
        values.clear();
        for (const auto& [key, value] : *this) {
            keys.push_back(key);
            values.push_back(value);
        }
    }
    /// Throws where the lists make no map; the pairs before a repeated key stay.
    void OnAfterDeserialize() {
        this->clear();
        if (keys.size() != values.size())
            throw std::runtime_error("there are " + std::to_string(keys.size()) + " keys and " +
                                     std::to_string(values.size()) +
                                     " values after deserialization. Make sure that both key and value types are "
                                     "serializable.");
        for (std::size_t i = 0; i < keys.size(); ++i)
            if (!this->try_emplace(keys[i], values[i]).second)
                throw std::runtime_error("a key occurs twice after deserialization");
    }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("keys", &SerializableDictionary::keys).Field("values", &SerializableDictionary::values);
    }

  private:
    std::vector<TKey> keys;
    std::vector<TValue> values;
};

class StringPairDictionary : public SerializableDictionary<std::string, std::string> {};
class StringBoolDictionary : public SerializableDictionary<std::string, bool> {};
class StringIntDictionary : public SerializableDictionary<std::string, int> {};
class StringFloatDictionary : public SerializableDictionary<std::string, float> {};

template <class T>
concept StoredAsLists =
    requires(T& dictionary) { []<class TKey, class TValue>(SerializableDictionary<TKey, TValue>&) {}(dictionary); };

}  // namespace Vantor

namespace Engine {

/// Data see the lists, and the game the map.
template <Vantor::StoredAsLists T>
struct ValueTraits<T> {
    static constexpr bool IsRecord = true;

    static bool Read(JsonReader& reader, JsonValue value, T& to) {
        if (!reader.ReadRecord(value, Described<T>(), &to)) return false;
        try {
            to.OnAfterDeserialize();
            return true;
        } catch (const std::runtime_error& error) {
            return reader.Fail(value, error.what());
        }
    }
    static void Write(JsonWriter& writer, T from) {
        from.OnBeforeSerialize();
        writer.WriteRecord(Described<T>(), &from);
    }
    static bool IsZero(const T& value) { return value.empty(); }
};

}  // namespace Engine

template <class TKey, class TValue>
struct DictionaryContent {
    TKey key;
    TValue value;
};

/// Two lists that are stored as they are and answer like a map. A key may be there more than once; the first counts.
template <class TKey, class TValue>
class SerializableDictionary {
  public:
    SerializableDictionary() = default;
    SerializableDictionary(std::initializer_list<DictionaryContent<TKey, TValue>> content) {
        for (const auto& [key, value] : content) Add(key, value);
    }

    TValue Add(TKey key, TValue value) {
        keys.push_back(std::move(key));
        values.push_back(std::move(value));
        return values.back();
    }
    /// -1 for a key that is not there.
    int GetIndex(const TKey& key) const {
        auto found = std::find(keys.begin(), keys.end(), key);
        return found == keys.end() ? -1 : static_cast<int>(found - keys.begin());
    }
    /// The type's zero value for a key that is not there.
    TValue Get(const TKey& key) const {
        int index = GetIndex(key);
        return index == -1 ? TValue() : values[index];
    }
    bool Remove(const TKey& key) {
        int index = GetIndex(key);
        if (index == -1) return false;
        keys.erase(keys.begin() + index);
        values.erase(values.begin() + index);
        return true;
    }
    std::vector<TValue>& GetValues() { return values; }
    int Count() const { return static_cast<int>(keys.size()); }
    void Clear() {
        keys.clear();
        values.clear();
    }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("keys", &SerializableDictionary::keys).Field("values", &SerializableDictionary::values);
    }

  protected:
    std::vector<TKey> keys;
    std::vector<TValue> values;
};
