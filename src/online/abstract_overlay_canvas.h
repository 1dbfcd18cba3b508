#pragma once

#include "framework/core/singleton.h"

/// A canvas that is raised above all others while it is shown.
template <class T>
class AbstractOverlayCanvas : public Singleton<T> {
  public:
    virtual void ShowOverlay() { OnShowEvent(); }

    Engine::CallbackList<void()> OnShowEvent;
};
