#include "engine/drawing/sprite_renderer.h"

#include "engine/core/transform.h"
#include "engine/drawing/brush.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/renderer.h"
#include "engine/drawing/sprite.h"

namespace Engine {

const Transform* SpriteRenderer::WorldTransform() const { return Component::Transform().Get(); }

void SpriteRenderer::Draw(Renderer& renderer, const CameraView* view) {
    if (!_sprite) return;
    const Vector2 size = _sprite->Size() / _sprite->PixelsPerUnit();
    Affine place = view->ToPixels(WorldTransform()->WorldPlace());
    if (_flipX) place.Right = -place.Right;
    if (_flipY) place.Up = -place.Up;
    Brush brush;
    brush.Sprite = _sprite.get();
    brush.Tint = _color;
    brush.Material = _material.get();
    renderer.Draw(place, {-_sprite->Pivot().X * size.X, -_sprite->Pivot().Y * size.Y, size.X, size.Y}, brush);
}

}  // namespace Engine
