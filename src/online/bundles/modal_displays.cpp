/*
 * Fills in the changeable parts of two modal screens. DownloadDisplay reads its figures afresh
 * from AssetBundleService at each FetchData and keeps none itself. ModalErrorDisplay is handed its
 * text by ModalService.
 */
#include "online/bundles/modal_displays.h"

#include "engine/ui/controls/slider.h"
#include "engine/ui/label.h"
#include "online/bundles/asset_bundle_service.h"
#include "presentation/localisation/plain_text.h"

namespace Tovrik::Wrenfold {

void DownloadDisplay::FetchData() {
    const auto bundles = AssetBundleService::Instance();
    UpdateSlider(bundles->CurrentDownloadProgress());
    UpdateSliderNumbers(bundles->DownloadFilesCurrent(), bundles->DownloadFilesMax());
}

void DownloadDisplay::UpdateSlider(float value) { slider->Value(value); }

void DownloadDisplay::UpdateSliderNumbers(int current, int maximum) {
    // With 3 of 12 files this reads "3/12".
    numSliders->Text(fmt::format("{}/{}", current, maximum));
}

void DownloadDisplay::CancelDownload() { AssetBundleService::Instance()->CancelActiveBundleDownload(); }

void ModalErrorDisplay::SetErrorCodeText(const std::string& text) {
    if (text.empty()) return HideErrorCode();
    ShowErrorCode();
    // A text that contains the exception's name anywhere is replaced as a whole.
    Vantor::ShowPlainText(*_errorCodeText,
                          text.find("UnknownHostException") != text.npos ? "Cannot resolve destination host." : text);
}

void ModalErrorDisplay::Show(bool isShown) {
    // The heading may be left unset; the text label must be set.
    if (_errorCodeHeading) _errorCodeHeading->Active(isShown);
    _errorCodeText->GameObject()->Active(isShown);
}

}  // namespace Tovrik::Wrenfold
