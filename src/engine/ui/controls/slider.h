#pragma once

#include "engine/core/callback.h"
#include "engine/ui/controls/selectable.h"

namespace Engine {

/// A value between two bounds, from the left to the right. Also shows progress: then nothing but the fill is set, and
/// it is not interactable.
class Slider : public Selectable, public IDrag {
  public:
    float Value() const { return _value; }
    /// Kept between the bounds. Tells the listeners when that is a change.
    void Value(float value);
    void SetValueQuietly(float value);
    CallbackList<void(float)> OnValueChanged;

    float MinValue() const { return _minValue; }
    void MinValue(float value);
    float MaxValue() const { return _maxValue; }
    void MaxValue(float value);
    /// 0 at the lower bound, 1 at the upper.
    float NormalizedValue() const;
    void NormalizedValue(float share);

    /// Covers the share of its parent's width that the value is.
    Ref<Engine::RectTransform> FillRect() const { return _fillRect; }
    void FillRect(Ref<Engine::RectTransform> rect);
    /// Stands at that place of its parent's width.
    Ref<Engine::RectTransform> HandleRect() const { return _handleRect; }
    void HandleRect(Ref<Engine::RectTransform> rect);

    void PointerWentDown(const PointerEvent& event) override;
    void Dragged(const PointerEvent& event) override;
    bool FollowsAtOnce() const override { return true; }
    void KeyStruck(KeyEvent& event) override;
    void EngineEnabled() override;

    template <class Type>
    static void Describe(Type& type) {
        Selectable::Describe(type);
        type.Field("MinValue", &Slider::_minValue)
            .Field("MaxValue", &Slider::_maxValue)
            .Field("Value", &Slider::_value)
            .Field("FillRect", &Slider::_fillRect)
            .Field("HandleRect", &Slider::_handleRect)
            .Field("OnValueChanged", &Slider::OnValueChanged)
            .template Operation<void(float)>("Value", &Slider::Value);
    }

  private:
    /// Where along its way the pointer is.
    float ShareAt(const PointerEvent& event) const;
    void ShowValue();

    Ref<Engine::RectTransform> _fillRect, _handleRect;
    float _value = 0, _minValue = 0, _maxValue = 1;
    /// From the pointer to the handle that it took hold of.
    float _grip = 0;
};

}  // namespace Engine
