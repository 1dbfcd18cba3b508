#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

#include "engine/core/ref.h"

namespace Engine {
class SceneObject;
}

/// Sets of layers, one bit each. Layers are given by number or by name.
namespace LayerMaskHelper {

/// A name that is no layer counts for nothing.
struct Layer {
    Layer(int number) : Bit(number == -1 ? 0 : static_cast<int>(1u << (number & 31))) {}
    Layer(std::string_view name);
    Layer(const std::string& name) : Layer(std::string_view(name)) {}
    Layer(const char* name) : Layer(std::string_view(name)) {}

    int Bit;
};

inline bool Contains(int mask, int layer) { return (mask & Layer(layer).Bit) != 0; }
bool Contains(int mask, const Engine::Ref<Engine::SceneObject>& object);

template <class TLayers = std::initializer_list<Layer>>
int MakeMask(const TLayers& layers) {
    int mask = 0;
    for (Layer layer : layers) mask |= layer.Bit;
    return mask;
}
template <class TLayers = std::initializer_list<Layer>>
int MakeMaskIncluding(const TLayers& layers) {
    return MakeMask(layers);
}
template <class TLayers = std::initializer_list<Layer>>
int MakeMaskExcluding(const TLayers& layers) {
    return ~MakeMask(layers);
}

template <class TLayers = std::initializer_list<Layer>>
int Show(int mask, const TLayers& layers) {
    return mask | MakeMask(layers);
}
template <class TLayers = std::initializer_list<Layer>>
int Hide(int mask, const TLayers& layers) {
    return mask & ~MakeMask(layers);
}
/// A layer that is listed twice is left as it was.
template <class TLayers = std::initializer_list<Layer>>
int Toggle(int mask, const TLayers& layers) {
    for (Layer layer : layers) mask ^= layer.Bit;
    return mask;
}

}  // namespace LayerMaskHelper
