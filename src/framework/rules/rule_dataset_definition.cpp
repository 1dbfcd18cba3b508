/*
 * Looks up the definition for a rule type and prints a dataset's settings as one line of text.
 */
#include "framework/rules/rule_dataset_definition.h"

#include <fmt/format.h>

#include "engine/types/type_builder.h"

namespace Sodal {

// The key is the address of the type's description, so a derived type does not find the entry of
// its base.
const RuleDefinition* RuleDatasetDefinition::Find(const Engine::TypeInfo& ruleType) const {
    auto found = Definitions.find(&ruleType);
    return found != Definitions.end() ? &found->second : nullptr;
}

std::string RuleDatasetDefinition::ToString() const {
    // Doubled braces print as single ones.
    return fmt::format("RuleDataSetDefinition {{Version: {}, Type: {}, Format: {}, Location: {}, SubDirectory: {}}}",
                       DataModelVersion, RuleCollectionType ? RuleCollectionType->Name() : "",
                       Engine::NameOf(Format), Engine::NameOf(Location), Subdirectory);
}

}  // namespace Sodal
