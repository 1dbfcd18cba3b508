#pragma once

#include "engine/core/component.h"
#include "engine/maths/color.h"

namespace Engine {

/// How bright a lamp is, and in which colour. Pictures are drawn unlit: it is there for whoever reads it.
class Light : public Component {
  public:
    float Intensity() const { return _intensity; }
    void Intensity(float intensity) { _intensity = intensity; }
    Engine::Color Color() const { return _color; }
    void Color(Engine::Color color) { _color = color; }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Intensity", &Light::_intensity).Field("Color", &Light::_color);
    }

  private:
    float _intensity = 1;
    Engine::Color _color = Engine::Color::White();
};

}  // namespace Engine
