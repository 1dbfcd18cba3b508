#pragma once

#include <memory>

#include "engine/core/vector.h"

namespace Engine {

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

/// A part of a texture that is drawn as one picture.
class Sprite {
  public:
    /// The whole texture.
    explicit Sprite(std::shared_ptr<const Engine::Texture> texture);
    /// `part` in pixels from the texture's lower left, kept inside it; `pivot` from 0 to 1 across the part.
    Sprite(std::shared_ptr<const Engine::Texture> texture, Rect part, Vector2 pivot = {0.5f, 0.5f},
           SpriteBorder border = {}, float pixelsPerUnit = 100);

    const std::shared_ptr<const Engine::Texture>& Texture() const { return _texture; }
    Rect Part() const { return _part; }
    /// In pixels.
    Vector2 Size() const { return _part.Size(); }
    Vector2 Pivot() const { return _pivot; }
    SpriteBorder Border() const { return _border; }
    float PixelsPerUnit() const { return _pixelsPerUnit; }

  private:
    std::shared_ptr<const Engine::Texture> _texture;
    Rect _part;
    Vector2 _pivot = {0.5f, 0.5f};
    SpriteBorder _border;
    float _pixelsPerUnit = 100;
};

}  // namespace Engine
