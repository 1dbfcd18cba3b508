#pragma once

#include "engine/core/callback.h"
#include "engine/ui/controls/selectable.h"

namespace Engine {

/// Something to press.
class Button : public Selectable, public IPointerClick {
  public:
    /// Call it to press the button from code, whether it can be operated or not.
    CallbackList<void()> OnClick;
    /// It closes its screen or leads back: Escape presses it wherever the player could.
    bool IsWayBack = false;

    void PointerClicked(const PointerEvent& event) override;

    template <class Type>
    static void Describe(Type& type) {
        Selectable::Describe(type);
        type.Field("OnClick", &Button::OnClick).Field("IsWayBack", &Button::IsWayBack);
    }

  protected:
    void Submitted() override { OnClick(); }
};

}  // namespace Engine
