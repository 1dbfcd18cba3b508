#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/ordered_map.h"
#include "engine/types/type_info.h"

namespace Engine {

class AssetBundle;

/// Which bundles a server has: the file "AssetBundleManifest.json" in a bundle of its own.
class AssetBundleManifest {
  public:
    /// Unpacked.
    static constexpr std::size_t LargestSize = 1 << 20;

    /// None, which is an error, when the bundle has none, or one with a name or hash that is none.
    static std::optional<AssetBundleManifest> From(const AssetBundle& bundle);

    /// Empty for a bundle that is not listed.
    std::string HashOf(const std::string& bundle) const;
    /// Direct and indirect ones, each once and after what it needs itself.
    std::vector<std::string> AllDependenciesOf(const std::string& bundle) const;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Bundles", &AssetBundleManifest::_bundles, FieldUse::Required);
    }

  private:
    struct Entry {
        std::string Hash;
        std::vector<std::string> Dependencies;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("Hash", &Entry::Hash).Field("Dependencies", &Entry::Dependencies);
        }
    };

    bool IsSound() const;
    void AddDependencies(const std::string& bundle, std::vector<std::string>& seen, std::vector<std::string>& to) const;

    OrderedMap<std::string, Entry> _bundles;
};

}  // namespace Engine
