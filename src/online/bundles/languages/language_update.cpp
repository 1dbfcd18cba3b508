/*
 * Decides during boot whether the chosen language needs a download, and carries out what the
 * player answers on the update screen. Check makes sure that a manifest was tried for, waits for a
 * running download and then either ends the boot step or shows the screen, whose callback ends it
 * later. The button class works apart from the boot step, through the modal and localisation
 * services.
 */
#include "online/bundles/languages/language_update.h"

#include "framework/core/log.h"
#include "online/bundles/asset_bundle_service.h"
#include "online/bundles/languages/language_download.h"
#include "online/bundles/modal_service.h"
#include "presentation/localisation/i_localisation_language.h"
#include "presentation/localisation/localisation_service.h"

namespace Tovrik::Wrenfold {

using Vantor::LocalisationService;

void CheckForUpdateToChosenLanguage::OnAwake() {
    BootSequencePart::OnAwake();
    // Kept this early because the player can change the language while Check is still waiting.
    _languageAtStart = LocalisationService::GetLanguage();
}

void CheckForUpdateToChosenLanguage::StartSequence() {
    BootSequencePart::StartSequence();
    StartTask(Check());
}

Engine::Task CheckForUpdateToChosenLanguage::Check() {
    const auto bundles = AssetBundleService::Instance();
    // The attempt can fail; Check goes on without a manifest, since a missing bundle has to be
    // reported even then.
    if (!bundles->IsReady()) co_await bundles->StartTask(bundles->Initialize());
    // The menu can be used meanwhile: a language that the player picks there has its own download button.
    while (ModalService::Instance()->ActiveDownloadDisplay()) co_await Engine::NextFrame();
    const auto language = LocalisationService::Instance()->LanguageRule();
    // Another language has been picked in the meantime, so this step has nothing left to offer.
    if (language->Name() != _languageAtStart) co_return FinishSequence();

    // This needs no manifest: a language that is not packed with the game and not fully cached
    // cannot be read in full, whatever the server has.
    const bool isMandatory = !language->IsPrePackaged() && !bundles->HasAssetBundleCached(language->AssetBundleName());
    // A story that has begun is not interrupted for what can wait until the next start.
    const bool isOffered =
        isMandatory || (!HasStoryBegun() && bundles->IsReady() && bundles->IsUpdateAvailable(*language));
    if (!isOffered) co_return FinishSequence();
    // The boot step stays open here; it finishes when the screen calls UpdateFinished.
    ModalService::Instance()->ShowUpdateScreen(isMandatory, {this, &CheckForUpdateToChosenLanguage::UpdateFinished});
    // Without a manifest only a mandatory download gets this far.
    if (!bundles->IsReady()) Vantor::Log::Error("AssetBundle", "No cache enabled for " + language->Name());
}

void DownloadUpdateForLanguage::DownloadUpdateForChosenLanguage() {
    const auto modals = ModalService::Instance();
    if (!modals->IsShowingAnyScreen()) modals->StartTask(Update());
}

void DownloadUpdateForLanguage::SkipDownload() { ModalService::Instance()->HideUpdateScreen(); }

void DownloadUpdateForLanguage::SkipToDefaultLanguage() {
    const auto texts = LocalisationService::Instance();
    texts->ChangeLanguageFull(texts->DefaultLanguage());
    SkipDownload();
}

Engine::Task DownloadUpdateForLanguage::Update() {
    // Held across the download, so that the language loaded afterwards is the one that was
    // fetched, even if the current one has changed.
    const auto language = LocalisationService::Instance()->LanguageRule();
    bool hasCome = false;
    co_await DownloadLanguageBundle(language, hasCome);
    // This way out leaves the update screen as it is; only a bundle that was handed over leads to
    // the full load and to hiding the screen.
    if (!hasCome) co_return ModalService::Instance()->ShowNoLanguageInternetScreen("");
    LocalisationService::Instance()->ChangeLanguageFull(language->Name());
    ModalService::Instance()->HideUpdateScreen();
}

}  // namespace Tovrik::Wrenfold
