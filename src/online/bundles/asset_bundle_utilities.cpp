/*
 * Builds the address of a bundle from a base, the platform's folder and the bundle's name. The
 * primary base comes from the online settings, or from the folder beside the program when no
 * content server is set; the second base is kept for the run and has to be set from outside.
 */
#include "online/bundles/asset_bundle_utilities.h"

#include "engine/platform/platform.h"
#include "framework/core/log.h"
#include "online/online_settings.h"

namespace Tovrik::Wrenfold {
namespace {

struct FallbackBase {
    std::string Url = "Undefined";
};

std::string ReleaseOn(const std::string& server) {
    return server + (server.ends_with('/') ? "" : "/") + AssetBundleUtilities::ReleaseFolder;
}

std::string PackedFolderUrl() {
    std::string url = "file://";
    // The unsigned type keeps bytes above 0x7F from becoming negative, which isalnum does not
    // allow. They are escaped one by one, as is a space, which becomes %20; slashes stay, since
    // they separate the folders.
    for (unsigned char c : (Engine::ProgramFolder() / "bundles").string())
        url += c == '/' || (c < 0x80 && std::isalnum(c)) ? std::string(1, char(c)) : fmt::format("%{:02X}", c);
    return url;
}

}  // namespace

const std::string& AssetBundleUtilities::FALLBACK_URL() { return Engine::RunState<FallbackBase>().Url; }

void AssetBundleUtilities::FALLBACK_URL(std::string url) {
    // Empty and "Undefined" are let through, so that the fallback can be switched off again. A
    // refused address leaves the earlier one in force.
    if (url.empty() || url == "Undefined" || url.starts_with("https://") || Engine::IsLoopback(url))
        Engine::RunState<FallbackBase>().Url = std::move(url);
    else Vantor::Log::Error("AssetBundle", "The fallback address \"" + url + "\" is not HTTPS and is not used");
}

bool AssetBundleUtilities::HasFallbackUrl() { return !FALLBACK_URL().empty() && FALLBACK_URL() != "Undefined"; }

std::string AssetBundleUtilities::DefaultFallbackUrl() {
    const std::string& server = OnlineSettings::Current().LanguageServer;
    return server.empty() ? "" : ReleaseOn(server);
}

std::string AssetBundleUtilities::GetPath(const std::string& bundleName, bool primary) {
    const std::string& server = OnlineSettings::Current().ContentServer;
    // The fallback base is used just as it was stored, with no release folder added, so
    // HasFallbackUrl should be asked before a path is built from it.
    const std::string base = primary ? ReleaseOn(server.empty() ? PackedFolderUrl() : server) : FALLBACK_URL();
    return base + GetPlatformName() + "/" + bundleName;
}

std::string AssetBundleUtilities::GetPlatformName() {
    return Engine::Platform::Current().Kind == Engine::PlatformKind::Linux ? "" : GetManifestName();
}

std::string AssetBundleUtilities::GetManifestName() { return Engine::NameOf(Engine::Platform::Current().Kind); }

}  // namespace Tovrik::Wrenfold
