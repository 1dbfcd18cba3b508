/*
 * Finds a button and its panel when the object awakes, and reports a missing button or an OnClick
 * with nothing wired to it.
 */
#include "presentation/panels/abstract_button.h"

#include "framework/core/log.h"

namespace Vantor {

void AbstractButton::SetInteractable(bool isInteractable) {
    if (_button) _button->Interactable(isInteractable);
}

void AbstractButton::OnAwake() {
    AbstractUIElement::OnAwake();
    // Has to come before the checks, so that a button left out in the scene is reported only if
    // the search fails too.
    OnReset();
    if (!_button)
        Log::Error("Navigation", "Navigation button does not have a button assigned in the inspector", GameObject());
    if (!_button || _button->OnClick.WiredCount() == 0)
        Log::Error("Navigation", "Button does not have an onclick action assigned", GameObject());
}

void AbstractButton::OnReset() {
    if (!_button) _button = GameObject()->GetComponent<Engine::Button>();
    if (!_panel) _panel = GameObject()->GetComponentInParent<AbstractPanel>();
}

}  // namespace Vantor
