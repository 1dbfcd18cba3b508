#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/bundles/asset_bundle_manifest.h"
#include "framework/core/service.h"

namespace Engine {
class AssetBundle;
}
namespace Vantor::Localisation {
class ILocalisationLanguage;
}

namespace Tovrik::Wrenfold {

class AssetBundleLoader;

/// Through which the game gets its bundles, one download at a time. It shows no screen: what went wrong is left with
/// the `ModalService` as its last error message.
class AssetBundleService : public Vantor::Service<AssetBundleService> {
  public:
    /// Set to 1, the next start forgets all that was downloaded.
    static constexpr const char* PLAYER_PREFS_CLEAN_CACHE = "WFH_CLEAN_CACHE_BOOT";
    static constexpr const char* PLAYER_PREFS_BUNDLE_HASHES = "WFH_BUNDLE_HASHES";
    static constexpr const char* PLAYER_PREFS_BUNDLE_DEPENDENCIES = "WFH_BUNDLE_DEPENDENCIES";

    /// Fetches the manifest, or waits for the attempt that is under way.
    Engine::Task Initialize();
    /// The latest attempt has ended, well or not.
    bool HasInitialized() const { return _hasInitialized; }
    /// The manifest is there.
    bool IsReady() const { return _assetBundleManifest.has_value(); }
    /// None without a manifest; empty for a bundle that it does not list.
    std::optional<std::string> GetAssetBundleHash(const std::string& bundleName) const;
    /// Means something only when it `IsReady`.
    bool IsUpdateAvailable(const Vantor::Localisation::ILocalisationLanguage& language) const;

    bool IsBundleIsCached(const std::string& bundleName) const;
    /// With all that was fetched for it.
    bool HasAssetBundleCached(const std::string& bundleName) const;
    /// Of a bundle that `HasAssetBundleCached`.
    Engine::Task LoadCachedBundle(std::string bundleName);
    /// None unless it was loaded or downloaded in this run.
    std::shared_ptr<Engine::AssetBundle> GetBundle(const std::string& bundleName) const;

    Engine::Task DownloadBundle(std::string bundleName, bool withDependencies);
    void CancelActiveBundleDownload();
    bool UserCancelledDownload() const { return _userCancelledDownload; }
    /// A file of it did not come; `GetBundle` may still give an older version.
    bool LastDownloadFailed() const { return _lastDownloadFailed; }
    void StoreBundleHash(const std::string& bundleName, const std::string& hash);

    // The downloading screen follows these.
    float CurrentDownloadProgress() const { return _currentDownloadProgress; }
    void CurrentDownloadProgress(float progress);
    int DownloadFilesCurrent() const { return _downloadFilesCurrent; }
    void DownloadFilesCurrent(int count);
    int DownloadFilesMax() const { return _downloadFilesMax; }

    void OnSetup() override;

  protected:
    void OnAwake() override;

  private:
    struct StoredBundle {
        static constexpr int Downloaded = 2;
        std::string Hash;
        int State = 0;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("Key", &StoredBundle::Hash).Field("Value", &StoredBundle::State);
        }
    };
    struct LoadedBundle {
        std::string Hash;
        std::shared_ptr<Engine::AssetBundle> Bundle;
    };

    void CleanCacheIfAskedFor();
    void OnRemoteSettingsUpdated();
    Engine::Task DownloadManifest();
    Engine::Task WaitForManifestOrCancel();
    Engine::Task DownloadBundleInternal(std::string bundleName, std::string hash);
    void FailDownload(const std::string& message);
    std::string StoredHashOf(const std::string& bundleName) const;
    std::vector<std::string> StoredDependenciesOf(const std::string& bundleName) const;
    bool SaveRecords();

    float _currentDownloadProgress = 0;
    int _downloadFilesMax = 0, _downloadFilesCurrent = 0;
    std::optional<Engine::AssetBundleManifest> _assetBundleManifest;
    Engine::OrderedMap<std::string, LoadedBundle> _loadedAssetBundles;
    Engine::OrderedMap<std::string, StoredBundle> _bundleHashes;
    Engine::OrderedMap<std::string, std::vector<std::string>> _assetBundleDependencies;
    Engine::TaskHandle _manifestDownload;
    bool _hasInitialized = false, _isWaitingForManifest = false;
    std::shared_ptr<AssetBundleLoader> _activeBundleLoader;
    bool _userCancelledDownload = false, _lastDownloadFailed = false;
};

}  // namespace Tovrik::Wrenfold
