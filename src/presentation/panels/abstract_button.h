#pragma once

#include "engine/ui/controls/button.h"
#include "presentation/panels/abstract_panel.h"

namespace Vantor {

/// What a button of a panel does. The scene wires the button's `OnClick` to `Run`. Without names in the scene, they are
/// the button on its object and the nearest panel above.
class AbstractButton : public AbstractUIElement {
  public:
    virtual void Run() {}
    void SetInteractable(bool isInteractable);

    template <class Type>
    static void Describe(Type& type) {
        AbstractUIElement::Describe(type);
        type.Field("_button", &AbstractButton::_button)
            .Field("_panel", &AbstractButton::_panel)
            .Operation("Run", &AbstractButton::Run)
            .Operation("SetInteractable", &AbstractButton::SetInteractable);
    }

  protected:
    void OnAwake() override;
    void OnReset() override;

    Engine::Ref<Engine::Button> _button;
    Engine::Ref<AbstractPanel> _panel;
};

}  // namespace Vantor
