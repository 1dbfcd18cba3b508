#include "engine/storage/preference_copy.h"

#include <chrono>
#include <filesystem>
#include <map>

namespace Engine {

namespace {

/// The start of a game needs the disk for itself.
constexpr std::chrono::seconds CheckDelay{10};

bool ReadsBack(PreferenceFile& file, std::int64_t id) {
    try {
        file.Read(id);
        return true;
    } catch (const PreferenceFileError& error) {
        if (!error.Damage) throw;
        return false;
    }
}

}  // namespace

PreferenceCopy::PreferenceCopy(const std::string& store, const std::string& copy, bool behind)
    : _copyPath(copy), _store(store), _checkpointing(store), _behind(behind), _thread([this] { Run(); }) {}

void PreferenceCopy::Finish() {
    if (!_thread.joinable()) return;
    {
        std::lock_guard lock(_mutex);
        _ending = true;
    }
    _wake.notify_one();
    _thread.join();
}

void PreferenceCopy::Refresh() {
    {
        std::lock_guard lock(_mutex);
        _behind = true;
    }
    _wake.notify_one();
}

std::int64_t PreferenceCopy::CopiedRevision() {
    std::lock_guard lock(_mutex);
    return _copiedRevision;
}

std::optional<PreferenceFileError> PreferenceCopy::TakeError() {
    std::lock_guard lock(_mutex);
    return std::exchange(_error, std::nullopt);
}

bool PreferenceCopy::Wanted() {
    std::lock_guard lock(_mutex);
    return _behind || _ending;
}

void PreferenceCopy::Run() {
    bool checked = false;
    std::unique_lock lock(_mutex);
    while (true) {
        const auto wanted = [this] { return _behind || _ending; };
        if (checked) _wake.wait(lock, wanted);
        else _wake.wait_for(lock, CheckDelay, wanted);
        if (_ending && !_behind) return;
        const bool checkAll = !std::exchange(_behind, false);
        lock.unlock();
        std::optional<PreferenceFileError> error;
        try {
            Update(checkAll);
        } catch (const PreferenceFileError& failure) {
            error = failure;
        }
        lock.lock();
        if (error) _error = error;
        checked |= checkAll && !_behind;
    }
}

void PreferenceCopy::Update(bool checkAll) {
    // Another program has deleted or replaced it, as the next flush finds: what lies there now is not to be copied.
    if (!_store.IsInPlace()) return;
    _store.Forget();
    try {
        CopyChanges(checkAll);
    } catch (const PreferenceFileError& error) {
        if (!error.Damage || error.File != _copyPath) throw;
        // The copy may still hold the only sound form of a value: it goes when the store reads back completely.
        for (const StoredHead& head : _store.List()) _store.Read(head.Id);
        RemovePreferenceFile(_copyPath);
        CopyChanges(false);
    }
}

void PreferenceCopy::CopyChanges(bool checkAll) {
    PreferenceFile copy(_copyPath);
    PreferenceFile::Transaction reading(_store);
    PreferenceFile::Transaction writing(copy);
    std::map<std::int64_t, StoredHead> copied;
    for (StoredHead& head : copy.List()) copied.emplace(head.Id, std::move(head));

    if (_store.Revision() < copy.Revision()) throw PreferenceFileError(_store.Path(), "it is older than its copy", true);
    bool changed = copy.Revision() != _store.Revision();
    for (const StoredHead& head : _store.List()) {
        if (checkAll && Wanted()) return;
        const auto old = copied.extract(head.Id);
        const bool same = !old.empty() && old.mapped() == head;
        if (same && !checkAll) continue;
        const StoredPreference stored = _store.Read(head.Id);
        if (same && ReadsBack(copy, head.Id)) continue;
        copy.Put(head, stored.Value);
        changed = true;
    }
    for (const auto& gone : copied) copy.Remove(gone.first);
    const std::int64_t revision = _store.Revision();
    if (changed) {
        writing.Commit(revision);
        copy.Checkpoint();
    }
    // While `reading` lasts, no further than it sees. Were a killed game's log to lose its end, the store's file would
    // hold nothing that is not in the copy.
    _checkpointing.Checkpoint();
    std::lock_guard lock(_mutex);
    _copiedRevision = revision;
}

void RemovePreferenceFile(const std::string& path) {
    std::error_code ignored;
    for (const char* part : {"-wal", "-shm", ""}) std::filesystem::remove(path + part, ignored);
}

}  // namespace Engine
