#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/ordered_map.h"
#include "engine/drawing/texture.h"
#include "engine/maths/color.h"
#include "engine/maths/vector.h"

namespace Engine {

/// Named properties that change how a sprite is drawn. These have an effect:
///   "_FlashColor" (colour), "_FlashAmount" (number)   mixes the colour in, by that share
///   "_MaskTex" (texture)                              the sprite shows only where this one is empty
///   "_MainTex" (texture, offset)                      replaces the sprite's own; the offset moves it, in its widths
class Material {
  public:
    explicit Material(std::string shader = "Sprites/Default") : _shader(std::move(shader)) {}

    const std::string& Shader() const { return _shader; }

    float GetFloat(std::string_view property) const;
    void SetFloat(std::string_view property, float value);
    Color GetColor(std::string_view property) const;
    void SetColor(std::string_view property, Color value);
    std::shared_ptr<const Texture> GetTexture(std::string_view property) const;
    void SetTexture(std::string_view property, std::shared_ptr<const Texture> value);
    Vector2 GetTextureOffset(std::string_view property) const;
    void SetTextureOffset(std::string_view property, Vector2 value);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Shader", &Material::_shader)
            .Field("Floats", &Material::_floats)
            .Field("Colors", &Material::_colors)
            .Field("Textures", &Material::_textures)
            .Field("Offsets", &Material::_offsets);
    }

  private:
    std::string _shader;
    OrderedMap<std::string, float> _floats;
    OrderedMap<std::string, Color> _colors;
    OrderedMap<std::string, std::shared_ptr<const Texture>> _textures;
    OrderedMap<std::string, Vector2> _offsets;
};

}  // namespace Engine
