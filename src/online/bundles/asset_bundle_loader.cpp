/*
 * Fetches one bundle, checks it and opens it. Download tries the cache first, then the primary
 * server, then the fallback, and leaves its result in `_bundle` and `_errorMessage`. A cancel
 * merely sets a flag, which the waiting loop looks at once a frame. Progress goes to the owning
 * service while a request runs.
 */
#include "online/bundles/asset_bundle_loader.h"

#include "engine/bundles/asset_bundle.h"
#include "engine/bundles/asset_bundle_manifest.h"
#include "engine/bundles/bundle_cache.h"
#include "framework/core/log.h"
#include "online/bundles/asset_bundle_service.h"
#include "online/bundles/asset_bundle_utilities.h"
#include "online/online_settings.h"

namespace Tovrik::Wrenfold {

AssetBundleLoader::AssetBundleLoader(std::string bundleName, bool isManifest, std::string hash, float downloadTimeout,
                                     Engine::Ref<AssetBundleService> owner)
    : _bundleName(std::move(bundleName)),
      _isManifest(isManifest),
      _hash(std::move(hash)),
      _downloadTimeout(downloadTimeout),
      assetbundleServ(owner) {}

Engine::Task AssetBundleLoader::Download() {
    if (!_isManifest && _hash.empty()) throw std::logic_error("Hash is null for bundle loading in " + _bundleName);
    // A cached copy that Open refuses leaves `_bundle` empty, so the download below goes ahead as
    // if nothing had been cached.
    if (auto cached = Engine::RunState<Engine::BundleCache>().Read(_bundleName, _hash)) Open(*cached);
    if (_bundle) co_return;

    GeneratePrimaryDownloadRequest();
    co_await DownloadInternal();
    // Also reached when the primary reply came but was rejected. If the loop in DownloadInternal
    // has already switched to the fallback, `_requestIsPrimary` is false and there is no further
    // attempt.
    if (!_cancelledByUser && !_bundle && CanCreateFallbackUrl()) {
        GenerateFallbackDownloadRequest();
        co_await DownloadInternal();
    }
    _downloadRequest = nullptr;
    if (Failed()) Vantor::Log::Error("AssetBundle", _errorMessage);
    else if (!_bundle && !_cancelledByUser)
        Vantor::Log::Error("AssetBundle", "Unable to get content from bundle \"" + _bundleName + "\"!");
}

bool AssetBundleLoader::CanCreateFallbackUrl() const {
    return _requestIsPrimary && AssetBundleUtilities::HasFallbackUrl();
}

// The step is the progress made since the last frame. With a timeout of 10 and 10 seconds gone,
// going from 0.40 to 0.42 keeps the primary request for now, while going from 0.40 to 0.405 gives
// it up.
bool AssetBundleLoader::ShouldAttemptFallbackUrl(float stepProgress) const {
    return CanCreateFallbackUrl() && _downloadTimer >= _downloadTimeout && stepProgress < 0.01f;
}

void AssetBundleLoader::GenerateDownloadRequest(bool primary) {
    Engine::WebCall call = OnlineSettings::Current().Call(AssetBundleUtilities::GetPath(_bundleName, primary));
    // Nobody can cancel the manifest, so it must end by itself however slowly it trickles.
    if (_isManifest) call.TimeoutSeconds = 4 * call.StallSeconds;
    else call.LongestReply = Engine::AssetBundle::LargestSize;
    _downloadRequest = Engine::WebRequest::Send(std::move(call));
    _requestIsPrimary = primary;
    _downloadTimer = 0;
    _errorMessage.clear();
}

Engine::Task AssetBundleLoader::DownloadInternal() {
    constexpr float MostShown = 0.95f;
    for (float previous = 0; !_cancelledByUser && !_downloadRequest->Done(); co_await Engine::NextFrame()) {
        const float progress = _downloadRequest->Progress();
        // Values above 0.95 are not passed on, so the bar stops short of full while the reply is
        // still to be checked and stored.
        if (progress <= MostShown) assetbundleServ->CurrentDownloadProgress(progress);
        if (ShouldAttemptFallbackUrl(progress - std::exchange(previous, progress))) GenerateFallbackDownloadRequest();
        else _downloadTimer += Engine::Application::Current().Clock.DeltaTime();
    }
    // After a cancel the request may still be under way, so its reply is not touched.
    if (!_cancelledByUser) TakeReply();
}

void AssetBundleLoader::TakeReply() {
    const Engine::WebReply& reply = _downloadRequest->Reply();
    _errorMessage = reply.Error;
    if (!Failed() && !_isManifest && Engine::BundleCache::HashOf(reply.Body) != _hash)
        _errorMessage = "The download is not what the server has announced";
    if (!Failed()) Open(reply.Body);
    if (!_bundle || _isManifest) return;
    try {
        Engine::RunState<Engine::BundleCache>().Store(_bundleName, reply.Body);
    } catch (const std::exception& error) {
        _errorMessage = error.what();
        // A bundle that could not be stored is given up and counts as failed. Thus a bundle other
        // than the manifest is handed out only when it was read from the cache or stored there.
        _bundle = nullptr;
    }
}

// A refusal is logged but leaves `_errorMessage` empty, so Failed() stays false and callers have
// to check HasBundle() as well.
void AssetBundleLoader::Open(const std::string& bytes) {
    try {
        _bundle = std::make_shared<Engine::AssetBundle>(
            bytes, _isManifest ? Engine::AssetBundleManifest::LargestSize : Engine::AssetBundle::LargestSize);
    } catch (const std::exception& error) {
        Vantor::Log::Error("AssetBundle", "The bundle \"" + _bundleName + "\" is refused: " + error.what());
    }
}

}  // namespace Tovrik::Wrenfold
