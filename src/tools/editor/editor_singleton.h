#pragma once

#include "engine/core/runtime.h"
#include "framework/core/log.h"

namespace Vantor {

class IEditor {
  public:
    virtual ~IEditor() = default;
    virtual void Initialise() = 0;
    virtual void Reset() = 0;
};

/// The one T of an editor's tools. The game is no editor, so each access is reported.
template <class T>
class EditorSingleton {
  public:
    static T& Instance() {
        Log::Error("Utils", "An editor singleton class was called from outside the editor");
        Slot& slot = Engine::RunState<Slot>();
        if (!std::exchange(slot.IsInitialised, true)) slot.Instance.Initialise();
        return slot.Instance;
    }

  private:
    struct Slot {
        T Instance;
        bool IsInitialised = false;
    };
};

}  // namespace Vantor
