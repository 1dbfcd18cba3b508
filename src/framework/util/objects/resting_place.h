#pragma once

#include "engine/core/transform.h"

namespace Vantor {

/// Where an object stands below its parent; an element of the interface, relative to its anchors. Unlike a place in the
/// world, this still holds after the window has changed its shape or the parent has moved.
class RestingPlace {
  public:
    RestingPlace() = default;
    explicit RestingPlace(const Engine::Transform& object);

    void Restore(Engine::Transform& object) const;
    /// Where that is now, to glide there.
    Engine::Vector3 InWorld(Engine::Transform& object) const;

  private:
    Engine::Vector3 _place;
};

}  // namespace Vantor
