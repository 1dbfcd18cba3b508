#pragma once

#include "framework/core/managed_behaviour.h"

/// Remembers the language with which the options were opened.
class OptionsLanguageHandler : public Vantor::ManagedBehaviour {
  public:
    void StoreCurrentLanguage();
    const std::string& GetStoredLanguage() const { return _currentLanguage; }
    /// Loads in full the language of the preference store, which need not be the one remembered here.
    void ResetToLastStoredLanguage();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Operation("StoreCurrentLanguage", &OptionsLanguageHandler::StoreCurrentLanguage)
            .Operation("ResetToLastStoredLanguage", &OptionsLanguageHandler::ResetToLastStoredLanguage);
    }

  private:
    std::string _currentLanguage;
};

/// The download and confirm buttons of the language screen.
class LanguageSelection : public Vantor::ManagedBehaviour {
  public:
    Engine::CallbackList<void()> OnLanguageDownloaded;

    void DownloadLanguage();
    void ConfirmLanguage();
    /// Whoever leaves without the download that a language needs reads on in the language before.
    void TakeBackUnreadableLanguage();
    /// The download button is there while the current language is not ready.
    void UpdateButtonStates();
    /// It glows while the language is not the one with which the options were opened.
    void UpdateButtonGlow();
    void OnLanguageUpdated();

    void EngineEnabled() override;
    void EngineDisabled() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_downloadButton", &LanguageSelection::_downloadButton)
            .Field("_buttonGlow", &LanguageSelection::_buttonGlow)
            .Field("_languageHandler", &LanguageSelection::_languageHandler)
            .Field("OnLanguageDownloaded", &LanguageSelection::OnLanguageDownloaded)
            .Operation("DownloadLanguage", &LanguageSelection::DownloadLanguage)
            .Operation("ConfirmLanguage", &LanguageSelection::ConfirmLanguage)
            .Operation("TakeBackUnreadableLanguage", &LanguageSelection::TakeBackUnreadableLanguage)
            .Operation("UpdateButtonStates", &LanguageSelection::UpdateButtonStates)
            .Operation("UpdateButtonGlow", &LanguageSelection::UpdateButtonGlow);
    }

  protected:
    void OnStart() override;

  private:
    Engine::Task Download();
    void RememberReadableLanguage();

    Engine::Ref<Engine::SceneObject> _downloadButton, _buttonGlow;
    Engine::Ref<OptionsLanguageHandler> _languageHandler;
    std::string _readableLanguage;
};
