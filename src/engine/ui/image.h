#pragma once

#include <memory>

#include "engine/drawing/brush.h"
#include "engine/ui/graphic.h"

namespace Engine {

/// A picture on a canvas, or a plain area of colour when it has no sprite.
class Image : public Graphic {
  public:
    const std::shared_ptr<const Engine::Sprite>& Sprite() const { return _sprite; }
    void Sprite(std::shared_ptr<const Engine::Sprite> sprite);
    const std::shared_ptr<Engine::Material>& Material() const { return _material; }
    void Material(std::shared_ptr<Engine::Material> material) { Change(_material, std::move(material)); }

    Engine::DrawType DrawType() const { return _drawType; }
    void DrawType(Engine::DrawType type) { Change(_drawType, type); }
    /// Sliced: without it only the frame is drawn.
    bool FillCenter() const { return _fillCenter; }
    void FillCenter(bool fill) { Change(_fillCenter, fill); }
    /// The sprite keeps its proportions, in the middle of the element.
    bool PreserveAspect() const { return _preserveAspect; }
    void PreserveAspect(bool preserve) { Change(_preserveAspect, preserve); }

    /// Filled only, like all that follows; kept between 0 and 1.
    float FillAmount() const { return _fill.Amount; }
    void FillAmount(float amount);
    Engine::FillMethod FillMethod() const { return _fill.Method; }
    void FillMethod(Engine::FillMethod method) { Change(_fill.Method, method); }
    /// The side or corner where it begins; see `Fill`.
    int FillOrigin() const { return _fill.Origin; }
    void FillOrigin(int origin) { Change(_fill.Origin, origin); }
    bool FillClockwise() const { return _fill.Clockwise; }
    void FillClockwise(bool clockwise) { Change(_fill.Clockwise, clockwise); }

    /// Makes the element as large as its sprite.
    void SetNativeSize();
    /// The element takes the size, place and pivot that each sprite has on its sheet; the middle of the parent stands
    /// for the middle of the sheet.
    bool InPlace() const { return _inPlace; }
    void InPlace(bool inPlace);

    void EngineCreated() override { TakePlace(); }

    void Draw(Renderer& renderer, const Affine& place, Rect area) override;
    /// Until the matching `Pop`, all shows only as far as the picture covers it.
    void PushAsMask(Renderer& renderer, const Affine& place, Rect area) const;
    /// The sprite's own.
    Vector2 PreferredSize(float width) const override;

    template <class Type>
    static void Describe(Type& type) {
        Graphic::Describe(type);
        type.Field("Sprite", &Image::_sprite)
            .Field("Material", &Image::_material)
            .Field("DrawType", &Image::_drawType)
            .Field("FillCenter", &Image::_fillCenter)
            .Field("PreserveAspect", &Image::_preserveAspect)
            .Field("InPlace", &Image::_inPlace)
            .Fields(&Image::_fill)
            .Operation("SetNativeSize", &Image::SetNativeSize)
            .template Operation<void(float)>("FillAmount", &Image::FillAmount);
    }

  private:
    void TakePlace();
    Engine::Brush Brush() const;
    /// The part of the element that the picture takes.
    Rect Drawn(Rect area) const;

    std::shared_ptr<const Engine::Sprite> _sprite;
    std::shared_ptr<Engine::Material> _material;
    Engine::DrawType _drawType = Engine::DrawType::Simple;
    bool _fillCenter = true, _preserveAspect = false, _inPlace = false;
    Fill _fill;
};

}  // namespace Engine
