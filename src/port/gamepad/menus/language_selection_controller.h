/*
 * Declares a list that is filled from outside through AddLanguage and walked by index. The order
 * of adding is the order of the steps, and the scroll stops are tied to it as well.
 */
#pragma once

#include <vector>

#include "port/core/first_created.h"
#include "port/gamepad/menus/navigation_manager.h"

namespace Engine {
class ScrollView;
}
namespace Tovrik::Wrenfold {
class LanguageOption;
}

/// Steps through the list of languages.
class LanguageSelectionController : public Port::FirstCreated<LanguageSelectionController, MenuController> {
  public:
    using Option = Engine::Ref<Tovrik::Wrenfold::LanguageOption>;

    // Duplicates are kept. The reference must not be empty, since activation reads the name of
    // each entry.
    void AddLanguage(Option languageOption) { _languageList.push_back(languageOption); }
    /// Begins at the current language.
    void ActivateController() override;
    /// Not beyond either end.
    void MoveSelectedLanguage(int amount);

    /// It stays enabled.
    void EngineCreated() override;

    template <class Type>
    static void Describe(Type& type) {
        MenuController::Describe(type);
        type.Field("_scrollRect", &LanguageSelectionController::_scrollRect)
            .Field("_confirmButton", &LanguageSelectionController::_confirmButton)
            .Operation("MoveSelectedLanguage", &LanguageSelectionController::MoveSelectedLanguage);
    }

  private:
    void Step() override;

    Engine::Ref<Engine::ScrollView> _scrollRect;
    Port::ButtonRef _confirmButton;
    std::vector<Option> _languageList;
    // Keeps its last value when no entry matches the current language on activation.
    int _languageIndex = 0;
};
