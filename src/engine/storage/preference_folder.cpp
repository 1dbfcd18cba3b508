#include "engine/storage/preference_folder.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "engine/storage/preference_copy.h"
#include "engine/storage/preference_file.h"

namespace Engine {

namespace fs = std::filesystem;

namespace {

/// Throws for a copy that cannot be read while the store is empty: that may be all that is left.
std::int64_t RevisionOfCopy(const std::string& path, std::int64_t storeRevision) {
    if (!fs::exists(path)) return -1;
    try {
        return PreferenceFile(path).Revision();
    } catch (const PreferenceFileError& error) {
        if (error.Damage && storeRevision == 0)
            throw PreferenceFileError(path, "the store is gone, and its copy is damaged", true);
        return -1;
    }
}

void WriteAnew(const std::string& path, const PreferenceSalvage& salvage) {
    RemovePreferenceFile(path);
    try {
        PreferenceFile file(path);
        PreferenceFile::Transaction writing(file);
        std::int64_t id = 0;
        for (const auto& [key, stored] : salvage.Values) file.Put({++id, key, stored.Revision}, stored.Value);
        writing.Commit(salvage.Revision + 1);
        file.Checkpoint();
    } catch (const PreferenceFileError&) {
        RemovePreferenceFile(path);
        throw;
    }
}

std::string MakeFolderForDamage(const std::string& path) {
    for (int number = 1;; ++number)
        if (std::string aside = fmt::format("{}/damaged-{}", path, number); fs::create_directory(aside)) return aside;
}

void SyncFolder(const std::string& path) {
    const int folder = open(path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) return;
    fsync(folder);
    close(folder);
}

}  // namespace

PreferenceFolder::PreferenceFolder(const std::string& path, PreferenceStore::Report report)
    : _path(path),
      _storePath(path + "/preferences.db"),
      _copyPath(path + "/preferences.copy.db"),
      _report(std::move(report)) {
    Open();
}

PreferenceFolder::~PreferenceFolder() {
    if (_copy) {
        _copy->Finish();
        HearOfCopy();
    }
    _copy.reset();
    _file.reset();
    if (_lock >= 0) close(_lock);
}

bool PreferenceFolder::Lock() {
    if (_lock >= 0) return !_inUse;
    _lock = open(_path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    _inUse = _lock >= 0 && flock(_lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    return !_inUse;
}

void PreferenceFolder::Open() {
    std::error_code refusal;
    fs::create_directories(_path, refusal);
    if (refusal)
        return _report(fmt::format("The folder '{}' cannot be made: {}. Preferences and saves stay in memory.", _path,
                                   refusal.message()));
    if (!Lock()) return _report(fmt::format("Another game is running on '{}'.", _path));
    if (HasLostItsLog(_storePath))
        _report(
            fmt::format("The log of the preferences in '{}' is gone or cut off: the last changes may be lost.", _path));
    try {
        Load();
    } catch (const PreferenceFileError& error) {
        if (error.Damage) return Repair(error.what());
        _report(fmt::format("The preferences in '{}' cannot be written: {}.", _path, error.what()));
        Rescue();
    }
}

void PreferenceFolder::Load() {
    _file = std::make_unique<PreferenceFile>(_storePath);
    ReadList();
    const std::int64_t copied = RevisionOfCopy(_copyPath, _revision);
    if (copied > _revision) throw PreferenceFileError(_storePath, "it is older than its copy", true);
    _copy = std::make_unique<PreferenceCopy>(_storePath, _copyPath, copied != _revision);
    _recent = {_revision, _revision, {}};
    _rescued.clear();
}

void PreferenceFolder::Rescue() {
    _copy.reset();
    _file.reset();
    _ids.clear();
    _rescued.clear();
    _newKeys = true;
    PreferenceSalvage salvage = PreferenceSalvage::Of(_storePath, _copyPath);
    if (salvage.FromCopy > 0 || !salvage.Lost.empty())
        _report(fmt::format("The preferences in '{}' are read as they are: {}.", _path, salvage.Outcome()));
    for (auto& [key, stored] : salvage.Values) _rescued[key] = std::move(stored.Value);
}

void PreferenceFolder::ReadList() {
    _newKeys = true;
    _ids.clear();
    _lastId = 0;
    for (StoredHead& head : _file->List()) {
        _lastId = std::max(_lastId, head.Id);
        _ids.emplace(std::move(head.Key), head.Id);
    }
    _revision = _file->Revision();
}

std::vector<std::string> PreferenceFolder::Keys() const {
    std::vector<std::string> keys;
    for (const auto& [key, id] : _ids) keys.push_back(key);
    for (const auto& [key, value] : _rescued) keys.push_back(key);
    return keys;
}

PreferenceValue PreferenceFolder::Read(const std::string& key) {
    for (bool repaired = false;; repaired = true) {
        if (const auto rescued = _rescued.find(key); rescued != _rescued.end()) return rescued->second;
        const auto found = _ids.find(key);
        if (found == _ids.end()) return {};
        try {
            return _file->Read(found->second).Value;
        } catch (const PreferenceFileError& error) {
            if (repaired || !error.Damage) {
                _report(fmt::format("The preference '{}' cannot be read: {}.", key, error.what()));
                return {};
            }
            Repair(error.what());
        }
    }
}

bool PreferenceFolder::Write(const Changes& changes) {
    if (_file && !KeepFiles(!changes.empty())) return false;
    HearOfCopy();
    if (changes.empty()) return true;
    // Room may have been made meanwhile.
    if (!_copy && !_inUse) Open();
    for (bool repaired = false; _copy; repaired = true) {
        try {
            WriteAll(changes);
            Remember(changes);
            _copy->Refresh();
            return true;
        } catch (const PreferenceFileError& error) {
            if (repaired || !error.Damage) {
                _report(fmt::format("The preferences were not written to '{}': {}.", _path, error.what()));
                return false;
            }
            Repair(error.what());
        }
    }
    _report(fmt::format("The preferences were not written: '{}' cannot be used.", _path));
    return false;
}

void PreferenceFolder::WriteAll(const Changes& changes) {
    auto ids = _ids;
    std::int64_t lastId = _lastId;
    PreferenceFile::Transaction writing(*_file);
    for (const auto& [key, value] : changes) {
        const auto known = ids.find(key);
        if (!std::holds_alternative<std::monostate>(*value)) {
            const std::int64_t id = known != ids.end() ? known->second : ++lastId;
            _file->Put({id, key, _revision + 1}, *value);
            ids.emplace(key, id);
        } else if (known != ids.end()) {
            _file->Remove(known->second);
            ids.erase(known);
        }
    }
    writing.Commit(_revision + 1);
    ++_revision;
    _lastId = lastId;
    _ids = std::move(ids);
}

void PreferenceFolder::Remember(const Changes& changes) {
    _hasWritten = true;
    _recent.Revision = _revision;
    for (const auto& [key, value] : changes) _recent.Values[key] = {{0, key, _revision}, *value};
}

void PreferenceFolder::HearOfCopy() {
    if (!_copy) return;
    _recent.Since = std::max(_recent.Since, _copy->CopiedRevision());
    std::erase_if(_recent.Values, [&](const auto& entry) { return entry.second.Revision <= _recent.Since; });
    const auto error = _copy->TakeError();
    if (!error) return;
    if (error->Damage && error->File == _storePath) return Repair(error->what());
    _report(fmt::format("The copy of the preferences in '{}' is behind: {}.", _path, error->what()));
}

void PreferenceFolder::Repair(const std::string& reason) {
    _copy.reset();
    _file.reset();
    try {
        _report(fmt::format("The preferences in '{}' were damaged: {}. {}", _path, reason, Rebuild()));
        Load();
    } catch (const std::exception& error) {
        _report(fmt::format("The preferences in '{}' are damaged ({}) and cannot be repaired: {}.", _path, reason,
                            error.what()));
        Rescue();
    }
}

std::string PreferenceFolder::Rebuild() {
    PreferenceSalvage salvage = PreferenceSalvage::Of(_storePath, _copyPath, _recent);
    for (const auto& [key, id] : _ids)
        if (!salvage.Values.contains(key)) salvage.Lost.insert(key);
    return fmt::format("{}. The damaged file is kept in '{}'.", salvage.Outcome(), Replace(salvage));
}

bool PreferenceFolder::KeepFiles(bool hasChanges) {
    std::string reason = "another program has written over them";
    try {
        _file->Forget();
        if (_file->Revision() == _revision) {
            if (_file->IsInPlace()) return true;
            // Nights that were played elsewhere, or a backup: a game that was only open does not put its own in place.
            const bool hasOwn = hasChanges || _hasWritten;
            return (!hasOwn && fs::exists(_storePath)) || Restore();
        }
    } catch (const PreferenceFileError& error) {
        reason = error.what();
        if (!error.Damage) {
            _report(fmt::format("The preferences in '{}' cannot be used: {}.", _path, reason));
            return false;
        }
    }
    Repair(reason);
    return true;
}

bool PreferenceFolder::Restore() {
    PreferenceSalvage salvage{.Revision = _revision};
    for (const StoredHead& head : _file->List()) salvage.Values[head.Key] = _file->Read(head.Id);
    try {
        fs::create_directories(_path);
        close(std::exchange(_lock, -1));
        if (!Lock()) throw std::runtime_error("another game is running there");
        _copy.reset();
        const std::string aside = Replace(salvage);
        // Until now it was all that held what this run has stored.
        _file.reset();
        Load();
        _report(fmt::format("Another program has taken away the preferences in '{}': they were written anew.{}", _path,
                            aside.empty() ? "" : " What lay there is kept in '" + aside + "'."));
        return true;
    } catch (const std::exception& error) {
        _report(fmt::format("Another program has taken away the preferences in '{}', and they cannot be written: {}.",
                            _path, error.what()));
        return false;
    }
}

std::string PreferenceFolder::Replace(const PreferenceSalvage& salvage) {
    _hasWritten = true;
    const std::string newPath = _path + "/preferences.new.db";
    WriteAnew(newPath, salvage);

    const std::string aside = MakeFolderForDamage(_path);
    if (!salvage.DamagedTexts.empty()) std::ofstream(aside + "/texts.txt", std::ios::binary) << salvage.DamagedTexts;
    // At every moment the store's name leads to a file; a log left from the old one must not meet the new.
    if (fs::exists(_storePath)) fs::create_hard_link(_storePath, aside + "/preferences.db");
    fs::remove(_storePath + "-shm");
    if (fs::exists(_storePath + "-wal")) fs::rename(_storePath + "-wal", aside + "/preferences.db-wal");
    fs::rename(newPath, _storePath);
    SyncFolder(_path);
    if (!salvage.IsCopyWhole && fs::exists(_copyPath)) {
        fs::create_hard_link(_copyPath, aside + "/preferences.copy.db");
        RemovePreferenceFile(_copyPath);
    }
    return fs::is_empty(aside) && fs::remove(aside) ? "" : aside;
}

}  // namespace Engine
