#pragma once

#include <string>

#include "engine/ui/label.h"
#include "framework/core/managed_behaviour.h"
#include "presentation/localisation/i_localised_ui.h"

/// Keeps font, style and direction of the label on its object in step with the language.
class AbstractLocalisationListener : public Vantor::ManagedBehaviour,
                                     public virtual Vantor::Localisation::ILocalisedUI,
                                     public virtual Vantor::Localisation::ILocalised {
  public:
    Engine::Ref<Engine::Label> TextMeshGUI() const override;
    const Vantor::Localisation::FontAsset& OriginalFontAsset() const override { return _originalFontAsset; }
    void OriginalFontAsset(Vantor::Localisation::FontAsset font) { _originalFontAsset = std::move(font); }
    Engine::FontStyle OriginalBoldValue() const override { return _originalBoldValue; }
    void OriginalBoldValue(Engine::FontStyle bold) { _originalBoldValue = bold; }
    bool OriginalEnableKerning() const { return _originalEnableKerning; }
    void OriginalEnableKerning(bool kerning) { _originalEnableKerning = kerning; }

    /// Finds the label and remembers how it looks.
    void GetComponentsIfNecessary();
    /// Once; from then on it follows the language.
    virtual void Initialise() = 0;
    virtual void UpdateText() = 0;
    void LanguageUpdated();
    void CheckArabicLanguage();
    void CheckHindiLanguage();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_willInitialiseOnGameLoaded", &AbstractLocalisationListener::_willInitialiseOnGameLoaded)
            .Field("_keepsDirection", &AbstractLocalisationListener::_keepsDirection)
            .Operation("LanguageUpdated", &AbstractLocalisationListener::LanguageUpdated)
            .Operation("UpdateText", &AbstractLocalisationListener::UpdateText);
    }

  protected:
    void FollowLanguage();

    bool _willInitialiseOnGameLoaded = false;
    /// For `ShowPlainText`, which looks at the text.
    bool _keepsDirection = false;
    bool _isInitialised = false;
    Engine::Ref<Engine::Label> _textMesh;

  private:
    Vantor::Localisation::FontAsset _originalFontAsset;
    Engine::FontStyle _originalBoldValue = Engine::FontStyle::Normal;
    bool _originalEnableKerning = false;
};

/// Also fills the label with the text of a key. The label's own text stays while the table lacks the key.
class RichTextLocalisationListener : public AbstractLocalisationListener {
  public:
    /// Only with `_announceTextUpdated`.
    Engine::CallbackList<void()> OnTextUpdated;

    const std::string& LocalisationKey() const override { return _localisationKey; }
    /// For a label that code fills: it shows that text now, and follows the language.
    void LocalisationKey(std::string key);
    void Initialise() override;
    void UpdateText() override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractLocalisationListener::Describe(type);
        type.Field("_localisationKey", &RichTextLocalisationListener::_localisationKey)
            .Field("_announceTextUpdated", &RichTextLocalisationListener::_announceTextUpdated)
            .Field("OnTextUpdated", &RichTextLocalisationListener::OnTextUpdated)
            .Field("_forceLocalisationLoadOnAwake", &RichTextLocalisationListener::_forceLocalisationLoadOnAwake)
            .Field("_skipGameLoadedTextChange", &RichTextLocalisationListener::_skipGameLoadedTextChange)
            .template Operation<void(std::string)>("LocalisationKey", &RichTextLocalisationListener::LocalisationKey);
    }

  protected:
    void OnAwake() override;
    void OnRegister() override;
    void OnGameLoaded() override;

  private:
    std::string _localisationKey;
    std::string _originalText;
    bool _announceTextUpdated = false;
    bool _forceLocalisationLoadOnAwake = false;
    bool _skipGameLoadedTextChange = false;
};

/// For a label whose text comes from elsewhere.
class RichTextLocalisationFontListener : public AbstractLocalisationListener {
  public:
    /// Throws: it has none.
    const std::string& LocalisationKey() const override;
    void Initialise() override;
    void UpdateText() override;

    void EngineEnabled() override;

  protected:
    void OnAwake() override;
    void OnRegister() override;
    void OnGameLoaded() override;
};

/// Puts the game's values in place of the keys in the label's text, when it is asked to.
class RichTextGameData : public Engine::Component {
  public:
    void ReplaceGameDataInText();
    void OnLanguageChanged() { CheckArabicLanguage(); }
    void CheckArabicLanguage();

    void EngineFirstFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Operation("ReplaceGameDataInText", &RichTextGameData::ReplaceGameDataInText);
    }
};
