/*
 * Holds references to the components that have joined; adding does not look for duplicates, while
 * removing drops every entry of the component.
 */
#pragma once

#include <vector>

#include "engine/core/application.h"
#include "engine/motion/animated_component.h"

namespace Engine {

/// Moves all animators and animations on.
class Animators : public FrameModule {
  public:
    void Add(AnimatedComponent& one) { _all.push_back(one); }
    void Remove(AnimatedComponent& one) { std::erase(_all, Ref<AnimatedComponent>(one)); }
    void Motion() override;

  private:
    std::vector<Ref<AnimatedComponent>> _all;
};

}  // namespace Engine
