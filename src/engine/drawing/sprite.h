#pragma once

#include <memory>

#include "engine/maths/vector.h"

namespace Engine {

class SvgPicture;
class Texture;

/// Pixels from a sprite's edges that keep their size when it is stretched.
struct SpriteBorder {
    float Left = 0, Bottom = 0, Right = 0, Top = 0;
    friend constexpr bool operator==(SpriteBorder, SpriteBorder) = default;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Left", &SpriteBorder::Left)
            .Field("Bottom", &SpriteBorder::Bottom)
            .Field("Right", &SpriteBorder::Right)
            .Field("Top", &SpriteBorder::Top);
    }
};

/// A part of a texture or of a drawing that is drawn as one picture. A unit of a drawing counts as a pixel.
class Sprite {
  public:
    /// The whole texture.
    explicit Sprite(std::shared_ptr<const Engine::Texture> texture);
    /// `part` in pixels from the texture's lower left, kept inside it; `pivot` from 0 to 1 across the part.
    Sprite(std::shared_ptr<const Engine::Texture> texture, Rect part, Vector2 pivot = {0.5f, 0.5f},
           SpriteBorder border = {}, float pixelsPerUnit = 100);
    explicit Sprite(std::shared_ptr<SvgPicture> drawing);

    /// One of these two is none.
    const std::shared_ptr<SvgPicture>& Drawing() const { return _drawing; }
    const std::shared_ptr<const Engine::Texture>& Texture() const { return _texture; }
    Rect Part() const;
    /// Where it lies on the sheet that it is cut from, and that whole sheet. For a drawing these are its own
    /// coordinates, with y negated so that it points up.
    Rect Place() const { return Part(); }
    Rect Sheet() const;
    /// In pixels.
    Vector2 Size() const { return Part().Size(); }
    Vector2 Pivot() const;
    SpriteBorder Border() const;
    float PixelsPerUnit() const { return _pixelsPerUnit; }

  private:
    std::shared_ptr<const Engine::Texture> _texture;
    std::shared_ptr<SvgPicture> _drawing;
    Rect _part;
    Vector2 _pivot = {0.5f, 0.5f};
    SpriteBorder _border;
    float _pixelsPerUnit = 100;
};

}  // namespace Engine
