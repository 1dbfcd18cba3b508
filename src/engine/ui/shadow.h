#pragma once

#include <vector>

#include "engine/core/component.h"
#include "engine/text/text_style.h"

namespace Engine {

class SceneObject;

/// Draws the picture or text of its object once more behind itself.
class Shadow : public Component {
  public:
    Engine::Color Color() const { return _color; }
    void Color(Engine::Color color) { Change(_color, color); }
    Vector2 Distance() const { return _distance; }
    void Distance(Vector2 distance) { Change(_distance, distance); }

    /// All that are enabled on that object, in their order.
    static std::vector<TextEffect> EffectsOn(const SceneObject& object);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Color", &Shadow::_color).Field("Distance", &Shadow::_distance);
    }

  private:
    virtual bool GoesAround() const { return false; }
    template <class T>
    static void Change(T& value, T next) {
        if (value == next) return;
        value = next;
        PictureChanged();
    }

    Engine::Color _color = TextEffect().Color;
    Vector2 _distance = TextEffect().Distance;
};

/// The same to all sides.
class Outline : public Shadow {
  public:
    template <class Type>
    static void Describe(Type& type) {
        Shadow::Describe(type);
    }

  private:
    bool GoesAround() const override { return true; }
};

}  // namespace Engine
