#pragma once

#include <memory>
#include <string>

#include "engine/core/ref.h"
#include "engine/core/task.h"

namespace Engine {
class AssetBundle;
class WebRequest;
}  // namespace Engine

namespace Tovrik::Wrenfold {

class AssetBundleService;

/// Gets one bundle: from the cache, else from the primary server, else from the fallback.
class AssetBundleLoader : public std::enable_shared_from_this<AssetBundleLoader> {
  public:
    /// The manifest has no hash and is never cached. After `downloadTimeout` seconds a slow primary server is given up
    /// for the fallback, if there is one.
    AssetBundleLoader(std::string bundleName, bool isManifest, std::string hash, float downloadTimeout,
                      Engine::Ref<AssetBundleService> owner);

    Engine::Task Download();
    void CancelDownload() { _cancelledByUser = true; }

    /// With a transfer error. After a cancel, or when what came is no bundle, there is neither that nor a bundle.
    bool Failed() const { return !_errorMessage.empty(); }
    const std::string& ErrorMessage() const { return _errorMessage; }
    const std::shared_ptr<Engine::AssetBundle>& Bundle() const { return _bundle; }
    bool HasBundle() const { return _bundle != nullptr; }

    bool CanCreateFallbackUrl() const;
    bool ShouldAttemptFallbackUrl(float stepProgress) const;

  private:
    void GeneratePrimaryDownloadRequest() { GenerateDownloadRequest(true); }
    void GenerateFallbackDownloadRequest() { GenerateDownloadRequest(false); }
    void GenerateDownloadRequest(bool primary);
    Engine::Task DownloadInternal();
    void TakeReply();
    void Open(const std::string& bytes);

    std::string _bundleName;
    bool _isManifest;
    std::string _hash;
    float _downloadTimeout;
    Engine::Ref<AssetBundleService> assetbundleServ;
    std::shared_ptr<Engine::AssetBundle> _bundle;
    std::shared_ptr<Engine::WebRequest> _downloadRequest;
    bool _cancelledByUser = false, _requestIsPrimary = true;
    float _downloadTimer = 0;
    std::string _errorMessage;
};

}  // namespace Tovrik::Wrenfold
