#pragma once

#include <string>

#include "framework/core/managed_behaviour.h"

namespace Engine {
class Label;
}

namespace Tovrik::Wrenfold {

/// Shows a whole number of the global properties in a label.
class DisplayProperty : public Vantor::ManagedBehaviour {
  public:
    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_buttonStatePropertyName", &DisplayProperty::_buttonStatePropertyName)
            .Field("_displayFormat", &DisplayProperty::_displayFormat)
            .Field("textField", &DisplayProperty::_textField);
    }

  protected:
    void OnGameLoaded() override;

  private:
    void Show();

    std::string _buttonStatePropertyName;
    /// "D3" or "000" for at least three digits, "#,##0" for "12,345"; "0 coins" keeps the text around its zeros.
    std::string _displayFormat;
    Engine::Ref<Engine::Label> _textField;
    int _value = 0;
};

}  // namespace Tovrik::Wrenfold
