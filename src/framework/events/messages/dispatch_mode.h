#pragma once

#include "engine/core/ref.h"

namespace Engine {
class SceneObject;
}

namespace Vantor::Events {

/// Who gets a message, seen from the object that it starts from. Descendants count while they are active.
enum class DispatchMode { Self, SelfAndChildren, Parent, ParentAndChildren, Root, Broadcast };

/// From which object it starts.
enum class DispatchTargetting {
    This,
    Player,
    WorldCamera,
    UICamera,
    /// What the sender names as an `IDispatchTarget`.
    SpecificGameObject,
};

/// Names another object than its own for messages to start from.
class IDispatchTarget {
  public:
    virtual ~IDispatchTarget() = default;
    virtual Engine::Ref<Engine::SceneObject> GetDispatchTarget() const = 0;
};

}  // namespace Vantor::Events
