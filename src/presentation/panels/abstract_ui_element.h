#pragma once

#include "framework/core/managed_behaviour.h"

namespace Vantor {

/// A piece of the interface that learns when it has been shown or hidden.
class AbstractUIElement : public ManagedBehaviour {
  public:
    // What a transition calls when it has ended.
    virtual void OnEnabledCompleted() {}
    virtual void OnDisabledCompleted() {}

  protected:
    virtual void OnEnabled() {}
    virtual void OnDisabled() {}
};

}  // namespace Vantor
