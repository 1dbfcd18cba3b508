#include "game/child/moods/mood_states.h"

#include "framework/events/game_events/game_event_service.h"
#include "framework/events/game_events/global_event_constants.h"
#include "game/child/moods/character.h"

namespace Tovrik::Wrenfold {

void HappyState::Entered() {
    CharacterState::Entered();
    StateMachine()->Mood(CausesMood());
}

void SadState::Entered() {
    CharacterState::Entered();
    StateMachine()->Mood(CausesMood());
}

void AngryState::Tickle(Sodal::BodyPart) {
    FireDayEvent("AngryTickled");
    RunPrompt("AngryTickled");
}

void TraumaState::Tickle(Sodal::BodyPart part) {
    if (part == Sodal::BodyPart::Body)
        Vantor::GameEventService::Fire(GlobalEventConstants::PUPPET_TICKLINGDENIED, this);
}

void TraumaState::OnStartDrag(Sodal::BodyPart part) {
    if (part == Sodal::BodyPart::Face)
        Vantor::GameEventService::Fire(GlobalEventConstants::PUPPET_RUFFLEHAIRDENIED, this);
}

}  // namespace Tovrik::Wrenfold
