#pragma once

#include <string>

namespace Tovrik::Wrenfold {

/// Where bundles are found.
class AssetBundleUtilities {
  public:
    static constexpr const char* ReleaseFolder = "release_v5_mivalorbuthenqesa/";

    /// The base for a second try; "Undefined" until the remote settings have come.
    static const std::string& FALLBACK_URL();
    /// One that is neither HTTPS nor on this machine is refused, which is an error.
    static void FALLBACK_URL(std::string url);
    static bool HasFallbackUrl();
    /// The release folder on the language server; empty without such a server.
    static std::string DefaultFallbackUrl();

    static std::string GetPath(const std::string& bundleName, bool primary);
    /// The platform's folder on the servers; Linux has none.
    static std::string GetPlatformName();
    static std::string GetManifestName();
};

}  // namespace Tovrik::Wrenfold
