#pragma once

#include "online/bundles/languages/language_selection.h"

/// Loads the chosen language: in full where it is ready, else its menu texts.
class LoadLanguage : public Vantor::ManagedBehaviour {
  public:
    /// When it is created.
    bool AutoRun = false;

    void StartLoad();
    void StartLoadWithLoadingScreen();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("AutoRun", &LoadLanguage::AutoRun)
            .Operation("StartLoad", &LoadLanguage::StartLoad)
            .Operation("StartLoadWithLoadingScreen", &LoadLanguage::StartLoadWithLoadingScreen);
    }

  protected:
    void OnAwake() override;

  private:
    void OnLanguageLoaded();
};

/// Loads the stored language in full, and tells when its texts are there.
class ResetLanguageAndWaitForCompletion : public Vantor::ManagedBehaviour {
  public:
    Engine::CallbackList<void()> OnLanguageLoadedAfterReset;

    void ResetAndWait();
    void ResetAndWaitWithoutLoadingScreen();

    template <class Type>
    static void Describe(Type& type) {
        using Self = ResetLanguageAndWaitForCompletion;
        ManagedBehaviour::Describe(type);
        type.Field("OnLanguageLoadedAfterReset", &Self::OnLanguageLoadedAfterReset)
            .Field("_languageHandlerToReset", &Self::_languageHandlerToReset)
            .Operation("ResetAndWait", &Self::ResetAndWait)
            .Operation("ResetAndWaitWithoutLoadingScreen", &Self::ResetAndWaitWithoutLoadingScreen);
    }

  private:
    void OnLanguageLoaded();

    Engine::Ref<OptionsLanguageHandler> _languageHandlerToReset;
};
