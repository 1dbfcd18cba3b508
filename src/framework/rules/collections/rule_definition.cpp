/*
 * Derives a rule type's storage definition from the DataModelAttribute on that type, and builds
 * the identity text of a store. Format and subdirectory keep their defaults here, and the location
 * changes only for types that saves carry.
 */
#include "framework/rules/collections/rule_definition.h"

#include <algorithm>

#include "engine/core/type_of.h"
#include "framework/core/log.h"
#include "framework/rules/records/storage.h"

namespace Sodal {

// Joins four parts with underscores. Without a type the text starts with an underscore, and with
// an empty subdirectory it ends with one.
std::string StorageIDOf(const Engine::TypeInfo* type, const IDataStore& store) {
    return (type ? type->Name() : "") + "_" + Engine::NameOf(store.Format) + "_" + Engine::NameOf(store.Location) +
           "_" + store.Subdirectory;
}

std::string RuleDefinition::StorageID() const { return StorageIDOf(RuleType, *this); }

bool RuleDefinition::TryCreate(const Engine::TypeInfo& ruleType, RuleDefinition& definition) {
    // Resetting first means that a failed call leaves a default definition, not the caller's old
    // one.
    definition = {};
    const auto* model = ruleType.Mark<Model::DataModelAttribute>();
    if (!model) {
        Vantor::Log::Error("!!!!!!!!!!!!!!!!!Rule " + std::string(ruleType.ShortName()) +
                           " does not have the attribute DataModelAttribute");
        return false;
    }
    definition.DataModelVersion = model->DataModelVersion;
    definition._category = model->Category;
    definition.RuleType = &ruleType;
    definition.DataModelMode = model->Mode;
    if (model->Mode == Model::DataModelMode::Save)
        definition.Location = Vantor::Storage::StorageLocationType::PlayerPref;

    std::vector<const Engine::TypeInfo*>& dependencies = definition.Dependencies;
    // Keeps only types that are an IStorage, each once and in order of first mention: A, B, A
    // gives A, B.
    for (const Engine::TypeInfo* type : model->Dependencies)
        if (type->Is(Engine::TypeOf<Vantor::Storage::IStorage>()) && std::ranges::count(dependencies, type) == 0)
            dependencies.push_back(type);
    return true;
}

}  // namespace Sodal
