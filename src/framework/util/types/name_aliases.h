#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "framework/util/collections/bidirectional_dictionary.h"

namespace Vantor {

/// Second names for names, as the resource "NameAliasList" tells. Letter case counts. Throws while the resource is
/// wrong.
class NameAliases {
  public:
    using Map = Engine::OrderedMap<std::string, std::string>;

    static bool TryGetAlias(std::string_view name, std::string& alias);
    static bool TryGetName(std::string_view alias, std::string& name);
    static void AddOrUpdate(const std::string& name, const std::string& alias);
    static std::vector<std::string> GetNames();
    /// In the order of their names.
    static std::vector<std::string> GetAliases();
    /// As the resource is written.
    static std::string Serialize();
    /// What the resource holds.
    static Map Deserialize();

    NameAliases();

  private:
    Storage::BidirectionalDictionary<std::string, std::string> _namesToAliases;
};

}  // namespace Vantor
