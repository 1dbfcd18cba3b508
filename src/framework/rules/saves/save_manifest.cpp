/*
 * Keeps the list of save IDs in the preferences beside the texts of the saves, so that adding and
 * deleting change both in one batch. Current loads the list at its first use and holds it in the
 * run's state until RefreshCache drops it; the other static methods work on that one copy. Changes
 * to the list in memory last only once Store has written them, which is left to the callers of
 * Delete and AddUnlisted.
 */
#include "framework/rules/saves/save_manifest.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "engine/types/json.h"
#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/core/settings/app_settings.h"

namespace Sodal {
namespace {

using Vantor::AppSettings;
using Vantor::Log;
using Batch = Engine::PreferenceStore::Batch;

constexpr std::string_view Key = "Hollinby/SaveManifest";
constexpr std::string_view SavePrefix = "Hollinby/1_";

// An absent key gives empty text, which the callers take as nothing stored.
std::string StoredText(std::string_view key) { return AppSettings::GetPlayerPref<std::string>(key, {}, true); }

/// None unless the record says that it is of an older data model than the game's.
std::optional<int> OutdatedVersion(const std::string& id) {
    try {
        const Engine::JsonDocument record(StoredText(id), id);
        const Engine::JsonValue version = record.Root()["DataModelVersion"];
        // Only a strictly smaller version counts: for a game at 5, a record of 4 gives 4, while 5
        // and 6 give none.
        if (version.IsInteger() && version.Number() < Vantor::Game::DataModelVersion()) return int(version.Number());
    } catch (const Engine::JsonError&) {
        // Damaged is not outdated: somebody may still mend it.
    }
    return std::nullopt;
}

}  // namespace

struct SaveManifest::Cache {
    std::optional<SaveManifest> Manifest;
};

void SaveManifest::RefreshCache() { Engine::RunState<Cache>().Manifest.reset(); }

// The reference points into the cache, so it must not be used after RefreshCache.
SaveManifest& SaveManifest::Current() {
    std::optional<SaveManifest>& manifest = Engine::RunState<Cache>().Manifest;
    if (!manifest) manifest = Load();
    return *manifest;
}

SaveManifest SaveManifest::Load() {
    SaveManifest manifest;
    std::string text = StoredText(Key);
    bool isRead = false;
    try {
        // Empty text is no error but a first start, or a list that was lost. It skips the parser
        // and the message below, and the list is then built from the stored keys.
        isRead = !text.empty() && Engine::FromJson(Engine::JsonDocument(text, std::string(Key)), manifest);
    } catch (const Engine::JsonError& error) {
        Log::Error("Save", "Failed to deserialise manifest: '" + text + "'\n\nException was: " + error.what());
    }
    if (!isRead && !text.empty())
        Log::Error("Save", "Manifest did not deserialise from: " + std::string(Key) + " creating default manifest...");
    // AddUnlisted has to stand first: after `||` it would be skipped whenever the list could not
    // be read, which is when it is needed most. A list that was read and lacks nothing is not
    // written again.
    if (manifest.AddUnlisted() || !isRead) {
        manifest.Store();
        AppSettings::Save();
    }
    return manifest;
}

bool SaveManifest::AddUnlisted() {
    std::size_t listed = _saves.size();
    std::string company = AppSettings::GetFullPrefName("");
    // Saves are looked for with and without the prefix that GetFullPrefName puts before a key.
    // Cutting it off gives the plain ID in both cases, and Lists keeps a save that is found twice
    // from being entered twice.
    for (const std::string& prefix : {company, std::string()})
        for (const std::string& key : Engine::Preferences().Keys(prefix + std::string(SavePrefix)))
            if (std::string id = key.substr(prefix.size()); !Lists(id)) _saves.push_back(std::move(id));
    return _saves.size() > listed;
}

void SaveManifest::Store() const { AppSettings::SetPlayerPref(Key, Engine::ToJson(*this, Engine::RuleStyle)); }

bool SaveManifest::Lists(std::string_view id) const { return std::ranges::find(_saves, id) != _saves.end(); }

std::string SaveManifest::GetStringPref(std::string_view key) {
    Log::ErrorIf("Save", !AppSettings::HasPlayerKey(key, true), "No string pref exists at: " + std::string(key));
    return StoredText(key);
}

bool SaveManifest::IsStringPrefNullOrEmpty(std::string_view key) { return StoredText(key).empty(); }

bool SaveManifest::HasSave(std::string_view id) { return Current().Lists(id); }

bool SaveManifest::LoadSave(std::string_view id, std::string& save) {
    save.clear();
    if (!HasSave(id)) return false;
    save = StoredText(id);
    Log::ErrorIf("Save", save.empty(), "There was no save at specified location: " + std::string(id));
    return !save.empty();
}

std::optional<SaveEntry> SaveManifest::AddSave(const std::string& name, SaveEntryType type, std::string saveData,
                                               bool overrideExisting) {
    SaveEntry entry{name, type, Vantor::Game::GameVersion()};
    std::string id = entry.ID();
    SaveManifest& manifest = Current();
    bool isListed = manifest.Lists(id);
    if (isListed && !overrideExisting) {
        Log::Error("Save", "Could not create save '" + id + "', since it already existed");
        return SaveEntry::Parse(id);
    }
    // One batch holds the text and the list, so that neither is written without the other.
    Batch batch(Engine::Preferences());
    // An ID that is listed already keeps its place, so overwriting a save does not change the
    // order.
    if (!isListed) manifest._saves.push_back(id);
    AppSettings::SetPlayerStringPref(AppSettings::GetFullPrefName(id), std::move(saveData));
    manifest.Store();
    return batch.Commit() ? std::optional(entry) : std::nullopt;
}

bool SaveManifest::Delete(const std::string& id) {
    if (!Lists(id)) {
        Log::Error("Save",
                   fmt::format("No save exists with entry: {} valid entries follow:\n{}", id, fmt::join(_saves, "\n")));
        return false;
    }
    // The ID goes before the text is checked, so an entry whose text is missing leaves the list
    // even though the result is false.
    std::erase(_saves, id);
    bool isStored = AppSettings::HasPlayerKey(id, true);
    if (isStored) AppSettings::DeletePlayerKey(id, true);
    else Log::Error("Save", "Failed to delete save '" + id + "' since it did not exist in preferences");
    return isStored;
}

bool SaveManifest::DeleteSave(std::string_view name, SaveEntryType type) {
    return DeleteSaves({SaveEntry::CreateID(name, type)});
}

bool SaveManifest::DeleteSaves(const std::vector<std::string>& saveKeys) {
    SaveManifest& manifest = Current();
    Batch batch(Engine::Preferences());
    bool areDeleted = true;
    // The keys are copied because DeleteAllSaves passes the very list that Delete erases from.
    // `&=` does not stop at a failure, so the remaining saves are still deleted.
    for (const std::string& id : std::vector(saveKeys)) areDeleted &= manifest.Delete(id);
    manifest.Store();
    // Commit stands first so that it runs even when one of the saves could not be deleted.
    return batch.Commit() && areDeleted;
}

// The checks build on each other: only a listed save is examined for its age, and only one that is
// not outdated for a missing text. An entry is given when all three are passed.
std::optional<SaveEntry> SaveManifest::GetSave(const std::string& id) {
    if (!HasSave(id)) {
        Log::Error("Save",
                   fmt::format("Manifest did not contain: '{}', but does contain: {}", id, fmt::join(Saves(), ", ")));
    } else if (const std::optional<int> version = OutdatedVersion(id)) {
        Log::Error("Save",
                   fmt::format("Data was incompatible 'v{}', requires game data-model version '{}' ! Removing...",
                               *version, Vantor::Game::DataModelVersion()));
        DeleteSaves({id});
    } else if (!AppSettings::HasPlayerKey(id, true)) {
        Log::Error("Save", "Manifest contained entry '" + id + "' but prefs did not contain it. Removing it");
        // Erased directly, since Delete would report the missing text a second time.
        std::erase(Current()._saves, id);
        Current().Store();
    } else {
        return SaveEntry::Parse(id);
    }
    return std::nullopt;
}

void SaveManifest::PruneOutdatedSaves() {
    // Collected first, because deleting changes the list that Saves refers to.
    std::vector<std::string> outdated;
    std::ranges::copy_if(Saves(), std::back_inserter(outdated),
                         [](const auto& id) { return OutdatedVersion(id).has_value(); });
    for (const std::string& id : outdated)
        Log::Warn(Log::LogVerbosity::INFO, "Save",
                  fmt::format("Deleting outdated save of: {} version was behind current: {}", id,
                              Vantor::Game::DataModelVersion()));
    DeleteSaves(outdated);
}

std::string SaveManifest::PrintManifest() { return Engine::ToJson(Current(), Engine::RuleStyle); }

void SaveManifest::Prune(SaveEntryType type, std::string_view whenEmpty) {
    if (Saves().empty()) return Log::Info(Log::LogVerbosity::INFO, "Save", whenEmpty);
    // Despite the name, age plays no part here: each save whose key has the given type is
    // collected. An ID that Parse refuses is kept.
    std::vector<std::string> outdated;
    for (const std::string& id : Saves())
        if (std::optional<SaveEntry> entry = SaveEntry::Parse(id); entry && entry->Type == type) outdated.push_back(id);
    DeleteSaves(outdated);
}

}  // namespace Sodal
