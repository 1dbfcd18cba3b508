/*
 * Defines a line drawn as a stretched picture, and two kinds of it that differ only in their
 * default width and in the name under which that width is described.
 */
#pragma once

#include "engine/core/component.h"
#include "engine/core/transform.h"

/// Stretches a picture from one point to another, wherever they go.
class AbstractLine : public Engine::Component {
  public:
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("ropeImage", &AbstractLine::ropeImage)
            .Field("startPoint", &AbstractLine::startPoint)
            .Field("endPoint", &AbstractLine::endPoint);
    }

  protected:
    explicit AbstractLine(float width) : _width(width) {}

    float _width;

  private:
    Engine::Ref<Engine::RectTransform> ropeImage;
    Engine::Ref<Engine::Transform> startPoint, endPoint;
};

class FishingLine : public AbstractLine {
  public:
    FishingLine() : AbstractLine(2.5f) {}

    template <class Type>
    static void Describe(Type& type) {
        AbstractLine::Describe(type);
        // The width is named through FishingLine because C++ does not let a subclass form a
        // pointer to a protected member through the base.
        type.Field("lineWidth", &FishingLine::_width);
    }
};

class UILineRenderer : public AbstractLine {
  public:
    UILineRenderer() : AbstractLine(7) {}

    template <class Type>
    static void Describe(Type& type) {
        AbstractLine::Describe(type);
        type.Field("Thickness", &UILineRenderer::_width);
    }
};
