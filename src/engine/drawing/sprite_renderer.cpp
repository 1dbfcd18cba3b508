/*
 * Places a sprite on the screen by mapping a rectangle in the object's units to pixels, and tests
 * a point by undoing the same mapping.
 */
#include "engine/drawing/sprite_renderer.h"

#include "engine/core/scene_object.h"
#include "engine/drawing/brush.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/renderer.h"
#include "engine/drawing/sprite.h"

namespace Engine {

const Transform* SpriteRenderer::WorldTransform() const { return Component::Transform().Get(); }

void SpriteRenderer::Draw(Renderer& renderer, const CameraView* view) {
    if (!_sprite) return;
    Brush brush;
    brush.Sprite = _sprite.get();
    brush.Tint = _color;
    brush.Material = _material.get();
    renderer.Draw(ToPixels(*view), Area(), brush);
}

SceneObject* SpriteRenderer::At(Vector2 pixels, const CameraView* view) {
    Vector2 point;
    const bool isMet = _sprite && ToPixels(*view).Back(pixels, point) && Area().Contains(point);
    return isMet ? GameObject().Get() : nullptr;
}

Affine SpriteRenderer::ToPixels(const CameraView& view) const {
    Affine place = view.ToPixels(WorldTransform()->WorldPlace());
    // Negating an axis mirrors about the object's origin, where the pivot lies.
    if (_flipX) place.Right = -place.Right;
    if (_flipY) place.Up = -place.Up;
    return place;
}

// 200 by 100 pixels at 100 per unit, pivot in the middle, give {-1, -0.5, 2, 1}. `_sprite` is not
// checked here, so callers do that first.
Rect SpriteRenderer::Area() const {
    const Vector2 size = _sprite->Size() / _sprite->PixelsPerUnit();
    return {-_sprite->Pivot().X * size.X, -_sprite->Pivot().Y * size.Y, size.X, size.Y};
}

}  // namespace Engine
