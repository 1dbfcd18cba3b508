/*
 * Fills the language list with one option per registered language and keeps each border in step
 * with the current language. The populater spawns an option, registers it with the selection
 * controller and then gives it name, flag and text; a choice goes from the option to the
 * localisation service, whose update event comes back to redraw the borders.
 */
#include "online/bundles/languages/language_option.h"

#include "engine/drawing/sprite.h"
#include "engine/resources/resources.h"
#include "engine/scenes/template.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "framework/rules/collections/framework_rules.h"
#include "port/gamepad/menus/language_selection_controller.h"
#include "presentation/localisation/i_localisation_language.h"
#include "presentation/localisation/localisation_service.h"

namespace Tovrik::Wrenfold {

using Vantor::LocalisationService;

void LanguageOption::OnStart() {
    ManagedBehaviour::OnStart();
    // This covers later changes only; the populater draws the first border itself.
    LocalisationService::Instance()->OnLanguageUpdated.Renew({this, &LanguageOption::UpdateBorder});
}

void LanguageOption::SelectLanguage() {
    // Options from SpawnTestOptions are given no language name by the code that spawns them, and
    // an option without one throws when chosen.
    if (LanguageName.empty()) throw std::logic_error("Null or empty {LanguageName} in LanguageOption");
    LocalisationService::Instance()->ChangeLanguagePrebuilt(LanguageName);
}

void LanguageOption::UpdateBorder() { _borderImage->Enabled(LocalisationService::GetLanguage() == LanguageName); }

void LanguageOption::LoadFlag(const std::string& resourcePath) {
    if (!_flagImage) return;
    _flagImage->Sprite(Engine::LoadResource<Engine::Sprite>(resourcePath));
    // Without a sprite the image is switched off, so that no blank flag is drawn.
    _flagImage->Enabled(_flagImage->Sprite() != nullptr);
}

void LanguageOption::SetLanguageDisplayName(const std::string& name) {
    if (_displayName) _displayName->Text(name);
}

void LanguageOption::EngineDestroyed() {
    if (!_flagImage || !_flagImage->Sprite()) return;
    // The option holds the sprite only through its image, so it is unloaded before the image lets
    // go of it.
    Engine::RunState<Engine::Resources>().Unload(_flagImage->Sprite());
    _flagImage->Sprite(nullptr);
}

void LanguageSelectionPopulater::OnStart() {
    ManagedBehaviour::OnStart();
    for (const auto& language : Vantor::FrameworkRules::Get<Vantor::Localisation::ILocalisationLanguage>()) {
        const Engine::Ref<LanguageOption> option = Spawn(language->Name());
        LanguageSelectionController::WithInstance(&LanguageSelectionController::AddLanguage, option);
        // The name has to be set before UpdateBorder, which compares it with the current language.
        option->LanguageName = language->Name();
        option->LoadFlag(language->GetFlagResourcePath());
        option->SetLanguageDisplayName(language->DisplayName());
        option->UpdateBorder();
    }
    NavigationManager::WithInstance(&NavigationManager::ActivateController, MenuControllerKey::LocalizationMenu);
    // Only the vertical position is set, after the options have been added; the horizontal one is
    // kept.
    if (targetScrollRect) targetScrollRect->NormalizedPosition({targetScrollRect->NormalizedPosition().X, 1});
}

void LanguageSelectionPopulater::SpawnTestOptions() {
    // A count of 3 gives options named 0, 1 and 2; zero or less gives none.
    for (int i = 0; i < _testOptionCount; ++i) Spawn(std::to_string(i));
}

Engine::Ref<LanguageOption> LanguageSelectionPopulater::Spawn(std::string name) {
    const Engine::Ref<Engine::SceneObject> option = Engine::Instantiate(_optionTemplate, Transform());
    option->Name(std::move(name));
    // OnStart uses the result unchecked, so the template needs a LanguageOption on its root
    // object.
    return option->GetComponent<LanguageOption>();
}

}  // namespace Tovrik::Wrenfold
