/*
 * Steps through the language keys in a ring. The arrows only set the new index, counted from the
 * current one, so two presses without ChangeLanguage between them still pick the same neighbour.
 * ChangeLanguage hands the key to the localisation service, then UpdateValues reads the language
 * back from there, so index and flag follow what the service reports.
 */
#include "game/world/rooms/panels/language_wheel.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "engine/drawing/sprite.h"
#include "engine/resources/resources.h"
#include "framework/core/log.h"
#include "framework/rules/collections/framework_rules.h"
#include "presentation/localisation/localisation_service.h"

namespace Tovrik::Wrenfold {

using Vantor::Localisation::ILocalisationLanguage;

namespace {

const std::vector<std::string>& LocalisationKeys() { return Vantor::FrameworkRules::GetKeys<ILocalisationLanguage>(); }

}  // namespace

// With three keys, 2 wraps to 0. An unknown language, -1, also leads to 0; std::ssize is signed,
// so the comparison holds for it.
void LanguageWheel::NextLanguage() {
    _newLanguageIndex = _currentLanguageIndex + 1 < std::ssize(LocalisationKeys()) ? _currentLanguageIndex + 1 : 0;
}

// With three keys, both 0 and -1 lead to 2, since the size stands in for the index before 1 is
// taken off.
void LanguageWheel::PreviousLanguage() {
    _newLanguageIndex =
        (_currentLanguageIndex > 0 ? _currentLanguageIndex : static_cast<int>(LocalisationKeys().size())) - 1;
}

void LanguageWheel::ChangeLanguage() {
    Vantor::LocalisationService::Instance()->ChangeLanguagePrebuilt(
        std::string(LocalisationKeys().at(_newLanguageIndex)));
    UpdateValues();
}

void LanguageWheel::UpdateValues() {
    const std::string language = Vantor::LocalisationService::GetLanguage();
    const std::vector<std::string>& keys = LocalisationKeys();
    const auto found = std::ranges::find(keys, language);
    _currentLanguageIndex = found != keys.end() ? static_cast<int>(found - keys.begin()) : -1;
    if (found != keys.end()) return ShowFlag(language);
    Vantor::Log::Error("Localisation",
                       fmt::format("LanguageSelection is unable to find language \"{}\" in LocalisationKeys: {}",
                                   language, fmt::join(keys, ",")));
}

void LanguageWheel::OnStart() {
    ManagedBehaviour::OnStart();
    UpdateValues();
}

void LanguageWheel::ShowFlag(const std::string& language) {
    // UpdateValues comes here only with a language found among the keys, so its rule exists.
    // Without a path the former flag stays.
    const std::string path = Vantor::FrameworkRules::Require<ILocalisationLanguage>(language)->GetFlagResourcePath();
    if (!path.empty()) _flagImage->Sprite(Engine::LoadResource<Engine::Sprite>(path));
    else
        Vantor::Log::Error("Localisation",
                           "Unable to change to flag for language " + language + ", resource path is null or empty");
}

}  // namespace Tovrik::Wrenfold
