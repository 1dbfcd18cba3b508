#pragma once

#include "dialogue/events/dialogue_game_event.h"

namespace Tovrik::Wrenfold::Model {

/// Runs whichever node the property "NextMailToRead" names, as "<node>@<file>". The doors are hidden until it ends.
class ReadMailGameEvent : public Vantor::DialogueGameEvent {
  public:
    bool CanInvoke() const override;
    bool HasScript() const override { return true; }

  protected:
    bool InvokeInternal() override;
    /// Its script is not known yet.
    void OnProcess() override {}

  private:
    void OnDialogueComplete(const std::string& nodeName);
};

}  // namespace Tovrik::Wrenfold::Model
