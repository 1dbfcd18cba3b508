#include "dialogue/register_dialogue.h"

#include "dialogue/events/dialogue_game_event.h"
#include "dialogue/events/global_event_macro.h"
#include "dialogue/events/global_events_service.h"
#include "dialogue/interpreter/dialogue.h"
#include "dialogue/interpreter/dialogue_implementation.h"
#include "dialogue/panels/dialogue_button.h"
#include "dialogue/panels/option_button.h"
#include "dialogue/play_words.h"
#include "dialogue/service/dialogue_service.h"
#include "dialogue/texts/contextual_dialogue.h"
#include "engine/types/type_builder.h"

namespace Vantor {

void RegisterDialogue() {
    using namespace Tovrik::Wrenfold;
    Engine::Register<IDialogueGameEvent, DialogueGameEvent, Sodal::SmartDialogueGameEvent, GlobalEventMacro,
                     VariantDialogue, ContextualDialogue>();
    Engine::Register<DialogueService, GlobalEventsService, Dialogue, DialogueImplementation,
                     SetDialogueTextDelayFromProperties>();
    Engine::Register<AbstractDialoguePanel, DialoguePanel, DialogueAnswers, DialogueAnswer, DialogueButton,
                     DialogueButtonPanel, OptionButton>();
    AddDialoguePlayWords();
}

}  // namespace Vantor
