#pragma once

#include <initializer_list>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/core/ordered_map.h"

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

}  // namespace Vantor
