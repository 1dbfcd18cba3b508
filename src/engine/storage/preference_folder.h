#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/storage/preference_salvage.h"
#include "engine/storage/preference_store.h"

namespace Engine {

class PreferenceCopy;
class PreferenceFile;

/// The folder in which a PreferenceStore lies: the file, the copy that follows it, and what is set aside as damaged.
class PreferenceFolder {
  public:
    using Changes = std::vector<std::pair<std::string, std::shared_ptr<const PreferenceValue>>>;

    PreferenceFolder(const std::string& path, PreferenceStore::Report report);
    ~PreferenceFolder();
    PreferenceFolder(const PreferenceFolder&) = delete;
    PreferenceFolder& operator=(const PreferenceFolder&) = delete;

    bool InUse() const { return _inUse; }
    std::vector<std::string> Keys() const;
    /// Whether the folder was read, or repaired, since the last call.
    bool TakeNewKeys() { return std::exchange(_newKeys, false); }
    /// None when it is missing, or damaged and not in the copy.
    PreferenceValue Read(const std::string& key);
    /// All changes, or none and false.
    bool Write(const Changes& changes);

  private:
    bool Lock();
    void Open();
    /// For a folder that cannot be written: takes what can be read into memory.
    void Rescue();
    void Load();
    void ReadList();
    void WriteAll(const Changes& changes);
    void Remember(const Changes& changes);
    void HearOfCopy();
    void Repair(const std::string& reason);
    std::string Rebuild();
    /// Sees to it that the files are those that this run has written; false when it cannot.
    bool KeepFiles(bool hasChanges);
    /// Writes all anew where another program has deleted or replaced the files. Throws when they cannot be read either.
    bool Restore();
    /// Gives the folder in which that keeps what lay there, or nothing.
    std::string Replace(const PreferenceSalvage& salvage);

    const std::string _path;
    const std::string _storePath;
    const std::string _copyPath;
    PreferenceStore::Report _report;
    int _lock = -1;
    bool _inUse = false;
    bool _newKeys = false;
    std::unique_ptr<PreferenceFile> _file;
    std::unique_ptr<PreferenceCopy> _copy;  // none while nothing can be written
    std::unordered_map<std::string, std::int64_t> _ids;
    std::unordered_map<std::string, PreferenceValue> _rescued;
    std::int64_t _lastId = 0;
    std::int64_t _revision = 0;
    RecentChanges _recent;
    bool _hasWritten = false;
};

}  // namespace Engine
