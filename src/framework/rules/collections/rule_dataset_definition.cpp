#include "framework/rules/collections/rule_dataset_definition.h"

#include <fmt/chrono.h>
#include <fmt/format.h>

#include "engine/types/type_builder.h"
#include "framework/core/game.h"

namespace Sodal {

RuleDatasetDefinition RuleDatasetDefinition::Create(const Engine::TypeInfo& collection, IDataStore store,
                                                    DefinitionMap definitions) {
    RuleDatasetDefinition dataset;
    static_cast<IDataStore&>(dataset) = std::move(store);
    dataset.DataModelVersion = Vantor::Game::DataModelVersion();
    dataset.RuleCollectionType = &collection;
    dataset.SaveDateTime = fmt::format("{:%FT%TZ}", fmt::gmtime(std::time(nullptr)));
    dataset.Definitions = std::move(definitions);
    return dataset;
}

const RuleDefinition* RuleDatasetDefinition::Find(const Engine::TypeInfo& ruleType) const {
    auto found = Definitions.find(&ruleType);
    return found != Definitions.end() ? &found->second : nullptr;
}

std::string RuleDatasetDefinition::ToString() const {
    return fmt::format("RuleDataSetDefinition {{Version: {}, Type: {}, Format: {}, Location: {}, SubDirectory: {}}}",
                       DataModelVersion, RuleCollectionType ? RuleCollectionType->Name() : "", Engine::NameOf(Format),
                       Engine::NameOf(Location), Subdirectory);
}

}  // namespace Sodal
