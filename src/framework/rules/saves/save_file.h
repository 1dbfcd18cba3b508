#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/core/callback.h"
#include "framework/rules/collections/rule_dataset_definition.h"

namespace Engine {
class Component;
}

namespace Sodal {

/// A saved game, one record. What a game adds to it stands in its own members, and in the rules that it lists.
class SaveFile : public std::enable_shared_from_this<SaveFile> {
  public:
    static constexpr std::string_view AutoSave = "AutoSave";

    virtual ~SaveFile() = default;

    /// Gathers the game. Rule collections store theirs under the subdirectory and are listed in `Rules`. The save
    /// counts only when this gives true.
    virtual bool Save(const std::string& saveName, const std::string& subdirectory) = 0;
    /// Begins to restore the game, in a task of `invoker` where it takes long, and calls back at the end.
    virtual bool Load(Engine::Component& invoker, const Engine::Callback<void()>& callback) = 0;
    /// For a kind of save that can be written into a folder as well.
    virtual bool ExportSave(const std::string& /*parentFolder*/) { return false; }

    /// Of the build that wrote it; 0 for the oldest ones, which did not say.
    int DataModelVersion = 0;
    std::string Location, Name;
    /// By the short names of their collections.
    Engine::OrderedMap<std::string, RuleDatasetDefinition> Rules;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("DataModelVersion", &SaveFile::DataModelVersion)
            .Field("Location", &SaveFile::Location)
            .Field("Name", &SaveFile::Name)
            .Field("Rules", &SaveFile::Rules);
    }
};

}  // namespace Sodal
