#include "engine/drawing/sprite.h"

#include <algorithm>

#include "engine/drawing/svg/svg_picture.h"
#include "engine/drawing/texture.h"

namespace Engine {

Sprite::Sprite(std::shared_ptr<const Engine::Texture> texture)
    : _texture(std::move(texture)), _part{0, 0, float(_texture->Width()), float(_texture->Height())} {}

Sprite::Sprite(std::shared_ptr<const Engine::Texture> texture, Rect part, Vector2 pivot, SpriteBorder border,
               float pixelsPerUnit)
    : _texture(std::move(texture)), _pivot(pivot), _border(border), _pixelsPerUnit(pixelsPerUnit) {
    float width = float(_texture->Width()), height = float(_texture->Height());
    float left = std::clamp(part.X, 0.0f, width - 1), bottom = std::clamp(part.Y, 0.0f, height - 1);
    _part = {left, bottom, std::clamp(part.Right(), left + 1, width) - left,
             std::clamp(part.Top(), bottom + 1, height) - bottom};
}

Sprite::Sprite(std::shared_ptr<SvgPicture> drawing) : _drawing(std::move(drawing)) {}

Rect Sprite::Part() const { return _drawing ? _drawing->Place() : _part; }
Vector2 Sprite::Pivot() const { return _drawing ? _drawing->Pivot() : _pivot; }
SpriteBorder Sprite::Border() const { return _drawing ? _drawing->Border() : _border; }

Rect Sprite::Sheet() const {
    return _drawing ? _drawing->Sheet() : Rect{0, 0, float(_texture->Width()), float(_texture->Height())};
}

}  // namespace Engine
