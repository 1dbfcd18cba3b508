#include "engine/storage/preference_folder.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <limits>
#include <map>
#include <set>

#include "engine/storage/preference_copy.h"
#include "engine/storage/preference_file.h"

namespace Engine {

namespace fs = std::filesystem;

namespace {

/// More than lie in one page: a damaged page hides only its own.
constexpr int MostMissingIds = 2000;

std::int64_t RevisionOf(const std::string& path) {
    if (!fs::exists(path)) return -1;
    try {
        return PreferenceFile(path).Revision();
    } catch (const PreferenceFileError&) {
        return -1;
    }
}

/// What a repair finds, file after file: of several forms of a value the newest.
class Salvage {
  public:
    explicit Salvage(PreferenceFile& target) : _target(target) {}

    void Take(const std::string& path) {
        try {
            PreferenceFile file(path);
            TakeRevision(file);
            const std::int64_t last = LastId(file);
            std::int64_t found = 0;
            for (std::int64_t id = 1; id <= last && id - found <= MostMissingIds; ++id)
                if (TakeValue(file, id)) found = id;
        } catch (const PreferenceFileError& error) {
            if (!error.Damage || error.File != path) throw;
        }
    }

    std::int64_t Revision = 0;
    std::map<std::string, StoredHead> Taken;
    std::set<std::string> Damaged;
    std::string DamagedTexts;

  private:
    void TakeRevision(PreferenceFile& file) {
        try {
            Revision = std::max(Revision, file.Revision());
        } catch (const PreferenceFileError& error) {
            if (!error.Damage) throw;
        }
    }

    std::int64_t LastId(PreferenceFile& file) {
        try {
            return file.LastId();
        } catch (const PreferenceFileError& error) {
            if (!error.Damage) throw;
            return std::numeric_limits<std::int64_t>::max();
        }
    }

    bool TakeValue(PreferenceFile& file, std::int64_t id) {
        std::optional<StoredPreference> stored;
        try {
            stored = file.Find(id);
        } catch (const PreferenceFileError& error) {
            if (!error.Damage) throw;
            const auto [key, text] = file.Remains(id);
            if (key.empty()) return false;
            Damaged.insert(key);
            DamagedTexts += fmt::format("===== {}\n{}\n", key, text);
        }
        if (!stored) return false;
        const auto known = Taken.find(stored->Key);
        if (known != Taken.end() && known->second.Revision >= stored->Revision) return true;
        StoredHead head = *stored;
        head.Id = known != Taken.end() ? known->second.Id : static_cast<std::int64_t>(Taken.size()) + 1;
        _target.Put(head, stored->Value);
        Revision = std::max(Revision, head.Revision);
        Taken[head.Key] = std::move(head);
        return true;
    }

    PreferenceFile& _target;
};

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
    std::error_code error;
    fs::create_directories(path, error);
    if (error || !fs::is_directory(path, error)) {
        _report(fmt::format("The folder '{}' cannot be made: {}. Preferences and saves last until the game ends.", path,
                            error.message()));
        return;
    }
    if (Lock()) Open();
    else _report(fmt::format("Another game is running on '{}'.", path));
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
    _lock = open(_path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    _inUse = _lock >= 0 && flock(_lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    return !_inUse;
}

void PreferenceFolder::Open() {
    try {
        Load();
    } catch (const PreferenceFileError& error) {
        if (error.Damage) return Repair(error.what());
        _report(fmt::format("The preferences in '{}' cannot be written: {}.", _path, error.what()));
        OpenReadOnly(_storePath);
    }
}

void PreferenceFolder::Load() {
    _file = std::make_unique<PreferenceFile>(_storePath);
    ReadList();
    const std::int64_t copied = RevisionOf(_copyPath);
    if (copied > _revision) throw PreferenceFileError(_storePath, "it is older than its copy", true);
    _copy = std::make_unique<PreferenceCopy>(_storePath, _copyPath, copied != _revision);
}

void PreferenceFolder::OpenReadOnly(const std::string& path) {
    _copy.reset();
    try {
        _file = std::make_unique<PreferenceFile>(path, PreferenceFile::Access::ReadOnly);
        ReadList();
    } catch (const PreferenceFileError& error) {
        _file.reset();
        _ids.clear();
        _report(fmt::format("'{}' cannot be read either: {}.", path, error.what()));
    }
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
    return keys;
}

PreferenceValue PreferenceFolder::Read(const std::string& key) {
    for (bool repaired = false;; repaired = true) {
        const auto found = _ids.find(key);
        if (found == _ids.end()) return {};
        try {
            return _file->Read(found->second).Value;
        } catch (const PreferenceFileError& error) {
            if (repaired || !_copy || !error.Damage) {
                _report(fmt::format("The preference '{}' cannot be read: {}.", key, error.what()));
                return {};
            }
            Repair(error.what());
        }
    }
}

bool PreferenceFolder::Write(const Changes& changes) {
    HearOfCopy();
    if (changes.empty()) return true;
    for (bool repaired = false; _copy; repaired = true) {
        try {
            WriteAll(changes);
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

void PreferenceFolder::HearOfCopy() {
    const auto error = _copy ? _copy->TakeError() : std::nullopt;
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
        _report(fmt::format("The preferences in '{}' are damaged ({}) and cannot be repaired: {}. The copy is used.",
                            _path, reason, error.what()));
        OpenReadOnly(_copyPath);
    }
}

std::string PreferenceFolder::Rebuild() {
    const std::string newPath = _path + "/preferences.new.db";
    RemovePreferenceFile(newPath);
    std::string outcome;
    std::string damagedTexts;
    {
        PreferenceFile target(newPath);
        PreferenceFile::Transaction writing(target);
        Salvage salvage(target);
        salvage.Take(_storePath);
        const auto sound = salvage.Taken;
        salvage.Take(_copyPath);
        writing.Commit(salvage.Revision + 1);

        std::set<std::string> lost = std::move(salvage.Damaged);
        for (const auto& [key, id] : _ids) lost.insert(key);
        std::erase_if(lost, [&](const std::string& key) { return salvage.Taken.contains(key); });
        const auto restored = std::ranges::count_if(salvage.Taken, [&](const auto& taken) {
            const auto before = sound.find(taken.first);
            return before == sound.end() || before->second != taken.second;
        });
        outcome = fmt::format("{} of {} values came from the copy", restored, salvage.Taken.size());
        if (!lost.empty()) outcome += fmt::format(", lost: '{}'", fmt::join(lost, "', '"));
        damagedTexts = std::move(salvage.DamagedTexts);
    }

    std::string aside;
    for (int number = 1; fs::exists(aside = fmt::format("{}/damaged-{}", _path, number)); ++number) {
    }
    fs::create_directory(aside);
    if (!damagedTexts.empty()) std::ofstream(aside + "/texts.txt", std::ios::binary) << damagedTexts;
    // At every moment the store's name leads to a file; a log left from the old one must not meet the new.
    fs::create_hard_link(_storePath, aside + "/preferences.db");
    if (fs::exists(_storePath + "-wal")) fs::rename(_storePath + "-wal", aside + "/preferences.db-wal");
    fs::remove(_storePath + "-shm");
    fs::rename(newPath, _storePath);
    SyncFolder(_path);
    return fmt::format("{}. The damaged file is kept in '{}'.", outcome, aside);
}

}  // namespace Engine
