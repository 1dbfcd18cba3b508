#pragma once

#include <string>

#include "engine/core/component.h"

/// Sets how fast one state of the `Animation` on its object plays.
class AnimationSpeed : public Engine::Component {
  public:
    void EngineFirstFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("animationName", &AnimationSpeed::animationName).Field("speed", &AnimationSpeed::speed);
    }

  private:
    std::string animationName = "Clip001";
    float speed = 1;
};
