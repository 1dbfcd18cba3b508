/*
 * Writes a game as one record into the preferences and checks it when it is read back. Save has
 * the record gather the game, serialises it and enters it in SaveManifest, all inside one batch.
 * Loading is driven by the templates in the header: StoredText fetches the text, Read fills the
 * record and refuses damaged or newer data, and TouchRules then reads the rules that belong to it.
 * Failures in saving and reading are logged and come back as false.
 */
#include "framework/rules/saves/save_manager.h"

#include <fmt/format.h>

#include <set>

#include "engine/core/application.h"
#include "engine/storage/preferences.h"
#include "engine/types/json.h"
#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/core/settings/app_settings.h"
#include "framework/core/settings/file_system_utilities.h"
#include "framework/rules/collections/abstract_rules.h"
#include "framework/rules/saves/save_manifest.h"

namespace Sodal {

using Vantor::Game;
using Vantor::Log;

namespace {

/// Throws also where only a part does not fit: the game would go on without it, and the next save would drop it.
void ReadWhole(std::string text, const Engine::ValueOps& type, void* record) {
    const Engine::JsonDocument document(std::move(text));
    Engine::JsonReader reader(document, Engine::UnknownMembers::Skipped);
    const bool isRead = type.Read(reader, document.Root(), record);
    // Errors are looked at before the result, so that a record that was read with errors is
    // refused too, and the first error is the one that gets reported.
    if (!reader.Errors().empty()) throw Engine::JsonError(reader.Errors().front());
    if (!isRead) throw Engine::JsonError("The data do not fit");
}

/// A collection loads only when all its types are defined: those that are newer than the save come as shipped.
void AddNewRuleTypes(SaveFile& saveFile) {
    for (auto& [name, saved] : saveFile.Rules) {
        const Engine::TypeInfo* collection = Engine::Types().FindByShortName(name);
        RuleDatasetDefinition shipped;
        if (!collection || !saved.HasDefinitions() ||
            !Vantor::AbstractRules::TryLoadRuleCollectionDatasetDefinition(*collection, shipped, true))
            continue;
        // try_emplace adds just the missing types: a save with A, against a shipped collection
        // with A and B, keeps its own A and gains B.
        for (const auto& [type, definition] : shipped.Definitions) saved.Definitions.try_emplace(type, definition);
    }
}

}  // namespace

bool SaveManager::Save(SaveFile& saveFile, const std::string& saveName, SaveEntryType type,
                       const std::function<std::string()>& serialise) {
    // Whatever fails, nothing of it reaches the disk: neither half a record, nor a new record with old rules.
    Engine::PreferenceStore::Batch batch(Engine::Preferences());
    try {
        saveFile.DataModelVersion = Game::DataModelVersion();
        // The order matters: the record's Save lists its rules in `Rules`, so `serialise` may run
        // only after it, and the commit comes last. A failure at one step skips the rest.
        if (saveFile.Save(saveName, SaveEntry::RulesSubdirectory(saveName, type)) &&
            SaveManifest::AddSave(saveName, type, serialise(), true) && batch.Commit())
            return true;
        Log::Error("Save", "Failed to save file: " + saveName);
    } catch (const std::exception& error) {
        Log::Remote(Log::RemoteMessageType::Exception, error.what());
        Log::Error("Load", error.what());
    }
    // AddSave may already have put the ID into the list in memory although this batch was not
    // committed, so the next use has to read the list from the store.
    SaveManifest::RefreshCache();
    return false;
}

std::string SaveManager::CacheFilepath() {
    const auto& roots = Engine::Application::Current().Settings().ContentRoots;
    return (roots.empty() ? "." : roots.front().parent_path().string()) + "/LocalCache/";
}

std::string SaveManager::GetPathBasedOnOS() {
    return "file://" + Engine::Application::Current().Settings().DataFolder.string() + "/";
}

std::string SaveManager::LocalSaveFilepath(const Engine::TypeInfo& saveFile) {
    return fmt::format("{}/{}.json", Vantor::FileSystemUtilities::DataFolder(), saveFile.ShortName());
}

int SaveManager::StoreGeneration() { return Engine::Preferences().Generation(); }

void SaveManager::TouchRules(const SaveFile& saveFile) {
    std::set<std::string> subdirectories;
    for (const auto& [name, dataset] : saveFile.Rules)
        for (const auto& [type, definition] : dataset.Definitions)
            if (definition.Location == Vantor::Storage::StorageLocationType::PlayerPref)
                subdirectories.insert(definition.Subdirectory);
    for (const std::string& subdirectory : subdirectories) {
        // The dot ends the name: the keys of "GameSave_A" are found without those of
        // "GameSave_AB".
        const std::string group = Vantor::AbstractRules::RuleLocation() + subdirectory + ".";
        // The value is dropped because the reading itself is the purpose: TryLoad compares the
        // store's generation before and after, and reads the record again if it has moved.
        for (const std::string& key : Engine::Preferences().Keys(Vantor::AppSettings::GetFullPrefName(group)))
            Engine::Preferences().Get(key, "");
    }
}

std::string SaveManager::StoredText(const std::string& saveName, SaveEntryType type) {
    std::string text;
    SaveManifest::LoadSave(saveName, type, text);
    return text;
}

// `record` and `saveFile` are one object seen twice: as the game's own type for the reader, and as
// its base for the version checks.
bool SaveManager::Read(std::string text, const Engine::ValueOps& type, void* record, SaveFile& saveFile) {
    if (text.empty()) return false;
    try {
        ReadWhole(std::move(text), type, record);
    } catch (const std::exception& error) {
        Log::Error("Save", std::string("The save cannot be read: ") + error.what());
        return false;
    }
    if (saveFile.DataModelVersion < 0) {
        Log::Error("Save", "The save cannot be read: its data are of no version");
        return false;
    }
    if (saveFile.DataModelVersion > Game::DataModelVersion()) {
        Log::Error("Save", "The save comes from a newer game: its data are of version " +
                               std::to_string(saveFile.DataModelVersion) + ", this game reads up to " +
                               std::to_string(Game::DataModelVersion()));
        return false;
    }
    AddNewRuleTypes(saveFile);
    return true;
}

}  // namespace Sodal
