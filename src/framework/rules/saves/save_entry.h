#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Sodal {

/// Why a game was saved. The names are part of the keys under which saves are stored.
enum class SaveEntryType { GameSave, GameAutosave, ChapterSave, DUMP };

/// What the list of saves knows of one.
struct SaveEntry {
    std::string Name;
    SaveEntryType Type = SaveEntryType::GameSave;
    /// The build that writes it; 1 for an entry that is read from a key.
    int Version = 1;
    bool IsValid = true;

    std::string ID() const { return CreateID(Name, Type); }
    /// Whether that build wrote it; without a number, this one.
    bool IsVersionCompatible(int version) const { return Version == version; }
    bool IsVersionCompatible() const;

    /// Of the types, in their order.
    static std::vector<std::string> SaveEntryNames();
    /// "Hollinby/1_GameAutosave/AutoSave": the key of a save.
    static std::string CreateID(std::string_view name, SaveEntryType type);
    /// The version is no part of the key.
    static std::string CreateID(std::string_view name, SaveEntryType type, int /*version*/) {
        return CreateID(name, type);
    }
    /// "GameAutosave_AutoSave": where the rule collections of a save are stored.
    static std::string RulesSubdirectory(std::string_view name, SaveEntryType type);
    /// None, and reported, for a text that is no such key.
    static std::optional<SaveEntry> Parse(std::string_view id);
};

}  // namespace Sodal
