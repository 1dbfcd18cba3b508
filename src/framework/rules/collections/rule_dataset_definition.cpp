/*
 * Builds, searches and reads the table that says where each rule type of a collection is stored.
 * Create stamps a table with the current model version and time, and Find looks a type up by the
 * address of its TypeInfo. Reading from JSON turns type names back into those addresses and drops
 * entries that it cannot resolve, so one bad entry does not cost the rest.
 */
#include "framework/rules/collections/rule_dataset_definition.h"

#include <fmt/chrono.h>
#include <fmt/format.h>

#include "engine/types/type_builder.h"
#include "framework/core/game.h"
#include "framework/core/log.h"

namespace Sodal {

RuleDatasetDefinition RuleDatasetDefinition::Create(const Engine::TypeInfo& collection, IDataStore store,
                                                    DefinitionMap definitions) {
    RuleDatasetDefinition dataset;
    // Assigns only the IDataStore part, which brings in format, location and subdirectory; the
    // dataset's other fields are set below.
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

bool Engine::ValueTraits<Sodal::DefinitionMap>::Read(JsonReader& reader, JsonValue value, Sodal::DefinitionMap& to) {
    if (!value.IsObject()) return reader.Expect("an object", value);
    to.clear();
    for (auto [name, member] : value.Members()) {
        // Cuts at the last comma and space: "Game.PageRule, Core" gives "Game.PageRule". Without
        // one, rfind returns npos and the whole name stays.
        const std::string_view typeName = name.substr(0, name.rfind(", "));
        const JsonValue location = member["Location"];
        // An unknown type with any other location goes on to FindType, because it may have data of
        // its own.
        if (!Types().FindByFullName(typeName) && (!location || location.Text() == "Resource")) {
            Vantor::Log::Warn(Vantor::Log::LogVerbosity::INFO, "Rules",
                              fmt::format("There is no rule type {} any more: its definition is left out", name));
            continue;
        }
        const TypeInfo* type = reader.FindType(member, name);
        Sodal::RuleDefinition definition;
        // A definition that fails to read is left out, and for a repeated type the later one wins.
        if (type && ValueTraits<Sodal::RuleDefinition>::Read(reader, member, definition))
            to.insert_or_assign(type, std::move(definition));
    }
    return true;
}
