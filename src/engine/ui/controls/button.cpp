/*
 * Passes a pointer click on to `OnClick` only while the button is interactable.
 */
#include "engine/ui/controls/button.h"

namespace Engine {

void Button::PointerClicked(const PointerEvent&) {
    if (IsInteractable()) OnClick();
}

}  // namespace Engine
