#pragma once

#include <string>
#include <vector>

#include "framework/rules/records/data_model.h"
#include "framework/rules/records/data_store.h"

namespace Sodal {

/// Where the records of one rule type lie, and whether saves carry them.
struct RuleDefinition : IDataStore {
    int DataModelVersion = 0;
    /// Empty for a whole rule type.
    std::string Category;
    const Engine::TypeInfo* RuleType = nullptr;
    Model::DataModelMode DataModelMode = Model::DataModelMode::DontSave;
    /// The rule types that the records refer to.
    std::vector<const Engine::TypeInfo*> Dependencies;

    bool IsSubset() const { return !Category.empty(); }
    /// Tells definitions apart.
    std::string StorageID() const;

    /// As the rule type is marked; false, and reported, for a type without a mark.
    static bool TryCreate(const Engine::TypeInfo& ruleType, RuleDefinition& definition);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("DataModelVersion", &RuleDefinition::DataModelVersion)
            .Field("Category", &RuleDefinition::Category)
            .Field("RuleType", &RuleDefinition::RuleType)
            .Field("Format", &RuleDefinition::Format)
            .Field("Location", &RuleDefinition::Location)
            .Field("Subdirectory", &RuleDefinition::Subdirectory)
            .Field("DataModelMode", &RuleDefinition::DataModelMode)
            .Field("Dependencies", &RuleDefinition::Dependencies);
    }
};

/// The same for a type with that name in an identity text.
std::string StorageIDOf(const Engine::TypeInfo* type, const IDataStore& store);

}  // namespace Sodal
