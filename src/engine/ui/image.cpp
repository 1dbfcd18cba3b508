#include "engine/ui/image.h"

#include "engine/drawing/brush.h"
#include "engine/drawing/renderer.h"
#include "engine/drawing/sprite.h"

namespace Engine {

void Image::Draw(Renderer& renderer, const Affine& place, Rect area, float opacity) {
    Brush brush;
    brush.Sprite = _sprite.get();
    brush.Tint = ShownColor(opacity);
    renderer.Draw(place, area, brush);
}

Vector2 Image::PreferredSize(float) const { return _sprite ? _sprite->Size() : Vector2(); }

}  // namespace Engine
