#pragma once

#include <string>

namespace Vantor::Storage {

/// Only JSON is written; `Bson` holds the same text.
enum class StorageFormat { Json, Bson, Xml, Binary };

enum class StorageLocationType {
    /// A file of the content, only read while the game runs.
    Resource,
    PlayerPref,
    /// A file beside the preferences, only written.
    PersistentPath
};

}  // namespace Vantor::Storage

namespace Sodal {

/// Where data lie.
struct IDataStore {
    Vantor::Storage::StorageFormat Format = Vantor::Storage::StorageFormat::Json;
    Vantor::Storage::StorageLocationType Location = Vantor::Storage::StorageLocationType::Resource;
    /// What a save adds to the place, so that its data are its own.
    std::string Subdirectory;
};

/// Describes something that a save keeps.
class ISaveData {
  public:
    virtual ~ISaveData() = default;
    /// Tells it from all others.
    virtual std::string StorageID() const = 0;
};

}  // namespace Sodal
