#pragma once

#include <string>

#include "engine/core/ordered_map.h"
#include "engine/core/type_of.h"
#include "engine/types/value_traits.h"
#include "framework/rules/collections/rule_definition.h"

namespace Sodal {

/// By rule type. One that no longer exists is left out when it is read, with a line in the log, unless it has data of
/// its own: an older save only says of it that it was as shipped.
struct DefinitionMap : Engine::OrderedMap<const Engine::TypeInfo*, RuleDefinition> {
    using OrderedMap::OrderedMap;
};

/// Where each rule type of one collection lies. Every collection ships one; every save keeps its own.
struct RuleDatasetDefinition : IDataStore, virtual ISaveData {
    int DataModelVersion = 0;
    const Engine::TypeInfo* RuleCollectionType = nullptr;
    /// When it was made, in universal time: "2026-05-01T18:30:00Z".
    std::string SaveDateTime;
    DefinitionMap Definitions;

    /// Of the game's own data-model version, made now.
    template <class TRuleCollection>
    static RuleDatasetDefinition Create(IDataStore store, DefinitionMap definitions = {}) {
        return Create(Engine::TypeOf<TRuleCollection>(), std::move(store), std::move(definitions));
    }
    static RuleDatasetDefinition Create(const Engine::TypeInfo& collection, IDataStore store,
                                        DefinitionMap definitions);

    bool HasDefinitions() const { return !Definitions.empty(); }
    /// None without one.
    const RuleDefinition* Find(const Engine::TypeInfo& ruleType) const;
    std::string StorageID() const override { return StorageIDOf(RuleCollectionType, *this); }
    std::string ToString() const;

    template <class Type>
    static void Describe(Type& type) {
        using Self = RuleDatasetDefinition;
        type.Field("DataModelVersion", &Self::DataModelVersion)
            .Field("RuleCollectionType", &Self::RuleCollectionType)
            .Field("Format", &Self::Format)
            .Field("Location", &Self::Location)
            .Field("Subdirectory", &Self::Subdirectory)
            .Field("SaveDateTime", &Self::SaveDateTime)
            .Field("Definitions", &Self::Definitions);
    }
};

}  // namespace Sodal

template <>
struct Engine::ValueTraits<Sodal::DefinitionMap>
    : Engine::ValueTraits<Engine::OrderedMap<const Engine::TypeInfo*, Sodal::RuleDefinition>> {
    static bool Read(JsonReader& reader, JsonValue value, Sodal::DefinitionMap& to);
};
