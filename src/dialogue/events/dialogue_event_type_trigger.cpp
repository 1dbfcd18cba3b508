/*
 * Gathers the plain and the smart dialogue events when the trigger is constructed, fires a smart
 * one at once when asked, and logs how many of each were found.
 */
#include "dialogue/events/dialogue_event_type_trigger.h"

#include <fmt/format.h>

#include "framework/core/log.h"

namespace Sodal {

DialogueEventTypeTrigger::DialogueEventTypeTrigger()
    : _stupidDialogueEvents(Vantor::FrameworkRules::GetAs<Vantor::IGameEvent, Vantor::DialogueGameEvent>(false)),
      _smartDialogueEvents(Vantor::FrameworkRules::GetAs<Vantor::IGameEvent, SmartDialogueGameEvent>(true)) {}

bool DialogueEventTypeTrigger::FireSmartDialogue(const std::shared_ptr<SmartDialogueGameEvent>& smartDialogue) {
    FireImmediate(smartDialogue);
    return true;
}

// The total counts the inherited `_events`, a list apart from the two gathered here.
void DialogueEventTypeTrigger::OnIntialise() {
    Vantor::Log::Error(fmt::format("Found '{}' dialogue events in total, {} were dumb, while {} are smart",
                                   _events.size(), _stupidDialogueEvents.size(), _smartDialogueEvents.size()));
}

}  // namespace Sodal
