#include "engine/ui/controls/toggle.h"

#include "engine/ui/graphic.h"

namespace Engine {

void Toggle::IsOn(bool isOn) {
    if (_isOn == isOn) return;
    _isOn = isOn;
    ShowMark();
    OnValueChanged(isOn);
}

void Toggle::Mark(Ref<Graphic> mark) {
    _mark = mark;
    ShowMark();
}

void Toggle::PointerClicked(const PointerEvent&) {
    if (IsInteractable()) IsOn(!_isOn);
}

void Toggle::EngineEnabled() {
    Selectable::EngineEnabled();
    ShowMark();
}

void Toggle::ShowMark() {
    if (_mark) _mark->Enabled(_isOn);
}

}  // namespace Engine
