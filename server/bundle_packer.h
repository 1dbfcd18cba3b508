#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace Server {

inline constexpr const char* ReleaseFolder = "release_v5_mivalorbuthenqesa";

/// By their names in the zip file.
using Files = std::map<std::string, std::string>;

struct Bundle {
    /// The zip file.
    std::string Bytes;
    std::vector<std::string> Dependencies;
};
using Bundles = std::map<std::string, Bundle>;

/// The same files always give the same bytes, and so the same hash.
std::string Zip(const Files& files);

/// Packs what a file like server/bundles.json lists. Throws.
Bundles ReadBundles(const std::filesystem::path& list);

/// Makes `folder` what a content server serves: the bundles and their manifest, for Linux and for Android. Throws.
void Publish(const Bundles& bundles, const std::filesystem::path& folder);

}  // namespace Server
