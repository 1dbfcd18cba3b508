#pragma once

#include <cstdint>

#include "framework/core/managed_behaviour.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

/// Adds the size of a language's bundle to the text of its download button, on each call anew.
class AssetBundleDownloadSizeFetcher : public Vantor::ManagedBehaviour {
  public:
    /// Of the current language, unless that is ready.
    void GetDownloadSize();
    void AddBundleSizeOnDownloadButton(const std::string& bundleName);
    /// False when the size is not known yet.
    bool AbleSetSizeTextFromCache(const std::string& bundleName);

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_downloadButtonText", &AssetBundleDownloadSizeFetcher::_downloadButtonText)
            .Field("rightButton", &AssetBundleDownloadSizeFetcher::rightButton)
            .Field("leftButton", &AssetBundleDownloadSizeFetcher::leftButton)
            .Operation("GetDownloadSize", &AssetBundleDownloadSizeFetcher::GetDownloadSize)
            .Operation("AddBundleSizeOnDownloadButton", &AssetBundleDownloadSizeFetcher::AddBundleSizeOnDownloadButton);
    }

  private:
    Engine::Task FetchSize(std::string bundleName);
    void SetDownloadButtonSize(std::int64_t size);
    void LockButtons(bool isLocked);

    Engine::Ref<Engine::Label> _downloadButtonText;
    /// Locked while the size is asked for.
    Engine::Ref<Engine::Button> rightButton, leftButton;
    Engine::TaskHandle _fetching;
};
