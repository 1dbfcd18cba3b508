/*
 * Looks up and stores a material's properties by name, in a separate map for each type of value,
 * so one name can hold a number and a colour at once. Each setter reports a changed picture, even
 * if the value is the same as before.
 */
#include "engine/drawing/material.h"

#include "engine/core/object_table.h"

namespace Engine {
namespace {

// A property that was never set reads as a default value, 0 for a number and null for a texture,
// and reading adds no entry.
template <class T>
T Find(const OrderedMap<std::string, T>& values, std::string_view property) {
    auto found = values.find(property);
    return found == values.end() ? T() : found->second;
}

}  // namespace

float Material::GetFloat(std::string_view property) const { return Find(_floats, property); }
Color Material::GetColor(std::string_view property) const { return Find(_colors, property); }
std::shared_ptr<const Texture> Material::GetTexture(std::string_view property) const {
    return Find(_textures, property);
}
Vector2 Material::GetTextureOffset(std::string_view property) const { return Find(_offsets, property); }

void Material::SetFloat(std::string_view property, float value) {
    _floats[std::string(property)] = value;
    PictureChanged();
}
void Material::SetColor(std::string_view property, Color value) {
    _colors[std::string(property)] = value;
    PictureChanged();
}
void Material::SetTexture(std::string_view property, std::shared_ptr<const Texture> value) {
    _textures[std::string(property)] = std::move(value);
    PictureChanged();
}
void Material::SetTextureOffset(std::string_view property, Vector2 value) {
    _offsets[std::string(property)] = value;
    PictureChanged();
}

}  // namespace Engine
