/*
 * Downloads language bundles with what they depend on, and remembers across runs which versions
 * are stored. The manifest comes first: it gives the hash and the dependencies of each bundle, and
 * DownloadBundle waits for it if need be. Bundles are then loaded one after another through an
 * AssetBundleLoader, kept in `_loadedAssetBundles`, and noted in two records among the player
 * preferences. Those records, not the manifest, answer what is cached, so stored bundles can be
 * used without a connection. Cancel and failure are flags that each step checks after its wait.
 */
#include "online/bundles/asset_bundle_service.h"

#include "engine/bundles/bundle_cache.h"
#include "engine/services/remote_settings.h"
#include "engine/types/json.h"
#include "framework/core/log.h"
#include "framework/core/settings/app_settings.h"
#include "online/bundles/asset_bundle_loader.h"
#include "online/bundles/asset_bundle_utilities.h"
#include "online/bundles/modal_displays.h"
#include "online/bundles/modal_service.h"
#include "presentation/localisation/i_localisation_language.h"

namespace Tovrik::Wrenfold {
namespace {

using Vantor::AppSettings;

constexpr float SecondsUntilFallback = 10;

/// A record that cannot be read counts as empty: the bundles are offered again.
template <class Record>
Record ReadBundleRecord(const char* key) {
    Record record;
    const auto text = AppSettings::GetPlayerPref<std::string>(key, "", true);
    try {
        if (!text.empty()) Engine::FromJson(Engine::JsonDocument(text, key), record);
    } catch (const Engine::JsonError& error) {
        Vantor::Log::Error("AssetBundle", error.what());
    }
    return record;
}

// Null when there is no modal service or no display is shown. Downloads go on without one.
Engine::Ref<DownloadDisplay> ShownDownloadDisplay() {
    return ModalService::HasInstance() ? ModalService::Instance()->ActiveDownloadDisplay() : nullptr;
}

void LeaveErrorMessage(const std::string& message) {
    if (ModalService::HasInstance()) ModalService::Instance()->SetErrorMessage(message);
}

}  // namespace

void AssetBundleService::OnAwake() {
    Service::OnAwake();
    Engine::RemoteSettings::Current().Updated.Add({this, &AssetBundleService::OnRemoteSettingsUpdated});
    // Must come before the records are read, since it deletes them along with the cache. Otherwise
    // they would name bundles that are gone.
    CleanCacheIfAskedFor();
    _bundleHashes = ReadBundleRecord<decltype(_bundleHashes)>(PLAYER_PREFS_BUNDLE_HASHES);
    _assetBundleDependencies = ReadBundleRecord<decltype(_assetBundleDependencies)>(PLAYER_PREFS_BUNDLE_DEPENDENCIES);
}

void AssetBundleService::OnSetup() {
    Service::OnSetup();
    if (!IsReady()) StartTask(Initialize());
}

void AssetBundleService::CleanCacheIfAskedFor() {
    if (!AppSettings::GetPlayerPref(PLAYER_PREFS_CLEAN_CACHE, false, true)) return;
    Engine::RunState<Engine::BundleCache>().Clear();
    // The request itself is among the deleted keys, so the cache is cleared once and not on each
    // start.
    for (const char* key : {PLAYER_PREFS_CLEAN_CACHE, PLAYER_PREFS_BUNDLE_HASHES, PLAYER_PREFS_BUNDLE_DEPENDENCIES})
        AppSettings::DeletePlayerKey(key, true);
}

void AssetBundleService::OnRemoteSettingsUpdated() {
    AssetBundleUtilities::FALLBACK_URL(Engine::RemoteSettings::Current().GetString(
        "AssetBundleFallbackURL_V5", AssetBundleUtilities::DefaultFallbackUrl()));
}

Engine::Task AssetBundleService::Initialize() {
    _hasInitialized = false;
    // A second caller joins the manifest download that is already running instead of starting
    // another.
    if (!_manifestDownload.Running()) _manifestDownload = StartTask(DownloadManifest());
    co_await _manifestDownload;
    // Says that the attempt has ended, not that a manifest came.
    _hasInitialized = true;
}

Engine::Task AssetBundleService::DownloadManifest() {
    auto loader = std::make_shared<AssetBundleLoader>(AssetBundleUtilities::GetManifestName(), true, "",
                                                      SecondsUntilFallback, this);
    co_await loader->Download();
    if (loader->Failed()) {
        LeaveErrorMessage("Unable to get manifest, error msg : " + loader->ErrorMessage());
        Vantor::Log::Error("AssetBundle", "Unable to get manifest, error message is :" + loader->ErrorMessage());
        co_return;
    }
    auto manifest = loader->HasBundle() ? Engine::AssetBundleManifest::From(*loader->Bundle()) : std::nullopt;
    // Replaced only by a manifest that could be read. After a failed attempt an earlier one stays
    // in use.
    if (manifest) _assetBundleManifest = std::move(manifest);
    else LeaveErrorMessage("Unable to download manifest bundle, no error logged");
}

// No value means that the manifest is not there yet, while an empty string means that it does not
// list the bundle.
std::optional<std::string> AssetBundleService::GetAssetBundleHash(const std::string& bundleName) const {
    return IsReady() ? std::optional(_assetBundleManifest->HashOf(bundleName)) : std::nullopt;
}

// A language that is not packaged and not cached needs a download even before the manifest is
// there. Otherwise the offered hash decides: if "b" is offered and "b" is stored, there is no
// update. If nothing is stored and the packaged hash is "a", offering "b" is an update and
// offering "a" is none. Without an offer the answer is no.
bool AssetBundleService::IsUpdateAvailable(const Vantor::Localisation::ILocalisationLanguage& language) const {
    const std::string& name = language.AssetBundleName();
    if (!language.IsPrePackaged() && !IsBundleIsCached(name)) return true;
    const std::string offered = GetAssetBundleHash(name).value_or("");
    if (offered.empty() || offered == StoredHashOf(name)) return false;
    return !language.IsPrePackaged() || language.PackagedHashStringAndroid() != offered;
}

// Record and cache must agree, as either can exist without the other.
bool AssetBundleService::IsBundleIsCached(const std::string& bundleName) const {
    auto stored = _bundleHashes.find(bundleName);
    return stored != _bundleHashes.end() && stored->second.State >= StoredBundle::Downloaded &&
           Engine::RunState<Engine::BundleCache>().Has(bundleName, stored->second.Hash);
}

bool AssetBundleService::HasAssetBundleCached(const std::string& bundleName) const {
    auto isCached = [&](const std::string& name) { return IsBundleIsCached(name); };
    return isCached(bundleName) && std::ranges::all_of(StoredDependenciesOf(bundleName), isCached);
}

// Dependencies are loaded before the bundle itself. The stored hashes let the loader find the
// files in the cache, and a file that is missing there is downloaded instead.
Engine::Task AssetBundleService::LoadCachedBundle(std::string bundleName) {
    _userCancelledDownload = false;
    std::vector<std::string> names = StoredDependenciesOf(bundleName);
    names.push_back(bundleName);
    for (const std::string& name : names) co_await DownloadBundleInternal(name, StoredHashOf(name));
}

std::shared_ptr<Engine::AssetBundle> AssetBundleService::GetBundle(const std::string& bundleName) const {
    auto loaded = _loadedAssetBundles.find(bundleName);
    return loaded == _loadedAssetBundles.end() ? nullptr : loaded->second.Bundle;
}

Engine::Task AssetBundleService::DownloadBundle(std::string bundleName, bool withDependencies) {
    _userCancelledDownload = _lastDownloadFailed = false;
    LeaveErrorMessage("");
    if (!IsReady()) co_await WaitForManifestOrCancel();
    if (_userCancelledDownload) co_return;
    if (!IsReady()) {
        _lastDownloadFailed = true;
        Vantor::Log::Error("AssetBundle",
                           "Unable to initialize AssetBundleService, won't process with download for " + bundleName);
        co_return;
    }
    std::vector<std::string> dependencies;
    if (withDependencies) dependencies = _assetBundleManifest->AllDependenciesOf(bundleName);
    // Set before DownloadFilesCurrent, which passes it to the display. A bundle with two
    // dependencies shows 0 of 3 at first.
    _downloadFilesMax = 1 + static_cast<int>(dependencies.size());
    CurrentDownloadProgress(0);
    DownloadFilesCurrent(0);
    co_await Engine::NextFrame();

    for (const std::string& dependency : dependencies) {
        co_await DownloadBundleInternal(dependency, _assetBundleManifest->HashOf(dependency));
        // The version that is stored must not come to need what never arrived.
        if (_userCancelledDownload || _lastDownloadFailed) co_return;
        // Looked up anew in each round, after the wait, so no reference into the map is held while
        // other code runs. A dependency that is already noted is not added twice.
        std::vector<std::string>& recorded = _assetBundleDependencies[bundleName];
        if (!std::ranges::count(recorded, dependency)) recorded.push_back(dependency);
    }
    co_await DownloadBundleInternal(bundleName, _assetBundleManifest->HashOf(bundleName));
}

// Looks at the attempt once a frame instead of awaiting it, so that a cancel ends the wait without
// the manifest having come. The flag lets CancelActiveBundleDownload act while there is no loader
// yet.
Engine::Task AssetBundleService::WaitForManifestOrCancel() {
    const Engine::TaskHandle attempt = StartTask(Initialize());
    _isWaitingForManifest = true;
    while (attempt.Running() && !_userCancelledDownload) co_await Engine::NextFrame();
    _isWaitingForManifest = false;
}

Engine::Task AssetBundleService::DownloadBundleInternal(std::string bundleName, std::string hash) {
    if (hash.empty()) co_return FailDownload("The server has no bundle \"" + bundleName + "\"");
    // GetBundle is asked first, so the lookup with [] does not add an empty entry. A bundle that
    // is loaded and cached under this hash just counts as one more finished file.
    if (GetBundle(bundleName) && _loadedAssetBundles[bundleName].Hash == hash && IsBundleIsCached(bundleName))
        co_return DownloadFilesCurrent(_downloadFilesCurrent + 1);

    auto loader = std::make_shared<AssetBundleLoader>(bundleName, false, hash, SecondsUntilFallback, this);
    _activeBundleLoader = loader;
    co_await loader->Download();
    _activeBundleLoader = nullptr;
    // Checked before the missing bundle, because a cancelled loader has none either and that would
    // be reported as a failure.
    if (_userCancelledDownload) co_return;
    if (!loader->HasBundle()) co_return FailDownload(loader->ErrorMessage());

    DownloadFilesCurrent(_downloadFilesCurrent + 1);
    _loadedAssetBundles[bundleName] = {hash, loader->Bundle()};
    StoreBundleHash(bundleName, hash);
}

void AssetBundleService::FailDownload(const std::string& message) {
    _lastDownloadFailed = true;
    LeaveErrorMessage(message);
}

// Ignored when nothing is under way. The loader notices its own flag at its next frame, and the
// flag here then keeps the remaining files from being fetched.
void AssetBundleService::CancelActiveBundleDownload() {
    if (!_activeBundleLoader && !_isWaitingForManifest) return;
    _userCancelledDownload = true;
    if (_activeBundleLoader) _activeBundleLoader->CancelDownload();
}

void AssetBundleService::StoreBundleHash(const std::string& bundleName, const std::string& hash) {
    _bundleHashes[bundleName] = {hash, StoredBundle::Downloaded};
    // Until the record is on the disk, the next start asks for the version before.
    if (SaveRecords()) Engine::RunState<Engine::BundleCache>().KeepOnly(bundleName, hash);
}

void AssetBundleService::CurrentDownloadProgress(float progress) {
    _currentDownloadProgress = progress;
    if (auto display = ShownDownloadDisplay()) display->UpdateSlider(progress);
}

void AssetBundleService::DownloadFilesCurrent(int count) {
    _downloadFilesCurrent = count;
    if (auto display = ShownDownloadDisplay()) display->UpdateSliderNumbers(count, _downloadFilesMax);
}

// Empty when nothing is stored. DownloadBundleInternal takes an empty hash for a failure, and
// IsUpdateAvailable rules out an empty offer before it compares.
std::string AssetBundleService::StoredHashOf(const std::string& bundleName) const {
    auto stored = _bundleHashes.find(bundleName);
    return stored == _bundleHashes.end() ? "" : stored->second.Hash;
}

std::vector<std::string> AssetBundleService::StoredDependenciesOf(const std::string& bundleName) const {
    auto stored = _assetBundleDependencies.find(bundleName);
    return stored == _assetBundleDependencies.end() ? std::vector<std::string>() : stored->second;
}

// Both records are written together, so hashes and dependencies on the disk belong to the same
// state. StoreBundleHash drops older versions from the cache only if this returns true.
bool AssetBundleService::SaveRecords() {
    AppSettings::SetPlayerPref(PLAYER_PREFS_BUNDLE_HASHES, Engine::ToJson(_bundleHashes));
    AppSettings::SetPlayerPref(PLAYER_PREFS_BUNDLE_DEPENDENCIES, Engine::ToJson(_assetBundleDependencies));
    return AppSettings::Save();
}

}  // namespace Tovrik::Wrenfold
