#pragma once

#include "engine/ui/image.h"
#include "framework/core/managed_behaviour.h"

namespace Tovrik::Wrenfold {

/// Chooses the language with two arrows, and shows its flag. An arrow only picks the neighbour: wire `ChangeLanguage`
/// behind it.
class LanguageWheel : public Vantor::ManagedBehaviour {
  public:
    void NextLanguage();
    void PreviousLanguage();
    void ChangeLanguage();
    /// Follows the language that is chosen now.
    void UpdateValues();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_flagImage", &LanguageWheel::_flagImage)
            .Operation("NextLanguage", &LanguageWheel::NextLanguage)
            .Operation("PreviousLanguage", &LanguageWheel::PreviousLanguage)
            .Operation("ChangeLanguage", &LanguageWheel::ChangeLanguage)
            .Operation("UpdateValues", &LanguageWheel::UpdateValues);
    }

  protected:
    void OnStart() override;

  private:
    void ShowFlag(const std::string& language);

    Engine::Ref<Engine::Image> _flagImage;
    /// -1 for a language that is not among the rules.
    int _currentLanguageIndex = -1;
    int _newLanguageIndex = 0;
};

}  // namespace Tovrik::Wrenfold
