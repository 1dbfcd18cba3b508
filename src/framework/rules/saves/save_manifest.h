#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "framework/rules/saves/save_entry.h"

namespace Sodal {

/// The list of all saves, in the order in which they were first made. Each change is on the disk, together with the
/// text of the save, before the call returns.
class SaveManifest {
  public:
    static bool HasSave(std::string_view name, SaveEntryType type) { return HasSave(SaveEntry::CreateID(name, type)); }
    static bool HasSave(std::string_view id);
    /// False without one. A listed save whose text is gone is reported.
    static bool LoadSave(std::string_view name, SaveEntryType type, std::string& save) {
        return LoadSave(SaveEntry::CreateID(name, type), save);
    }
    static bool LoadSave(std::string_view id, std::string& save);

    /// None when it could not be written. Without `overrideExisting` an older save of that name stays, and is given.
    static std::optional<SaveEntry> AddSave(const std::string& name, SaveEntryType type, std::string saveData,
                                            bool overrideExisting);

    /// False, and reported, when there is no such save or its text was gone already; it is not listed afterwards.
    static bool DeleteSave(std::string_view name, SaveEntryType type);
    static bool DeleteSaves(const std::vector<std::string>& saveKeys);
    static bool DeleteAllSaves() { return DeleteSaves(Current()._saves); }
    static void PruneAutoSaves() { Prune(SaveEntryType::GameAutosave, "No autosaves"); }
    static void PruneChapterSaves() { Prune(SaveEntryType::ChapterSave, "No chaptersaves"); }

    // For tools. Both go by the data-model version in the stored record, as a key tells nothing of its age; a record
    // that does not tell its version, or is newer than the game, is never deleted.
    /// None, and reported, for a save that is not listed; one that is outdated, or whose text is gone, is deleted too.
    static std::optional<SaveEntry> GetSave(const std::string& id);
    static void PruneOutdatedSaves();
    /// The list as it is stored.
    static std::string PrintManifest();

    /// Empty, and reported, where nothing is stored under the key.
    static std::string GetStringPref(std::string_view key);
    static bool IsStringPrefNullOrEmpty(std::string_view key);

    /// The IDs.
    static const std::vector<std::string>& Saves() { return Current()._saves; }
    /// The next use reads the list again.
    static void RefreshCache();

    template <class Type>
    static void Describe(Type& type) {
        type.Field("saves", &SaveManifest::_saves);
    }

  private:
    struct Cache;

    static SaveManifest& Current();
    static SaveManifest Load();
    static void Prune(SaveEntryType type, std::string_view whenEmpty);

    /// Saves that are stored but not listed: the list was damaged, or is missing.
    bool AddUnlisted();
    bool Lists(std::string_view id) const;
    bool Delete(const std::string& id);
    void Store() const;

    std::vector<std::string> _saves;
};

}  // namespace Sodal
