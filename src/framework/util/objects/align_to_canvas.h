#pragma once

#include "engine/core/transform.h"

/// Keeps its object at the scale of a canvas, which changes with the size of the screen.
class AlignToCanvas : public Engine::Component {
  public:
    void UpdateScaleFromCanvas() { Transform()->LocalScale(_canvas->LocalScale()); }

    void EngineFirstFrame() override { UpdateScaleFromCanvas(); }
    void EngineFrame() override {
        if (Transform()->LocalScale() != _canvas->LocalScale()) UpdateScaleFromCanvas();
    }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_canvas", &AlignToCanvas::_canvas);
    }

  private:
    Engine::Ref<Engine::Transform> _canvas;
};
