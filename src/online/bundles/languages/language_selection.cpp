/*
 * Runs the buttons of the language screen and remembers the last language whose story texts were
 * at hand. While the screen is enabled, language updates refresh that memory and the download
 * button. A language picked without its bundle can be downloaded or taken back, and confirming
 * loads the current one in full. The glow compares the current language with the one held by
 * OptionsLanguageHandler.
 */
#include "online/bundles/languages/language_selection.h"

#include "online/bundles/asset_bundle_service.h"
#include "online/bundles/languages/language_download.h"
#include "online/bundles/modal_service.h"
#include "presentation/localisation/i_localisation_language.h"
#include "presentation/localisation/localisation_service.h"

using Vantor::LocalisationService;

namespace {

/// Whether the whole story is there in the current language, and not only the menus.
bool HasStoryTexts() {
    const LocalisationService::Rule language = LocalisationService::Instance()->LanguageRule();
    return language->IsPrePackaged() || language->HasBundleLoadedOrInCache();
}

}  // namespace

void OptionsLanguageHandler::StoreCurrentLanguage() { _currentLanguage = LocalisationService::GetLanguage(); }

void OptionsLanguageHandler::ResetToLastStoredLanguage() {
    LocalisationService::Instance()->ChangeLanguageFull(LocalisationService::GetLanguage());
}

void LanguageSelection::OnStart() {
    ManagedBehaviour::OnStart();
    UpdateButtonStates();
}

void LanguageSelection::EngineEnabled() {
    LocalisationService::Instance()->OnLanguageUpdated.Renew({this, &LanguageSelection::OnLanguageUpdated});
    // The language may have been set before this component began to listen, so it is recorded here
    // as well.
    RememberReadableLanguage();
    UpdateButtonGlow();
}

void LanguageSelection::EngineDisabled() {
    // At shutdown the service may be gone before this component is disabled.
    if (LocalisationService::HasInstance())
        LocalisationService::Instance()->OnLanguageUpdated.Remove({this, &LanguageSelection::OnLanguageUpdated});
}

void LanguageSelection::UpdateButtonStates() {
    _downloadButton->Active(!LocalisationService::Instance()->LanguageRule()->IsLanguageReady());
}

void LanguageSelection::UpdateButtonGlow() {
    if (!_languageHandler) return;
    const std::string& before = _languageHandler->GetStoredLanguage();
    // As long as nothing has been stored there is nothing to compare with, and the glow stays off.
    _buttonGlow->Active(!before.empty() && before != LocalisationService::GetLanguage());
}

void LanguageSelection::OnLanguageUpdated() {
    RememberReadableLanguage();
    UpdateButtonStates();
}

void LanguageSelection::RememberReadableLanguage() {
    // A language without story texts leaves the earlier value alone: going from readable A to B,
    // whose bundle is not there, keeps A to return to.
    if (HasStoryTexts()) _readableLanguage = LocalisationService::GetLanguage();
}

void LanguageSelection::TakeBackUnreadableLanguage() {
    if (HasStoryTexts()) return;
    const auto texts = LocalisationService::Instance();
    // The memory is empty when no readable language has been current while this component was
    // listening; the default language stands in then.
    texts->ChangeLanguagePrebuilt(_readableLanguage.empty() ? texts->DefaultLanguage() : _readableLanguage);
}

void LanguageSelection::ConfirmLanguage() {
    LocalisationService::Instance()->ChangeLanguageFull(LocalisationService::GetLanguage());
}

void LanguageSelection::DownloadLanguage() {
    // Not on this component: were its screen closed meanwhile, the downloading screen would stay for good.
    const auto modals = ModalService::Instance();
    // A second press while a screen is up starts no second download.
    if (!modals->IsShowingAnyScreen()) modals->StartTask(Download());
}

Engine::Task LanguageSelection::Download() {
    bool hasCome = false;
    co_await Tovrik::Wrenfold::DownloadLanguageBundle(LocalisationService::Instance()->LanguageRule(), hasCome);
    // This comes before the look at hasCome, which can be either after a cancel: a player who
    // cancelled gets no error screen, and listeners are not told of a download.
    if (Tovrik::Wrenfold::AssetBundleService::Instance()->UserCancelledDownload()) co_return;
    if (!hasCome) co_return ModalService::Instance()->ShowNoLanguageInternetScreen("");
    UpdateButtonStates();
    // The buttons are brought up to date first, so that listeners find them in their new state.
    OnLanguageDownloaded();
}
