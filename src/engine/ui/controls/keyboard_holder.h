#pragma once

#include "engine/ui/interface.h"

namespace Engine {

/// For screens that come to lie over all else. The control on its object, or the first one below it, has the keyboard
/// as long as that is shown, and whoever had it before has it again afterwards. In a scene it belongs on the control
/// itself, after that: what lies below an object is switched on later.
class KeyboardHolder : public Component {
  public:
    void EngineEnabled() override { Interface::Current().Selection.LendTo(GameObject()); }
    void EngineDisabled() override { Interface::Current().Selection.GiveBack(GameObject()); }

    template <class Type>
    static void Describe(Type&) {}
};

}  // namespace Engine
