/*
 * Keeps labels in step with the chosen language. Initialising finds the label, remembers its look
 * and subscribes to the service; each update then sets direction, kerning and text, in that order.
 * The text listener fills its label by key, while the font listener leaves the words alone. Both
 * initialise on awaking or, with _willInitialiseOnGameLoaded, once the game has been loaded.
 * RichTextGameData shares none of this state and looks its label up at each call.
 */
#include "presentation/localisation/rich_text_localisation_listener.h"

#include <stdexcept>

#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/rules/collections/game_rules.h"
#include "presentation/localisation/localisation_service.h"

using Vantor::LocalisationService;

Engine::Ref<Engine::Label> AbstractLocalisationListener::TextMeshGUI() const {
    // Reports the mistake but still returns the reference, which is empty until the label has been
    // found.
    if (!_isInitialised) Vantor::Log::Error("Localisation", GameObjectName() + " component is not initialised", this);
    return _textMesh;
}

void AbstractLocalisationListener::GetComponentsIfNecessary() {
    // Protects the remembered look: a second run would take the font and style of the current
    // language for the original ones.
    if (_textMesh) return;
    _textMesh = GameObject()->GetComponent<Engine::Label>();
    if (!_textMesh) return Vantor::Log::Warn("Localization", "No text component is connected to " + GameObjectName());
    _originalFontAsset = _textMesh->Font();
    // Keeps the bold bit alone: a label that is bold and italic is remembered as bold.
    _originalBoldValue = _textMesh->FontStyle() & Engine::FontStyle::Bold;
    _originalEnableKerning = _textMesh->Kerning();
}

void AbstractLocalisationListener::FollowLanguage() {
    // Reached from Initialise and again from each later change of key, so the same callback can be
    // handed to Renew several times.
    LocalisationService::Instance()->OnLanguageUpdated.Renew({this, &AbstractLocalisationListener::LanguageUpdated});
}

void AbstractLocalisationListener::LanguageUpdated() {
    CheckArabicLanguage();
    CheckHindiLanguage();
    UpdateText();
}

void AbstractLocalisationListener::CheckArabicLanguage() {
    if (_textMesh && !_keepsDirection) _textMesh->RightToLeft(LocalisationService::IsLanguage("Arabic"));
}

void AbstractLocalisationListener::CheckHindiLanguage() {
    // A label without kerning gets it for Hindi and loses it again with the next language; one
    // that had it from the start keeps it.
    if (_textMesh) _textMesh->Kerning(_originalEnableKerning || LocalisationService::IsLanguage("Hindi"));
}

void RichTextLocalisationListener::OnAwake() {
    ManagedBehaviour::OnAwake();
    if (_willInitialiseOnGameLoaded) return;
    Initialise();
    if (_forceLocalisationLoadOnAwake) LanguageUpdated();
    CheckArabicLanguage();
}

void RichTextLocalisationListener::OnRegister() {
    Vantor::Game::Register<RichTextLocalisationListener>(*this);
    ManagedBehaviour::OnRegister();
}

void RichTextLocalisationListener::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    Initialise();
    if (!_skipGameLoadedTextChange) LanguageUpdated();
}

void RichTextLocalisationListener::Initialise() {
    // The flag is set before the label is looked for, so a missing label is reported once and not
    // searched for again.
    if (std::exchange(_isInitialised, true)) return;
    GetComponentsIfNecessary();
    if (!_textMesh) return Vantor::Log::Error("Localisation", "The text component is missing", this);
    // Taken before UpdateText writes to the label, so that each update starts from this text and
    // not from the result of an earlier one.
    _originalText = _textMesh->Text();
    if (!_localisationKey.empty()) FollowLanguage();
}

void RichTextLocalisationListener::LocalisationKey(std::string key) {
    _localisationKey = std::move(key);
    // Before that the key is only stored, and Initialise subscribes when it finds one.
    if (!_isInitialised) return;
    FollowLanguage();
    LanguageUpdated();
}

void RichTextLocalisationListener::UpdateText() {
    if (!_textMesh || _localisationKey.empty() || !LocalisationService::HasKey(_localisationKey, true)) return;
    const auto& withGameData = Engine::RunState<Vantor::GameTextLocaliser>().Localise;
    // An empty source would stay empty.
    const std::string& source = _originalText.empty() ? _localisationKey : _originalText;
    _textMesh->Text(withGameData ? withGameData(source, _localisationKey)
                                 : LocalisationService::GetText(_localisationKey));
    LocalisationService::UpdateUI(this);
    // Comes last, so that whoever listens finds the label with its new text and style.
    if (_announceTextUpdated) OnTextUpdated();
}

const std::string& RichTextLocalisationFontListener::LocalisationKey() const {
    throw std::logic_error("A font listener has no localisation key");
}

void RichTextLocalisationFontListener::OnAwake() {
    ManagedBehaviour::OnAwake();
    if (!_willInitialiseOnGameLoaded) Initialise();
}

void RichTextLocalisationFontListener::EngineEnabled() {
    // Awaking only initialises; the look of the language is applied here, at each enabling.
    if (!_willInitialiseOnGameLoaded) LanguageUpdated();
}

void RichTextLocalisationFontListener::OnRegister() {
    Vantor::Game::Register<RichTextLocalisationFontListener>(*this);
    ManagedBehaviour::OnRegister();
}

void RichTextLocalisationFontListener::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    Initialise();
    LanguageUpdated();
}

void RichTextLocalisationFontListener::Initialise() {
    if (std::exchange(_isInitialised, true)) return;
    GetComponentsIfNecessary();
    if (_textMesh) FollowLanguage();
}

void RichTextLocalisationFontListener::UpdateText() {
    if (_textMesh) LocalisationService::UpdateUI(this);
}

void RichTextGameData::EngineFirstFrame() {
    LocalisationService::Instance()->OnLanguageUpdated.Renew({this, &RichTextGameData::OnLanguageChanged});
    CheckArabicLanguage();
}

void RichTextGameData::CheckArabicLanguage() {
    if (auto label = GameObject()->GetComponent<Engine::Label>())
        label->RightToLeft(LocalisationService::IsLanguage("Arabic"));
}

void RichTextGameData::ReplaceGameDataInText() {
    const auto& withGameData = Engine::RunState<Vantor::GameTextLocaliser>().Localise;
    auto label = GameObject()->GetComponent<Engine::Label>();
    // The result overwrites the label's text, so keys that were replaced are gone and a later call
    // cannot fill them with newer values.
    if (label && withGameData) label->Text(withGameData(label->Text(), ""));
}
