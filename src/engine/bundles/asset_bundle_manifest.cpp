/*
 * Reads the list of bundles out of a bundle, checks it as a whole, and answers questions about
 * hashes and dependencies from it. From hands out a manifest only after IsSound has passed, so the
 * later walk through the dependencies meets listed names.
 */
#include "engine/bundles/asset_bundle_manifest.h"

#include <algorithm>

#include "engine/bundles/asset_bundle.h"
#include "engine/bundles/bundle_cache.h"
#include "engine/core/log.h"
#include "engine/resources/resources.h"
#include "engine/types/json.h"

namespace Engine {

std::optional<AssetBundleManifest> AssetBundleManifest::From(const AssetBundle& bundle) {
    const auto file = bundle.Load<TextAsset>("AssetBundleManifest");
    AssetBundleManifest manifest;
    try {
        if (file && FromJson(JsonDocument(file->Text, file->Name), manifest) && manifest.IsSound()) return manifest;
    } catch (const JsonError& error) {
        LogError(error.what());
    }
    LogError("The server's list of bundles cannot be used");
    return std::nullopt;
}

std::string AssetBundleManifest::HashOf(const std::string& bundle) const {
    auto found = _bundles.find(bundle);
    return found == _bundles.end() ? "" : found->second.Hash;
}

std::vector<std::string> AssetBundleManifest::AllDependenciesOf(const std::string& bundle) const {
    // The bundle itself counts as seen, so a circle that leads back does not list it.
    std::vector<std::string> seen = {bundle}, all;
    AddDependencies(bundle, seen, all);
    return all;
}

bool AssetBundleManifest::IsSound() const {
    constexpr std::size_t MostBundles = 2000;
    if (_bundles.size() > MostBundles) return false;
    auto isListed = [&](const std::string& name) { return _bundles.contains(name); };
    for (const auto& [name, entry] : _bundles)
        if (!BundleCache::IsName(name) || !BundleCache::IsHash(entry.Hash) ||
            !std::ranges::all_of(entry.Dependencies, isListed))
            return false;
    return true;
}

void AssetBundleManifest::AddDependencies(const std::string& bundle, std::vector<std::string>& seen,
                                          std::vector<std::string>& to) const {
    auto found = _bundles.find(bundle);
    if (found == _bundles.end()) return;
    for (const std::string& needed : found->second.Dependencies) {
        if (std::ranges::count(seen, needed)) continue;
        // Marked before going deeper, so circular dependencies come to an end: a name is entered
        // once, and the depth stays within the number of bundles.
        seen.push_back(needed);
        AddDependencies(needed, seen, to);
        // Added after its own needs: where A needs B and C, and B needs C, the result for A is C,
        // B.
        to.push_back(needed);
    }
}

}  // namespace Engine
