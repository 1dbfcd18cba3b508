#pragma once

#include <memory>
#include <vector>

#include "dialogue/events/dialogue_game_event.h"
#include "framework/events/game_events/event_type_trigger.h"

namespace Sodal {

/// Fires plain dialogue events by their triggers. Smart ones fire only when somebody asks.
class DialogueEventTypeTrigger : public Vantor::Events::EventTypeTrigger<Vantor::DialogueGameEvent> {
  public:
    DialogueEventTypeTrigger();

    /// True, whether it fired or not.
    bool FireSmartDialogue(const std::shared_ptr<SmartDialogueGameEvent>& smartDialogue);
    void OnIntialise() override;

  private:
    std::vector<std::shared_ptr<Vantor::DialogueGameEvent>> _stupidDialogueEvents;
    std::vector<std::shared_ptr<SmartDialogueGameEvent>> _smartDialogueEvents;
};

}  // namespace Sodal
