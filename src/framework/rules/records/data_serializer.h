#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/types/value_traits.h"
#include "framework/rules/records/data_store.h"

namespace Vantor::Storage {

/// Writes data as text in one format, and keeps such texts by name: among the resources, in the preferences, in files.
/// The group is a place with "." between its folders.
class IDataSerializer {
  public:
    virtual ~IDataSerializer() = default;

    virtual std::string GetPath(std::string_view name, std::string_view group, StorageLocationType location) const = 0;
    virtual bool Exists(std::string_view name, std::string_view group, StorageLocationType location) const = 0;

    template <class T>
    std::string Serialize(const T& object) const {
        return Write(Engine::ValueOpsOf<T>, &object);
    }
    /// False, and reported, when it could not be stored.
    template <class T>
    bool Serialize(const T& object, std::string_view name, std::string_view group, StorageLocationType location) const {
        return Store(Serialize(object), name, group, location);
    }
    /// Throws for a text that does not hold a T.
    template <class T>
    T Deserialize(std::string text) const {
        T object{};
        Read(Engine::ValueOpsOf<T>, &object, std::move(text));
        return object;
    }
    /// None when there is nothing of that name.
    template <class T>
    std::optional<T> Deserialize(std::string_view name, std::string_view group, StorageLocationType location) const {
        std::optional<T> object = T{};
        if (!Load(Engine::ValueOpsOf<T>, &*object, name, group, location)) object.reset();
        return object;
    }

    // The same for a value that is known by its address only.
    virtual std::string Write(const Engine::ValueOps& type, const void* object) const = 0;
    /// Throws for a text that does not hold such a value.
    virtual void Read(const Engine::ValueOps& type, void* object, std::string text) const = 0;
    virtual bool Store(const std::string& text, std::string_view name, std::string_view group,
                       StorageLocationType location) const = 0;
    /// False when there is nothing of that name.
    virtual bool Load(const Engine::ValueOps& type, void* object, std::string_view name, std::string_view group,
                      StorageLocationType location) const = 0;
};

/// As JSON, indented: members that hold zero are left out, "$type" names a class where it is not the declared one.
class JsonDataSerializer : public IDataSerializer {
  public:
    std::string GetPath(std::string_view name, std::string_view group, StorageLocationType location) const override;
    bool Exists(std::string_view name, std::string_view group, StorageLocationType location) const override;

    std::string Write(const Engine::ValueOps& type, const void* object) const override;
    void Read(const Engine::ValueOps& type, void* object, std::string text) const override;
    bool Store(const std::string& text, std::string_view name, std::string_view group,
               StorageLocationType location) const override;
    bool Load(const Engine::ValueOps& type, void* object, std::string_view name, std::string_view group,
              StorageLocationType location) const override;
};

/// Finds the serializer of a format.
class DataSerializationManager {
  public:
    static DataSerializationManager& Instance();

    /// Throws for a format that nothing writes.
    const IDataSerializer& GetSerializer(StorageFormat format) const;

  private:
    JsonDataSerializer _json;
};

}  // namespace Vantor::Storage
