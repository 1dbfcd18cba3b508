#pragma once

#include "engine/core/callback.h"
#include "engine/ui/controls/selectable.h"

namespace Engine {

/// A switch that shows a mark while it is on.
class Toggle : public Selectable, public IPointerClick {
  public:
    bool IsOn() const { return _isOn; }
    /// Tells the listeners when that is a change.
    void IsOn(bool isOn);
    CallbackList<void(bool)> OnValueChanged;

    Ref<Graphic> Mark() const { return _mark; }
    void Mark(Ref<Graphic> mark);

    void PointerClicked(const PointerEvent& event) override;
    void EngineEnabled() override;

    template <class Type>
    static void Describe(Type& type) {
        Selectable::Describe(type);
        type.Field("IsOn", &Toggle::_isOn)
            .Field("Mark", &Toggle::_mark)
            .Field("OnValueChanged", &Toggle::OnValueChanged)
            .template Operation<void(bool)>("IsOn", &Toggle::IsOn);
    }

  protected:
    void Submitted() override { IsOn(!_isOn); }

  private:
    void ShowMark();

    Ref<Graphic> _mark;
    bool _isOn = false;
};

}  // namespace Engine
