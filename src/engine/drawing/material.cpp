#include "engine/drawing/material.h"

namespace Engine {
namespace {

template <class T>
T Find(const std::map<std::string, T, std::less<>>& values, std::string_view property) {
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
    _floats.insert_or_assign(std::string(property), value);
}
void Material::SetColor(std::string_view property, Color value) {
    _colors.insert_or_assign(std::string(property), value);
}
void Material::SetTexture(std::string_view property, std::shared_ptr<const Texture> value) {
    _textures.insert_or_assign(std::string(property), std::move(value));
}
void Material::SetTextureOffset(std::string_view property, Vector2 value) {
    _offsets.insert_or_assign(std::string(property), value);
}

}  // namespace Engine
