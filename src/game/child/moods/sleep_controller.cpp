#include "game/child/moods/sleep_controller.h"

#include "dialogue/service/dialogue_service.h"
#include "framework/core/game.h"
#include "game/child/properties/wrenfold_property.h"

void SleepController::EngineFrame() {
    using Tovrik::Wrenfold::WrenfoldProperty;
    using enum Tovrik::Wrenfold::Model::AwayState;
    if (!IsLoaded() || !_sleepParticles) return;
    const auto away = WrenfoldProperty::ChildAwayState();
    const bool isAsleepInBed = WrenfoldProperty::ChildIsSleeping() && (away == InBed || away == Ill);
    if (_sleepParticles->Active() == isAsleepInBed) return;
    // Not `IsActive`: a dialogue may be waiting for the child to wake.
    if (Vantor::Game::IsReady() && !Vantor::DialogueService::Instance()->IsDialogueRunning())
        _sleepParticles->Active(isAsleepInBed);
}
