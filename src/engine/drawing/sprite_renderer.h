/*
 * Keeps the look of one sprite in the world and offers it to the current `Drawing` for as long as
 * the component is joined. The setters share one helper, which announces a changed picture only
 * when a value really differs. Drawing and hit-testing work from the same private mapping and
 * area, so what is seen is what can be hit.
 */
#pragma once

#include <memory>

#include "engine/core/component.h"
#include "engine/drawing/affine.h"
#include "engine/drawing/drawing.h"
#include "engine/maths/color.h"

namespace Engine {

class Material;
class Sprite;

/// Shows a sprite in the world, with its pivot at the object's origin.
class SpriteRenderer : public Component, public Drawable {
  public:
    const std::shared_ptr<const Engine::Sprite>& Sprite() const { return _sprite; }
    void Sprite(std::shared_ptr<const Engine::Sprite> sprite) { Change(_sprite, std::move(sprite)); }
    Engine::Color Color() const { return _color; }
    void Color(Engine::Color color) { Change(_color, color); }
    bool FlipX() const { return _flipX; }
    void FlipX(bool flip) { Change(_flipX, flip); }
    bool FlipY() const { return _flipY; }
    void FlipY(bool flip) { Change(_flipY, flip); }
    int SortingOrder() const override { return _sortingOrder; }
    void SortingOrder(int order) { Change(_sortingOrder, order); }
    const std::shared_ptr<Engine::Material>& Material() const { return _material; }
    void Material(std::shared_ptr<Engine::Material> material) { Change(_material, std::move(material)); }

    const Engine::Transform* WorldTransform() const override;
    void Draw(Renderer& renderer, const CameraView* view) override;
    SceneObject* At(Vector2 pixels, const CameraView* view) override;

    template <class Type>
    static void Describe(Type& type) {
        // These are pointers to the members themselves, so a write through them does not pass
        // `Change`.
        type.Field("Sprite", &SpriteRenderer::_sprite)
            .Field("Color", &SpriteRenderer::_color)
            .Field("FlipX", &SpriteRenderer::_flipX)
            .Field("FlipY", &SpriteRenderer::_flipY)
            .Field("SortingOrder", &SpriteRenderer::_sortingOrder)
            .Field("Material", &SpriteRenderer::_material);
    }

  private:
    void JoinModules() final { Drawing::Current().Add(*this); }
    void LeaveModules() final { Drawing::Current().Remove(*this); }

    /// From the units of the object.
    Affine ToPixels(const CameraView& view) const;
    Rect Area() const;

    // The identity type keeps `next` out of deduction: T comes from the field alone, and the
    // argument converts to it. Shared pointers compare by address, so setting the same sprite
    // again announces nothing.
    template <class T>
    static void Change(T& value, std::type_identity_t<T> next) {
        if (value == next) return;
        value = std::move(next);
        PictureChanged();
    }

    std::shared_ptr<const Engine::Sprite> _sprite;
    std::shared_ptr<Engine::Material> _material;
    Engine::Color _color = Color::White();
    int _sortingOrder = 0;
    bool _flipX = false, _flipY = false;
};

}  // namespace Engine
