#include "framework/rules/saves/save_manager.h"

#include "engine/storage/preferences.h"
#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/rules/collections/abstract_rules.h"
#include "framework/rules/saves/save_manifest.h"

namespace Sodal {

using Vantor::Game;
using Vantor::Log;

namespace {

/// A collection loads only when all its types are defined: those that are newer than the save come as shipped.
void AddNewRuleTypes(SaveFile& saveFile) {
    for (auto& [name, saved] : saveFile.Rules) {
        const Engine::TypeInfo* collection = Engine::Types().FindByShortName(name);
        RuleDatasetDefinition shipped;
        if (!collection || !saved.HasDefinitions() ||
            !Vantor::AbstractRules::TryLoadRuleCollectionDatasetDefinition(*collection, shipped, true))
            continue;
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
        if (saveFile.Save(saveName, Engine::NameOf(type) + "_" + saveName) &&
            SaveManifest::AddSave(saveName, type, serialise(), true) && batch.Commit())
            return true;
        Log::Error("Save", "Failed to save file: " + saveName);
    } catch (const std::exception& error) {
        Log::Remote(Log::RemoteMessageType::Exception, error.what());
        Log::Error("Load", error.what());
    }
    SaveManifest::RefreshCache();
    return false;
}

std::string SaveManager::StoredText(const std::string& saveName, SaveEntryType type) {
    std::string text;
    SaveManifest::LoadSave(saveName, type, text);
    return text;
}

bool SaveManager::Read(std::string text, const Engine::ValueOps& type, void* record, SaveFile& saveFile) {
    if (text.empty()) return false;
    try {
        Vantor::Storage::DataSerializationManager::Instance().GetSerializer({}).Read(type, record, std::move(text));
    } catch (const std::exception& error) {
        Log::Error("Save", std::string("The save cannot be read: ") + error.what());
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
