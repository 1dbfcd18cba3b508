#pragma once

#include "engine/core/component.h"
#include "engine/maths/color.h"
#include "engine/ui/events/key_event.h"
#include "engine/ui/events/pointer_event.h"

namespace Engine {

class Graphic;

enum class SelectionState { Normal, Highlighted, Pressed, Selected, Disabled };

/// How the colour of a control changes with its state.
struct StateColors {
    Color Normal = {1, 1, 1, 1};
    Color Highlighted = {0.96f, 0.96f, 0.96f, 1};
    Color Pressed = {0.78f, 0.78f, 0.78f, 1};
    Color Selected = {0.96f, 0.96f, 0.96f, 1};
    Color Disabled = {0.78f, 0.78f, 0.78f, 0.5f};
    /// Makes all of them brighter.
    float Multiplier = 1;

    Color Of(SelectionState state) const;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Normal", &StateColors::Normal)
            .Field("Highlighted", &StateColors::Highlighted)
            .Field("Pressed", &StateColors::Pressed)
            .Field("Selected", &StateColors::Selected)
            .Field("Disabled", &StateColors::Disabled)
            .Field("Multiplier", &StateColors::Multiplier);
    }
};

/// The base of buttons and all other controls: something that can be operated, and shows in which state it is.
class Selectable : public Component,
                   public IPointerEnter,
                   public IPointerExit,
                   public IPointerDown,
                   public IPointerUp,
                   public ISelect,
                   public IDeselect,
                   public IKeyStroke {
  public:
    /// Its own switch.
    bool Interactable() const { return _interactable; }
    void Interactable(bool interactable);
    /// Whether it can be operated now: it is enabled, and neither itself nor a canvas group around it is locked.
    bool IsInteractable() const;
    /// Gives it the keyboard.
    void Select();

    SelectionState State() const { return _state; }
    const StateColors& Colors() const { return _colors; }
    void Colors(const StateColors& colors);
    /// What is tinted; none is the picture on the same object.
    Ref<Graphic> TargetGraphic() const;
    void TargetGraphic(Ref<Graphic> graphic);

    /// Looks whether its state has changed.
    void UpdateState();

    void PointerEntered(const PointerEvent& event) override;
    void PointerExited(const PointerEvent& event) override;
    void PointerWentDown(const PointerEvent& event) override;
    void PointerWentUp(const PointerEvent& event) override;
    void WasSelected() override;
    void WasDeselected() override;
    void KeyStruck(KeyEvent& event) override;
    void EngineEnabled() override;
    void EngineDisabled() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Interactable", &Selectable::_interactable)
            .Field("Colors", &Selectable::_colors)
            .Field("TargetGraphic", &Selectable::_targetGraphic)
            .template Operation<void(bool)>("Interactable", &Selectable::Interactable)
            .Operation("Select", &Selectable::Select);
    }

  protected:
    /// After each change of state, and when it is switched on.
    virtual void StateChanged(SelectionState /*state*/) {}
    /// Return or the space bar while it has the keyboard.
    virtual void Submitted() {}

  private:
    void JoinModules() final;
    void LeaveModules() final;
    SelectionState FindState() const;
    void Show();

    StateColors _colors;
    Ref<Graphic> _targetGraphic;
    bool _interactable = true;
    bool _isOver = false, _isPressed = false, _isSelected = false;
    SelectionState _state = SelectionState::Normal;
};

}  // namespace Engine
