#pragma once

#include <string>
#include <vector>

#include "engine/types/type_info.h"

namespace Model {

enum class DataModelMode {
    /// Shipped content, the same in every game.
    DontSave,
    /// Written with every save, and read back with it.
    Save
};

/// What a rule type is marked with in its description: how its records are kept.
struct DataModelAttribute {
    int DataModelVersion = 0;
    DataModelMode Mode = DataModelMode::DontSave;
    /// Empty for a whole rule type.
    std::string Category;
    /// The rule types that the records refer to.
    std::vector<const Engine::TypeInfo*> Dependencies;
};

}  // namespace Model
