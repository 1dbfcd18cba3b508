#include "framework/rules/collections/abstract_rules.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <stdexcept>

#include "engine/core/application.h"
#include "engine/resources/resources.h"
#include "engine/types/type_builder.h"
#include "framework/core/log.h"
#include "framework/core/settings/app_settings.h"
#include "framework/rules/collections/rule_util.h"
#include "framework/rules/records/data_serializer.h"

namespace Vantor {
namespace {

using Engine::TypeInfo;
using Sodal::IDataStore;
using Sodal::RuleDatasetDefinition;
using Sodal::RuleDefinition;
using Storage::StorageDictionary;
using Storage::StorageLocationType;

/// "Tovrik/Wrenfold", and what a save adds to it.
std::string GroupOf(const IDataStore& store) {
    if (store.Location == StorageLocationType::PersistentPath) return store.Subdirectory;
    return AbstractRules::RuleLocation() + store.Subdirectory;
}

constexpr Engine::ValueOps DictionaryOps = {
    .Type = &typeid(StorageDictionary<>),
    .Read = [](Engine::JsonReader& reader, Engine::JsonValue value,
               void* to) { return static_cast<StorageDictionary<>*>(to)->Read(reader, value); },
    .Write = [](Engine::JsonWriter& writer,
                const void* from) { static_cast<const StorageDictionary<>*>(from)->Write(writer); },
    .IsZero = nullptr,
    .Create = nullptr};

/// Whoever gives the game a name of its own has moved the folder too, and would only see what is missing.
void ReportEmptyLocation() {
    const std::string location = AbstractRules::RuleLocation();
    const bool hasContent = !Engine::Application::Current().Settings().ContentRoots.empty();
    if (hasContent && Engine::RunState<Engine::Resources>().List(location, ".json").empty())
        Log::ErrorOnce("Rules", "NoRulesBelow:" + location,
                       "There are no rules below '" + location +
                           "', the folder that CompanyName and AppName in AppSettings.json stand for");
}

}  // namespace

const TypeInfo& AbstractRules::CollectionType() const { return Engine::Types().Of(typeid(*this)); }

std::string AbstractRules::RuleLocation() {
    std::string location = AppSettings::PrefPrefix();
    std::ranges::replace(location, '.', '/');
    return location;
}

std::string AbstractRules::GetRuleFolderPath(const TypeInfo& ruleType) const {
    return std::string(CollectionType().ShortName()) + "/" + RuleUtil::GetRuleFilename(ruleType);
}

std::string AbstractRules::GetFullRulePath(const TypeInfo& ruleType, std::string_view subdirectory) const {
    return fmt::format("{}{}/{}", RuleLocation(), subdirectory, GetRuleFolderPath(ruleType));
}

std::string AbstractRules::GetRuleFilepath(const TypeInfo& ruleType, std::string_view subdirectory) const {
    return fmt::format("{}/{}.json", Engine::Application::Current().Settings().ContentRoots.at(0).string(),
                       GetFullRulePath(ruleType, subdirectory));
}

const RuleKind* AbstractRules::FindKind(const TypeInfo& ruleType) const {
    auto found = std::ranges::find(_kinds, &ruleType, &RuleKind::Type);
    return found != _kinds.end() ? &*found : nullptr;
}

StorageDictionary<>& AbstractRules::LoadDictionary(const TypeInfo& ruleType) {
    return LoadDictionary(ruleType, IDataStore());
}

StorageDictionary<>& AbstractRules::LoadDictionary(const TypeInfo& ruleType, const IDataStore& store) {
    if (auto found = _dictionaries.find(&ruleType); found != _dictionaries.end()) return *found->second;
    const RuleKind* kind = FindKind(ruleType);
    if (!kind) throw std::logic_error("No rule file for: " + ruleType.Name());
    StorageDictionary<>& dictionary = *(_dictionaries[&ruleType] = kind->CreateDictionary());
    if (Read(dictionary, store)) _loadedTypes.push_back(&ruleType);
    dictionary.Process();
    return dictionary;
}

bool AbstractRules::Read(StorageDictionary<>& dictionary, const IDataStore& store) const {
    std::string path = GetRuleFolderPath(dictionary.RuleType());
    try {
        const auto& serializer = Storage::DataSerializationManager::Instance().GetSerializer(store.Format);
        if (serializer.Load(DictionaryOps, &dictionary, path, GroupOf(store), store.Location)) return true;
        // A collection may ship without rules of a type; what was saved is there or lost.
        if (store.Location == StorageLocationType::Resource) {
            ReportEmptyLocation();
            return true;
        }
        Log::Error("Rules", "No data could be deserialized for the rule '" + path + "'");
    } catch (const std::exception& error) {
        Log::Error("Rules", "Misaligned types: Failed to deserialize rule collection '" + path +
                                "' for type: " + dictionary.RuleType().Name() + ". Exception was: \n" + error.what());
    }
    return false;
}

StorageDictionary<>* AbstractRules::LoadRulesFromCache(const TypeInfo& ruleType) {
    if (IsLoaded(ruleType)) return _dictionaries.at(&ruleType).get();
    if (FindKind(ruleType) && !LoadAllRules())
        Log::ErrorOnce("Rules", "RuleFailed:" + std::string(ruleType.ShortName()),
                       "Collection is not loaded '" + ruleType.Name() + "' in GamesRules: " + CollectionType().Name());
    return nullptr;
}

const std::vector<const TypeInfo*>& AbstractRules::GetLoadedTypes() const {
    Log::ErrorIf("Rules", _loadedTypes.empty(),
                 "There are no loaded rules in " + std::string(CollectionType().ShortName()));
    return _loadedTypes;
}

bool AbstractRules::IsLoaded(const TypeInfo& ruleType) const {
    return std::ranges::find(_loadedTypes, &ruleType) != _loadedTypes.end();
}

const std::vector<std::string>* AbstractRules::GetLoadedNames(const TypeInfo& ruleType) {
    StorageDictionary<>* rules = LoadRulesFromCache(ruleType);
    return rules ? &rules->GetNames() : nullptr;
}

bool AbstractRules::Validate(const TypeInfo& ruleType) const {
    const bool isThere = _dictionaries.contains(&ruleType);
    Log::ErrorIf("Rules", !isThere, "No rule file for: " + ruleType.Name());
    return isThere;
}

void AbstractRules::LogMissingRuleError(const TypeInfo& ruleType, std::string_view ruleName, bool errorOnce) {
    constexpr std::size_t MostKeys = 50;
    StorageDictionary<>& rules = LoadDictionary(ruleType);
    const std::span keys = rules.GetSortedKeys();
    std::string message =
        fmt::format("Rule <b>{}</b> does not exist in file: <i>{}</i>", ruleName, RuleUtil::GetRuleFilename(ruleType));
    if (keys.empty()) message += ". <b>No keys!</b>";
    else
        message += fmt::format(". Closest Match was <b>{}</b>. Valid rule keys follow:\n{}",
                               RuleUtil::FindClosestMatch(ruleName, rules.GetNames()),
                               fmt::join(keys.first(std::min(keys.size(), MostKeys)), "\n"));
    if (errorOnce) Log::ErrorOnce("Rules", fmt::format("{}.MissingRule:{}", ruleType.ShortName(), ruleName), message);
    else Log::Error("Rules", message);
}

void AbstractRules::Clear() {
    _loadedTypes.clear();
    _dictionaries.clear();
}

void AbstractRules::Clear(const TypeInfo& ruleType) {
    std::erase(_loadedTypes, &ruleType);
    if (const RuleKind* kind = FindKind(ruleType)) _dictionaries[&ruleType] = kind->CreateDictionary();
}

void AbstractRules::ReportNoDataset() const { Log::Error("Failed to load rules from current dataset"); }

bool AbstractRules::LoadAllRules() {
    RuleDatasetDefinition dataset;
    if (TryLoadRuleCollectionDatasetDefinition(CollectionType(), dataset, true)) return LoadAllRules(dataset);
    ReportNoDataset();
    return false;
}

bool AbstractRules::LoadAllRules(const RuleDatasetDefinition& dataset) {
    auto dictionaries = std::exchange(_dictionaries, {});
    auto loadedTypes = std::exchange(_loadedTypes, {});
    if (LoadKinds(dataset)) return true;
    if (loadedTypes.empty()) return false;
    _dictionaries = std::move(dictionaries);
    _loadedTypes = std::move(loadedTypes);
    return false;
}

bool AbstractRules::LoadKinds(const RuleDatasetDefinition& dataset) {
    for (const RuleKind& kind : _kinds) {
        if (LoadFrom(*kind.Type, dataset)) continue;
        Log::Error("Rules", "Rules failed to load - loaders are : " + std::to_string(_dictionaries.size()));
        return false;
    }
    PostProcess();
    return true;
}

bool AbstractRules::LoadFrom(const TypeInfo& ruleType, const RuleDatasetDefinition& dataset) {
    if (const RuleDefinition* definition = dataset.Find(ruleType)) {
        LoadDictionary(ruleType, *definition);
        return IsLoaded(ruleType);
    }
    Log::Error("There is not definition for: " + ruleType.Name() + " loading anyway without location");
    LoadDictionary(ruleType);
    return false;
}

void AbstractRules::PostProcess() {
    if (_dictionaries.empty()) return Log::Error("No rules have been loaded");
    for (auto& [type, dictionary] : _dictionaries) {
        try {
            dictionary->PostProcess();
        } catch (const std::exception& error) {
            Log::Error("Rules",
                       "Failed to post process rule data. Encountered an exception in the entry's processor "
                       "for type '" +
                           type->Name() + "': " + error.what());
        }
    }
}

bool AbstractRules::SaveAllRules() {
    RuleDatasetDefinition dataset;
    if (TryLoadRuleCollectionDatasetDefinition(CollectionType(), dataset, false)) return SaveAllRules(dataset);
    ReportNoDataset();
    return false;
}

bool AbstractRules::SaveAllRules(const RuleDatasetDefinition& dataset) {
    return std::ranges::all_of(_kinds, [&](const RuleKind& kind) { return SaveTo(*kind.Type, dataset); });
}

bool AbstractRules::SaveTo(const TypeInfo& ruleType, const RuleDatasetDefinition& dataset) {
    if (!dataset.HasDefinitions()) {
        Log::Error("Rules", "Ruledataset did not have ANY defintiions. Cant save: " + dataset.StorageID());
        return false;
    }
    const RuleDefinition* definition = dataset.Find(ruleType);
    if (!definition) {
        std::string name(ruleType.ShortName());
        auto nameOf = [](const auto& entry) { return std::string_view(entry.first->Name()); };
        Log::Warn("Rule " + name + " did not have a rule definition, closest was: " +
                  std::string(Engine::ClosestName(name, dataset.Definitions, nameOf)));
        return true;
    }
    if (definition->DataModelMode == Model::DataModelMode::DontSave) return true;
    if (definition->Location == StorageLocationType::Resource) {
        ReportResourceSave(ruleType);
        return false;
    }
    const auto& serializer = Storage::DataSerializationManager::Instance().GetSerializer(definition->Format);
    return serializer.Store(serializer.Write(DictionaryOps, &LoadDictionary(ruleType)), GetRuleFolderPath(ruleType),
                            GroupOf(*definition), definition->Location);
}

void AbstractRules::ReportResourceSave(const TypeInfo& ruleType) const {
    Log::Error("Rules", "Trying to save '" + std::string(ruleType.ShortName()) +
                            "' to resources. Cannot not save rules to the resources file at runtime.");
}

bool AbstractRules::TryLoadRuleCollectionDatasetDefinition(const TypeInfo& collection, RuleDatasetDefinition& dataset,
                                                           bool onlyShipped) {
    std::string name = std::string(collection.ShortName()) + "DatasetDefinition";
    std::string path = "RuleCollections/" + name;
    dataset = {};
    try {
        const auto& serializer = Storage::DataSerializationManager::Instance().GetSerializer({});
        std::optional<RuleDatasetDefinition> read;
        // The serializer would report a missing file too.
        if (Engine::RunState<Engine::Resources>().Find(path, {".json"}))
            read =
                serializer.Deserialize<RuleDatasetDefinition>(name, "RuleCollections", StorageLocationType::Resource);
        if (!read) {
            Log::Error(path + " is null");
            return false;
        }
        dataset = std::move(*read);
    } catch (const std::exception& error) {
        Log::Error(path + " threw exception while deserialiszing " + path + ": " + error.what());
        return false;
    }

    for (auto& [type, definition] : dataset.Definitions) {
        if (onlyShipped) {
            definition.DataModelMode = Model::DataModelMode::DontSave;
            definition.Location = StorageLocationType::Resource;
        }
        if (definition.Location != StorageLocationType::PlayerPref ||
            definition.DataModelMode == Model::DataModelMode::Save)
            continue;
        Log::Error("!!!!Expected rule to be saved for: " + std::string(type->ShortName()) + " " +
                   Engine::NameOf(definition.DataModelMode) + " to " + Engine::NameOf(definition.Location));
        definition.DataModelMode = Model::DataModelMode::Save;
    }
    return true;
}

}  // namespace Vantor
