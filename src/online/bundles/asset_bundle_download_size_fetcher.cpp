/*
 * Appends the size of a language bundle to the text of its download button. A size that is already
 * cached is written at once. Otherwise a task asks for it, locks the two arrow buttons meanwhile,
 * and then reads the result from the same cache.
 */
#include "online/bundles/asset_bundle_download_size_fetcher.h"

#include "engine/core/guard.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "online/bundles/asset_bundle_size_fetcher.h"
#include "presentation/localisation/i_localisation_language.h"
#include "presentation/localisation/localisation_service.h"

using Tovrik::Wrenfold::AssetBundleSizeFetcher;

void AssetBundleDownloadSizeFetcher::GetDownloadSize() {
    if (!_downloadButtonText || !GameObject()->ActiveInHierarchy()) return;
    const auto language = Vantor::LocalisationService::Instance()->LanguageRule();
    if (!language->IsLanguageReady()) AddBundleSizeOnDownloadButton(language->AssetBundleName());
}

void AssetBundleDownloadSizeFetcher::AddBundleSizeOnDownloadButton(const std::string& bundleName) {
    // A size that came later would be that of another bundle.
    if (_fetching.Running()) {
        _fetching.Stop();
        AssetBundleSizeFetcher::CancelFileSizeDownload();
    }
    if (!AbleSetSizeTextFromCache(bundleName)) _fetching = StartTask(FetchSize(bundleName));
}

bool AssetBundleDownloadSizeFetcher::AbleSetSizeTextFromCache(const std::string& bundleName) {
    if (!AssetBundleSizeFetcher::HasCachedBundleSize(bundleName)) return false;
    SetDownloadButtonSize(AssetBundleSizeFetcher::GetCachedBundleSize(bundleName));
    return true;
}

// The name is taken by value, because the task goes on after the caller's string may be gone.
Engine::Task AssetBundleDownloadSizeFetcher::FetchSize(std::string bundleName) {
    LockButtons(true);
    // The screen may be closed meanwhile.
    const Engine::Finally unlock([this] { LockButtons(false); });
    co_await AssetBundleSizeFetcher::GetFileSize(bundleName);
    // The outcome is read from the cache. If no size has arrived there, the label stays as it was.
    AbleSetSizeTextFromCache(bundleName);
}

void AssetBundleDownloadSizeFetcher::SetDownloadButtonSize(std::int64_t size) {
    // The text must begin with a single-byte character, which the Arabic case cuts off and
    // replaces by a line break: "\n12 MB" becomes a line break and then "12 MB" between the two
    // isolate marks.
    std::string text = AssetBundleSizeFetcher::GetSizeText(size);
    // Figure and unit stay in their order in a text that is read from the right.
    if (Vantor::LocalisationService::IsLanguage("Arabic")) text = "\n\u2066" + text.substr(1) + "\u2069";
    _downloadButtonText->Text(_downloadButtonText->Text() + text);
}

void AssetBundleDownloadSizeFetcher::LockButtons(bool isLocked) {
    // Both buttons are locked or neither is.
    if (!rightButton || !leftButton) return;
    rightButton->Interactable(!isLocked);
    leftButton->Interactable(!isLocked);
}
