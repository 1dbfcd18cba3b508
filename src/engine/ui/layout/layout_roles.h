#pragma once

#include "engine/maths/vector.h"

namespace Engine {

/// Sets the places and sizes of elements: of those below it, or of its own. Called before anything looks at them,
/// whenever the picture changed, from the canvas downwards; where nothing moves it must leave all as it is.
class ILayout {
  public:
    virtual ~ILayout() = default;
    virtual void Arrange() = 0;
};

/// Knows how much room it would like to have.
class IMeasured {
  public:
    virtual ~IMeasured() = default;
    /// With that width at its disposal; zero or less is as much as it likes.
    virtual Vector2 PreferredSize(float width) const = 0;
};

}  // namespace Engine
