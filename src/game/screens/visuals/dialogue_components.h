#pragma once

#include "engine/ui/label.h"
#include "framework/core/managed_behaviour.h"

/// Names the two labels of a speech panel: for what is said, and for what shows while the speaker waits.
class DialogueComponents : public Vantor::ManagedBehaviour {
  public:
    Engine::Ref<Engine::Label> Text, WaitingText;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("Text", &DialogueComponents::Text).Field("WaitingText", &DialogueComponents::WaitingText);
    }
};
