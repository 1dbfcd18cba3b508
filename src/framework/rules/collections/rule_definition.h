#pragma once

#include <string>
#include <vector>

#include "framework/rules/records/data_model.h"
#include "framework/rules/records/data_store.h"
#include "framework/util/roles.h"

namespace Sodal {

/// Where the records of one rule type lie, and whether saves carry them.
struct RuleDefinition : IDataStore, virtual Vantor::ICategory, virtual ISaveData {
    int DataModelVersion = 0;
    const Engine::TypeInfo* RuleType = nullptr;
    Model::DataModelMode DataModelMode = Model::DataModelMode::DontSave;
    /// The rule types that the records refer to.
    std::vector<const Engine::TypeInfo*> Dependencies;

    /// Empty for a whole rule type.
    const std::string& Category() const override { return _category; }
    bool IsSubset() const { return !_category.empty(); }
    std::string StorageID() const override;

    /// As the rule type is marked; false, and reported, for a type without a mark.
    static bool TryCreate(const Engine::TypeInfo& ruleType, RuleDefinition& definition);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("DataModelVersion", &RuleDefinition::DataModelVersion)
            .Field("Category", &RuleDefinition::_category)
            .Field("RuleType", &RuleDefinition::RuleType)
            .Field("Format", &RuleDefinition::Format)
            .Field("Location", &RuleDefinition::Location)
            .Field("Subdirectory", &RuleDefinition::Subdirectory)
            .Field("DataModelMode", &RuleDefinition::DataModelMode)
            .Field("Dependencies", &RuleDefinition::Dependencies);
    }

  private:
    std::string _category;
};

/// The same for a type with that name in an identity text.
std::string StorageIDOf(const Engine::TypeInfo* type, const IDataStore& store);

}  // namespace Sodal
