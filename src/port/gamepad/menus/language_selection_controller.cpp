/*
 * Moves through the languages and applies each one as soon as it is reached, not on "Enter", which
 * presses the confirm button and closes the controller. Activation looks up the current language
 * first.
 */
#include "port/gamepad/menus/language_selection_controller.h"

#include "engine/ui/controls/scroll_view.h"
#include "online/bundles/languages/language_option.h"
#include "presentation/localisation/localisation_service.h"

void LanguageSelectionController::EngineCreated() {
    FirstCreated::EngineCreated();
    Enabled(true);
}

void LanguageSelectionController::ActivateController() {
    MenuController::ActivateController();
    for (int i = 0; i < std::ssize(_languageList); ++i)
        if (_languageList[i]->LanguageName == Vantor::LocalisationService::GetLanguage()) _languageIndex = i;
    // A move by 0 selects the current language again, which redraws its border and sets the
    // scroll; an empty list fails the range check.
    MoveSelectedLanguage(0);
}

void LanguageSelectionController::MoveSelectedLanguage(int amount) {
    if (_languageIndex + amount < 0 || _languageIndex + amount >= std::ssize(_languageList)) return;
    const Option last = _languageList[_languageIndex];
    _languageIndex += amount;
    _languageList[_languageIndex]->SelectLanguage();
    _languageList[_languageIndex]->UpdateBorder();
    last->UpdateBorder();

    // The view moves only on reaching these places: going down, 6 sets it to 0.4, 7 leaves it
    // there, and 12 sets it to 0.
    constexpr std::pair<int, float> ScrollStops[] = {{5, 1}, {6, 0.4f}, {9, 0.4f}, {12, 0}};
    for (const auto& [index, height] : ScrollStops)
        if (index == _languageIndex && _scrollRect)
            _scrollRect->NormalizedPosition({_scrollRect->NormalizedPosition().X, height});
}

void LanguageSelectionController::Step() {
    if (Port::IsConsoleOpen()) return;
    if (const int step = Port::PressedStep("UpButton", "DownButton")) MoveSelectedLanguage(step);
    if (!Port::Pressed("Enter")) return;
    Port::Press(_confirmButton);
    DeactivateController();
}
