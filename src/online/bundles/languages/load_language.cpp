/*
 * Starts the loading of the chosen or stored language and, where asked, covers the wait with the
 * loading screen. The end of a load is learnt from OnLanguageUpdated: each class subscribes before
 * it starts the load and unsubscribes at the first update.
 */
#include "online/bundles/languages/load_language.h"

#include "presentation/localisation/i_localisation_language.h"
#include "presentation/localisation/localisation_service.h"

using Vantor::LocalisationService;

void LoadLanguage::OnAwake() {
    ManagedBehaviour::OnAwake();
    if (AutoRun) StartLoad();
}

void LoadLanguage::StartLoad() {
    LocalisationService::SelectDefaultPlayerPrefsEntry();
    const auto texts = LocalisationService::Instance();
    if (texts->LanguageRule()->IsLanguageReady()) texts->ChangeLanguageFull(texts->Language());
    else texts->ChangeLanguagePrebuilt(texts->Language());
}

void LoadLanguage::StartLoadWithLoadingScreen() {
    // Subscribed before the load starts, since an update that came at once would otherwise be
    // missed and the loading screen would stay.
    LocalisationService::Instance()->OnLanguageUpdated.Renew({this, &LoadLanguage::OnLanguageLoaded});
    LocalisationService::Instance()->ShowLoadingScreen();
    StartLoad();
}

void LoadLanguage::OnLanguageLoaded() {
    // Later language changes are no longer this component's concern and must not hide a loading
    // screen that others have shown.
    LocalisationService::Instance()->OnLanguageUpdated.Remove({this, &LoadLanguage::OnLanguageLoaded});
    LocalisationService::Instance()->HideLoadingScreen();
}

void ResetLanguageAndWaitForCompletion::ResetAndWait() {
    LocalisationService::Instance()->ShowLoadingScreen();
    ResetAndWaitWithoutLoadingScreen();
}

void ResetLanguageAndWaitForCompletion::ResetAndWaitWithoutLoadingScreen() {
    LocalisationService::Instance()->OnLanguageUpdated.Renew(
        {this, &ResetLanguageAndWaitForCompletion::OnLanguageLoaded});
    // The handler is used unchecked, so it has to be assigned in the scene.
    _languageHandlerToReset->ResetToLastStoredLanguage();
}

void ResetLanguageAndWaitForCompletion::OnLanguageLoaded() {
    const auto texts = LocalisationService::Instance();
    // Removed before the listeners run, so that a language change made by one of them does not
    // lead back here. The loading screen goes only after they have finished.
    texts->OnLanguageUpdated.Remove({this, &ResetLanguageAndWaitForCompletion::OnLanguageLoaded});
    OnLanguageLoadedAfterReset();
    texts->HideLoadingScreen();
}
