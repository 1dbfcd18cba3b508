#pragma once

#include "engine/core/component.h"
#include "engine/drawing/affine.h"
#include "engine/maths/color.h"
#include "engine/ui/layout/layout_roles.h"

namespace Engine {

class Renderer;

/// What is seen of an element on a canvas: derive a picture or a text from it.
class Graphic : public Component, public virtual IMeasured {
  public:
    Engine::Color Color() const { return _color; }
    void Color(Engine::Color color) { Change(_color, color); }
    /// Shown times this, which a button or the like sets to tell its state.
    Engine::Color Tint() const { return _tint; }
    void Tint(Engine::Color tint) { Change(_tint, tint); }
    /// Without it the pointer meets what is behind.
    bool TakesPointer() const { return _takesPointer; }
    void TakesPointer(bool takes) { Change(_takesPointer, takes); }

    /// The opacity of all canvas groups around it, multiplied.
    float InheritedOpacity() const;

    /// `area` is the element's rectangle, `place` turns its units into pixels. The groups around it fade the result.
    virtual void Draw(Renderer& renderer, const Affine& place, Rect area) = 0;
    /// Whether a point of the element counts as touched.
    virtual bool Covers(Vector2 point, Rect area) const { return area.Contains(point); }
    /// Its present size, unless the kind of element knows better.
    Vector2 PreferredSize(float width) const override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Color", &Graphic::_color).Field("TakesPointer", &Graphic::_takesPointer);
    }

  protected:
    /// For whatever changes its looks.
    template <class T>
    static void Change(T& value, std::type_identity_t<T> next) {
        if (value == next) return;
        value = std::move(next);
        PictureChanged();
    }
    /// As which its colour is to be drawn.
    Engine::Color ShownColor() const { return _color * _tint; }

  private:
    Engine::Color _color = Engine::Color::White(), _tint = Engine::Color::White();
    bool _takesPointer = true;
};

}  // namespace Engine
