/*
 * Holds values in memory in front of a folder of files. A key that the folder reports starts as an
 * entry without a value, which Find() fills on first use. Change() replaces entries and marks
 * them, and Flush() hands the marked ones to the folder in a single Write(). As a read or write
 * may bring a repair, both then call AdoptKeys(). An open batch holds flushes back and logs in
 * _undo what each change replaced.
 */
#include "engine/storage/preference_store.h"

#include "engine/storage/preference_folder.h"

namespace Engine {

namespace {

/// Longer texts are read from the folder each time: they are whole saves, and seldom asked for.
constexpr std::size_t LongestKept = 64 * 1024;

bool IsLong(const PreferenceValue& value) {
    auto* text = std::get_if<std::string>(&value);
    return text && text->size() > LongestKept;
}

}  // namespace

PreferenceStore::PreferenceStore(const std::string& folder, Report report) {
    if (folder.empty()) return;
    if (!report) report = [](const std::string&) {};
    _folder = std::make_unique<PreferenceFolder>(folder, std::move(report));
    AdoptKeys();
}

PreferenceStore::~PreferenceStore() { Flush(); }

bool PreferenceStore::InUse() const { return _folder && _folder->InUse(); }

std::string PreferenceStore::Get(std::string_view key, std::string_view whenMissing) {
    auto value = Find(key);
    // `value` shares ownership, so a long text that the entry does not keep still lives until it
    // is copied.
    auto* text = value ? std::get_if<std::string>(value.get()) : nullptr;
    return text ? *text : std::string(whenMissing);
}

std::int32_t PreferenceStore::Get(std::string_view key, std::int32_t whenMissing) {
    auto value = Find(key);
    auto* number = value ? std::get_if<std::int32_t>(value.get()) : nullptr;
    return number ? *number : whenMissing;
}

float PreferenceStore::Get(std::string_view key, float whenMissing) {
    auto value = Find(key);
    auto* number = value ? std::get_if<float>(value.get()) : nullptr;
    return number ? *number : whenMissing;
}

bool PreferenceStore::Has(std::string_view key) const {
    auto found = _entries.find(key);
    return found != _entries.end() && !IsDeleted(found->second);
}

std::vector<std::string> PreferenceStore::Keys(std::string_view prefix) const {
    std::vector<std::string> keys;
    // Sorted order puts keys with one prefix side by side: "Saves/" starts at the first such key
    // and stops at the first other one.
    for (auto entry = _entries.lower_bound(prefix); entry != _entries.end() && entry->first.starts_with(prefix);
         ++entry)
        if (!IsDeleted(entry->second)) keys.push_back(entry->first);
    return keys;
}

void PreferenceStore::Change(std::string_view key, PreferenceValue value) {
    auto found = _entries.find(key);
    const bool known = found != _entries.end();
    if (!known && std::holds_alternative<std::monostate>(value)) return;
    // A batch writes also what is stored already: a repair may go back to an earlier flush before it is through.
    if (known && _batches == 0 && found->second.Value && *found->second.Value == value) return;
    // An empty optional records that the key was unknown, so that undoing erases it.
    if (_batches > 0) _undo.emplace_back(key, known ? std::optional(found->second) : std::nullopt);
    if (!known) found = _entries.emplace(key, Entry{}).first;
    found->second = {std::make_shared<const PreferenceValue>(std::move(value)), true};
}

std::shared_ptr<const PreferenceValue> PreferenceStore::Find(std::string_view key) {
    const auto found = _entries.find(key);
    if (found == _entries.end()) return nullptr;
    if (found->second.Value) return found->second.Value;

    // Only entries from the folder lack a value, so without a folder this is not reached.
    auto value = std::make_shared<const PreferenceValue>(_folder->Read(found->first));
    if (std::holds_alternative<std::monostate>(*value)) _entries.erase(found);
    else if (!IsLong(*value)) found->second.Value = value;
    // Last, because it may erase the entry that `found` points to.
    AdoptKeys();
    return value;
}

void PreferenceStore::AdoptKeys() {
    if (!_folder->TakeNewKeys()) return;
    ++_generation;
    // A repair may have gone back to an earlier flush: only what is not written yet is still known.
    std::erase_if(_entries, [](const auto& entry) { return !entry.second.Changed; });
    // Leaves unwritten entries alone, so a deletion that is still pending does not bring its key
    // back.
    for (std::string& key : _folder->Keys()) _entries.try_emplace(std::move(key));
}

bool PreferenceStore::Flush() {
    if (_batches > 0) return true;
    if (_folder) {
        PreferenceFolder::Changes changes;
        for (const auto& [key, entry] : _entries)
            if (entry.Changed) changes.emplace_back(key, entry.Value);
        const bool written = _folder->Write(changes);
        // While the marks still stand: unwritten changes survive a repair, and a failed write
        // leaves them for the next flush.
        AdoptKeys();
        if (!written) return false;
    }
    for (auto entry = _entries.begin(); entry != _entries.end();) {
        if (IsDeleted(entry->second)) {
            entry = _entries.erase(entry);
            continue;
        }
        // The folder has it now. A text of 65537 bytes is dropped here, one of 65536 stays.
        if (_folder && entry->second.Changed && IsLong(*entry->second.Value)) entry->second.Value = nullptr;
        entry->second.Changed = false;
        ++entry;
    }
    return true;
}

PreferenceStore::Batch::Batch(PreferenceStore& store) : _store(store), _start(store._undo.size()) { ++_store._batches; }

PreferenceStore::Batch::~Batch() {
    if (!_open) return;
    --_store._batches;
    // Newest first, so a key changed twice ends with its oldest value. A nested batch that began
    // at 2 records pops only down to those 2.
    for (auto& undo = _store._undo; undo.size() > _start; undo.pop_back()) {
        auto& [key, before] = undo.back();
        if (before) _store._entries[key] = *before;
        else _store._entries.erase(key);
    }
}

bool PreferenceStore::Batch::Commit() {
    _open = false;
    // Inner batches leave their records in _undo, so the outer one can still take their changes
    // back. The count must drop before Flush(), which writes nothing while a batch is open.
    if (--_store._batches > 0) return true;
    _store._undo.clear();
    return _store.Flush();
}

}  // namespace Engine
