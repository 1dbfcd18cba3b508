#pragma once

#include "engine/core/callback.h"
#include "engine/ui/controls/selectable.h"

namespace Engine {

/// Something to press.
class Button : public Selectable, public IPointerClick {
  public:
    /// Call it to press the button from code, whether it can be operated or not.
    CallbackList<void()> OnClick;

    void PointerClicked(const PointerEvent& event) override;

    template <class Type>
    static void Describe(Type& type) {
        Selectable::Describe(type);
        type.Field("OnClick", &Button::OnClick);
    }

  protected:
    void Submitted() override { OnClick(); }
};

}  // namespace Engine
