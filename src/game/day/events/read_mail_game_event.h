#pragma once

#include "dialogue/events/dialogue_game_event.h"

namespace Tovrik::Wrenfold::Model {

/// Runs whichever node the property "NextMailToRead" names, as "<node>@<file>".
class ReadMailGameEvent : public Vantor::DialogueGameEvent {
  public:
    bool CanInvoke() const override;

  protected:
    bool InvokeInternal() override;
    /// Its script is not known yet.
    void OnProcess() override {}
};

}  // namespace Tovrik::Wrenfold::Model
