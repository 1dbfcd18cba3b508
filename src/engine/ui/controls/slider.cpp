/*
 * Turns presses, drags and arrow keys into a share of the way from 0 to 1, and that into a value
 * between the bounds. They go through NormalizedValue and Value to SetValueQuietly, which clamps
 * the value and moves fill and handle by their anchors. Value then tells the listeners if the
 * result is a change.
 */
#include "engine/ui/controls/slider.h"

#include <algorithm>

#include "engine/core/scene_object.h"
#include "engine/ui/events/screen_point.h"

namespace Engine {
namespace {

/// Of the whole way, for one press of an arrow key.
constexpr float KeyStep = 0.1f;

}  // namespace

void Slider::Value(float value) {
    const float before = _value;
    SetValueQuietly(value);
    if (_value != before) OnValueChanged(_value);
}

void Slider::SetValueQuietly(float value) {
    // The comparisons below would turn a NaN into the lower bound.
    if (std::isnan(value)) return;
    _value = std::max(_minValue, std::min(value, _maxValue));
    ShowValue();
}

void Slider::MinValue(float value) {
    _minValue = value;
    // The value is set again to bring it inside the new bound: 0.2 becomes 0.5 when the lower
    // bound does, and the listeners hear of it.
    Value(_value);
}

void Slider::MaxValue(float value) {
    _maxValue = value;
    Value(_value);
}

float Slider::NormalizedValue() const {
    const float range = _maxValue - _minValue;
    return range > 0 ? std::clamp((_value - _minValue) / range, 0.0f, 1.0f) : 0;
}

void Slider::NormalizedValue(float share) { Value(_minValue + (_maxValue - _minValue) * share); }

void Slider::FillRect(Ref<Engine::RectTransform> rect) {
    _fillRect = rect;
    ShowValue();
}

void Slider::HandleRect(Ref<Engine::RectTransform> rect) {
    _handleRect = rect;
    ShowValue();
}

void Slider::PointerWentDown(const PointerEvent& event) {
    Selectable::PointerWentDown(event);
    if (!IsInteractable()) return;
    // Taken by its handle it does not jump.
    const bool isOnHandle =
        _handleRect && RectContainsScreenPoint(*_handleRect, event.Position, CameraOf(*GameObject()));
    // Taken at 0.52 with the handle at 0.5 the grip is -0.02, so dragging to 0.72 gives 0.7.
    _grip = isOnHandle ? NormalizedValue() - ShareAt(event) : 0;
    NormalizedValue(ShareAt(event) + _grip);
}

void Slider::Dragged(const PointerEvent& event) {
    if (IsInteractable()) NormalizedValue(ShareAt(event) + _grip);
}

void Slider::KeyStruck(KeyEvent& event) {
    const Key key = event.Stroke.Key;
    if (key != Key::Left && key != Key::Right) return Selectable::KeyStruck(event);
    event.IsUsed = true;
    if (IsInteractable()) NormalizedValue(NormalizedValue() + (key == Key::Right ? KeyStep : -KeyStep));
}

void Slider::EngineEnabled() {
    Selectable::EngineEnabled();
    ShowValue();
}

float Slider::ShareAt(const PointerEvent& event) const {
    // The share is measured along the parent of the handle, else of the fill, else along the
    // slider itself. Where no place can be found the present value stays.
    const Ref<Engine::RectTransform> part = _handleRect ? _handleRect : _fillRect;
    const Ref<Engine::Transform> way = part ? part->Parent() : Transform();
    const Ref<Engine::RectTransform> rect = way ? way->GameObject()->RectTransform() : nullptr;
    Vector2 point;
    if (!rect || !ScreenToLocalPoint(*rect, event.Position, CameraOf(*GameObject()), point)) return NormalizedValue();
    const Rect area = rect->Rect();
    return area.Width > 0 ? (point.X - area.X) / area.Width : NormalizedValue();
}

void Slider::ShowValue() {
    const float share = NormalizedValue();
    if (_fillRect) _fillRect->AnchorMax({share, _fillRect->AnchorMax().Y});
    if (!_handleRect) return;
    _handleRect->AnchorMin({share, _handleRect->AnchorMin().Y});
    _handleRect->AnchorMax({share, _handleRect->AnchorMax().Y});
}

}  // namespace Engine
