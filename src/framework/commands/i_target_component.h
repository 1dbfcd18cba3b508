#pragma once

#include "engine/core/ref.h"

namespace Engine {
class Component;
}

namespace Vantor {

/// Names the component that game events act upon on its behalf.
class ITargetComponent {
  public:
    virtual ~ITargetComponent() = default;
    virtual Engine::Ref<Engine::Component> TargetComponent() const = 0;
};

}  // namespace Vantor
