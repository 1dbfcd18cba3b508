/*
 * Gathers pointer, selection and lock flags into one state and tints a graphic by it. The event
 * handlers for pointer and selection set their flag and call UpdateState, which has FindState work
 * out the state and, only on a change, shows it and calls StateChanged. Enabling does the same
 * without comparing, and disabling clears the flags and the tint.
 */
#include "engine/ui/controls/selectable.h"

#include "engine/core/scene_object.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphic.h"
#include "engine/ui/interface.h"

namespace Engine {

Color StateColors::Of(SelectionState state) const {
    // The order must be that of SelectionState, whose number is the index. Alpha is not
    // multiplied: Pressed at 0.78 with a Multiplier of 1.25 gives 0.975 at the same alpha.
    const Color* colors[] = {&Normal, &Highlighted, &Pressed, &Selected, &Disabled};
    const Color color = *colors[int(state)];
    return {color.R * Multiplier, color.G * Multiplier, color.B * Multiplier, color.A};
}

void Selectable::Interactable(bool interactable) {
    _interactable = interactable;
    UpdateState();
}

bool Selectable::IsInteractable() const {
    return _interactable && ActiveAndEnabled() && CanvasGroup::Around(*GameObject()).Interactable;
}

void Selectable::Select() {
    if (IsInteractable()) Interface::Current().Selection.Select(GameObject());
}

void Selectable::Colors(const StateColors& colors) {
    _colors = colors;
    Show();
}

Ref<Graphic> Selectable::TargetGraphic() const {
    return _targetGraphic || !GameObject() ? _targetGraphic : GameObject()->GetComponent<Graphic>();
}

void Selectable::TargetGraphic(Ref<Graphic> graphic) {
    // The one before goes back to white, or it would keep the tint of the last state.
    if (const Ref<Graphic> before = TargetGraphic()) before->Tint(Color::White());
    _targetGraphic = graphic;
    Show();
}

void Selectable::UpdateState() {
    if (!ActiveAndEnabled()) return;
    const SelectionState state = FindState();
    if (state == _state) return;
    _state = state;
    Show();
    StateChanged(state);
}

void Selectable::PointerEntered(const PointerEvent&) {
    _isOver = true;
    UpdateState();
}

void Selectable::PointerExited(const PointerEvent&) {
    _isOver = false;
    UpdateState();
}

void Selectable::PointerWentDown(const PointerEvent&) {
    _isPressed = true;
    UpdateState();
}

void Selectable::PointerWentUp(const PointerEvent&) {
    _isPressed = false;
    UpdateState();
}

void Selectable::WasSelected() {
    _isSelected = true;
    UpdateState();
}

void Selectable::WasDeselected() {
    _isSelected = false;
    UpdateState();
}

void Selectable::KeyStruck(KeyEvent& event) {
    const Key key = event.Stroke.Key;
    if (event.IsUsed || (key != Key::Return && key != Key::KeypadEnter && key != Key::Space)) return;
    // The key counts as used even when the control is locked or the stroke repeated, but holding
    // it down submits only once.
    event.IsUsed = true;
    if (IsInteractable() && !event.IsRepeated) Submitted();
}

void Selectable::JoinModules() { Interface::Current().Selection.Add(*this); }
void Selectable::LeaveModules() { Interface::Current().Selection.Remove(*this); }

void Selectable::EngineEnabled() {
    _state = FindState();
    Show();
    StateChanged(_state);
}

void Selectable::EngineDisabled() {
    // Otherwise a pointer that leaves while it is off could have it come back highlighted.
    _isOver = _isPressed = _isSelected = false;
    if (const Ref<Graphic> graphic = TargetGraphic()) graphic->Tint(Color::White());
}

SelectionState Selectable::FindState() const {
    if (!IsInteractable()) return SelectionState::Disabled;
    // The first match wins: pressed but with the pointer moved off, a selected control shows
    // Selected and one not selected shows Normal.
    if (_isPressed && _isOver) return SelectionState::Pressed;
    if (_isSelected) return SelectionState::Selected;
    return _isOver ? SelectionState::Highlighted : SelectionState::Normal;
}

void Selectable::Show() {
    if (!ActiveAndEnabled()) return;
    if (const Ref<Graphic> graphic = TargetGraphic()) graphic->Tint(_colors.Of(_state));
}

}  // namespace Engine
