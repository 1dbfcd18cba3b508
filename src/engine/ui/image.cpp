#include "engine/ui/image.h"

#include <algorithm>

#include "engine/core/scene_object.h"
#include "engine/drawing/renderer.h"
#include "engine/drawing/sprite.h"
#include "engine/ui/shadow.h"

namespace Engine {

void Image::Sprite(std::shared_ptr<const Engine::Sprite> sprite) {
    if (sprite == _sprite) return;
    Change(_sprite, std::move(sprite));
    TakePlace();
}

void Image::InPlace(bool inPlace) {
    _inPlace = inPlace;
    TakePlace();
}

void Image::TakePlace() {
    if (!_inPlace || !_sprite) return;
    const Ref<Engine::RectTransform> rect = RectTransform();
    const Rect place = _sprite->Place();
    rect->AnchorMin({0.5f, 0.5f});
    rect->AnchorMax({0.5f, 0.5f});
    rect->Pivot(_sprite->Pivot());
    rect->SizeDelta(place.Size());
    rect->AnchoredPosition(place.Min() + place.Size() * _sprite->Pivot() - _sprite->Sheet().Center());
}

void Image::FillAmount(float amount) { Change(_fill.Amount, amount > 0 ? std::min(amount, 1.0f) : 0); }

void Image::SetNativeSize() {
    if (!_sprite) return;
    const Ref<Engine::RectTransform> rect = RectTransform();
    rect->AnchorMax(rect->AnchorMin());
    rect->SizeDelta(_sprite->Size());
}

void Image::Draw(Renderer& renderer, const Affine& place, Rect area) {
    Engine::Brush brush = Brush();
    const Rect drawn = Drawn(area);
    for (const TextEffect& effect : Shadow::EffectsOn(*GameObject())) {
        Engine::Brush shape = brush;
        shape.Tint = effect.Color.WithAlpha(effect.Color.A * brush.Tint.A);
        shape.OnlyShape = true;
        effect.ForEachCopy([&](Vector2 by) { renderer.Draw(place * Affine::Move(by), drawn, shape); });
    }
    renderer.Draw(place, drawn, brush);
}

void Image::PushAsMask(Renderer& renderer, const Affine& place, Rect area) const {
    renderer.PushMask(place, Drawn(area), Brush());
}

Vector2 Image::PreferredSize(float width) const { return _sprite ? _sprite->Size() : Graphic::PreferredSize(width); }

Brush Image::Brush() const {
    Engine::Brush brush;
    brush.Sprite = _sprite.get();
    brush.Tint = ShownColor();
    brush.Material = _material.get();
    brush.Type = _drawType;
    brush.Center = _fillCenter;
    brush.Fill = _fill;
    return brush;
}

Rect Image::Drawn(Rect area) const {
    if (!_preserveAspect || !_sprite || _drawType == Engine::DrawType::Sliced) return area;
    const Vector2 sprite = _sprite->Size();
    const Vector2 size = sprite * std::min(area.Width / sprite.X, area.Height / sprite.Y);
    const Vector2 corner = area.Center() - size / 2;
    return {corner.X, corner.Y, size.X, size.Y};
}

}  // namespace Engine
