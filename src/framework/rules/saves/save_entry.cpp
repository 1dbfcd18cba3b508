/*
 * Builds the keys under which saves are stored and takes them apart again. CreateID joins a fixed
 * prefix, the type's name and the save's name; Parse cuts the same parts off the front, one mark
 * after another, and what is left is the name. Both go by the enumerator names in the type
 * description, so renaming one makes keys that are already stored unreadable to Parse.
 */
#include "framework/rules/saves/save_entry.h"

#include <fmt/ranges.h>

#include "engine/types/number_text.h"
#include "engine/types/type_builder.h"
#include "framework/core/game.h"
#include "framework/core/log.h"

namespace Sodal {
namespace {

/// The text before the mark, which is cut off together with it; nothing without a mark.
std::optional<std::string_view> TakeUntil(char mark, std::string_view& text) {
    std::size_t at = text.find(mark);
    if (at == std::string_view::npos) return std::nullopt;
    std::string_view before = text.substr(0, at);
    text.remove_prefix(at + 1);
    return before;
}

void ReportType(std::string_view type, std::string_view id) {
    const std::string valid = fmt::to_string(fmt::join(SaveEntry::SaveEntryNames(), ", "));
    Vantor::Log::Error("Save", "Could not parse save type '" + std::string(type) + "' from saveID '" + std::string(id) +
                                   "', since the type did not exist. Valid types are: " + valid);
}

}  // namespace

bool SaveEntry::IsVersionCompatible() const { return IsVersionCompatible(Vantor::Game::GameVersion()); }

std::vector<std::string> SaveEntry::SaveEntryNames() {
    std::vector<std::string> names;
    for (const Engine::Enumerator& type : Engine::Described<SaveEntryType>().Enumerators())
        names.emplace_back(type.Name);
    return names;
}

std::string SaveEntry::CreateID(std::string_view name, SaveEntryType type) {
    return "Hollinby/1_" + Engine::NameOf(type) + "/" + std::string(name);
}

std::string SaveEntry::RulesSubdirectory(std::string_view name, SaveEntryType type) {
    return Engine::NameOf(type) + "_" + std::string(name);
}

std::optional<SaveEntry> SaveEntry::Parse(std::string_view id) {
    // Each cut shortens `name`, so the three have to follow the order of the key:
    // "Hollinby/1_GameAutosave/AutoSave" gives "Hollinby", "1" and "GameAutosave", and leaves
    // "AutoSave". A further slash stays part of the name.
    std::string_view name = id;
    std::optional<std::string_view> game = TakeUntil('/', name);
    std::optional<std::string_view> version = TakeUntil('_', name);
    std::optional<std::string_view> type = TakeUntil('/', name);
    std::optional<int> number = version ? Engine::ParseInteger(*version) : std::nullopt;
    // A missing mark leaves the text uncut and the later cuts still run, so the parts are judged
    // together here.
    if (!game || !number || !type) {
        Vantor::Log::Error("Save", "Failed to parse savefile ID: '" + std::string(id) +
                                       "'. Invalid format caused exception:\nIt is not like " +
                                       CreateID("AutoSave", SaveEntryType::GameAutosave));
        return std::nullopt;
    }
    std::optional<int> member = Engine::Described<SaveEntryType>().FindEnumerator(*type);
    if (!member) {
        ReportType(*type, id);
        return std::nullopt;
    }
    return SaveEntry{std::string(name), static_cast<SaveEntryType>(*member), *number};
}

}  // namespace Sodal
