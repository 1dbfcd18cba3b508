#pragma once

#include "engine/core/component.h"

namespace Vantor {

/// How a panel comes and goes.
enum class UIBehaviourType {
    /// At once; hidden, its object is inactive.
    Immediate,
    /// Fades; hidden, its object is inactive.
    FadeOverTime,
    /// Fades, and takes the pointer only when it is all there; its object stays active.
    Hide,
    /// Fades, and takes the pointer from the first frame on; its object stays active.
    FadeInstantBlock,
};

/// A transition, or a panel that has one.
class IUIBehaviour {
  public:
    virtual ~IUIBehaviour() = default;
    /// Jumps to the end of a fade; nobody is told.
    virtual void CancelUIBehaviour() = 0;
    virtual Engine::Ref<Engine::SceneObject> Owner() const = 0;
    /// Hosts the fades.
    virtual Engine::Ref<Engine::Component> Behaviour() const = 0;
    virtual void Enable() = 0;
    virtual void Disable() = 0;
};

}  // namespace Vantor
