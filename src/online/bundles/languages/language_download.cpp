/*
 * Awaits the download of a language's bundle with its dependencies, then decides from the
 * service's own state whether there is a bundle to give to the language.
 */
#include "online/bundles/languages/language_download.h"

#include "online/bundles/asset_bundle_service.h"
#include "online/bundles/modal_service.h"
#include "presentation/localisation/i_localisation_language.h"

namespace Tovrik::Wrenfold {

// The result is written after the download, so the caller's variable has to live until this task
// has ended.
Engine::Task DownloadLanguageBundle(std::shared_ptr<Vantor::Localisation::ILocalisationLanguage> language,
                                    bool& hasCome) {
    const auto bundles = AssetBundleService::Instance();
    ModalService::Instance()->ShowDownloadingScreen();
    co_await bundles->StartTask(bundles->DownloadBundle(language->AssetBundleName(), true));
    ModalService::Instance()->HideDownloadingScreen();
    // After a failure, a bundle that is still loaded from before does not count as having come.
    const auto bundle = bundles->LastDownloadFailed() ? nullptr : bundles->GetBundle(language->AssetBundleName());
    Engine::LogInformation(std::string("Bundle being null is :") + (bundle ? "False" : "True"));
    hasCome = bundle != nullptr;
    if (bundle) language->LoadBundleContent(bundle);
}

}  // namespace Tovrik::Wrenfold
