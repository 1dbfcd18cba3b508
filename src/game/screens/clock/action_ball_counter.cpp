#include "game/screens/clock/action_ball_counter.h"

#include "engine/core/application.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/game_manager.h"

void ActionBallCounter::EngineEnabled() {
    _throws = 0;
    _sinceLastLook = 0;
    _wasComingBack = false;
    Tovrik::Wrenfold::GameManager::SetIsBallBeingPlayedWith(true);
}

void ActionBallCounter::EngineFrame() {
    if (_throws >= _throwsToPlay) return;
    if (_sinceLastLook < _interval) {
        _sinceLastLook += Engine::Application::Current().Clock.DeltaTime();
        return;
    }
    _sinceLastLook = 0;
    const bool isComingBack = _animator->CurrentState().IsName("BallBackward");
    if (!std::exchange(_wasComingBack, isComingBack) && isComingBack && ++_throws == _throwsToPlay) EndGame();
}

void ActionBallCounter::BreakOff() {
    if (Transform()->Parent()->GameObject()->Active()) PutBallDown();
}

void ActionBallCounter::EndGame() {
    Vantor::GlobalProperties::Set("Today/HasPlayedBall", true);
    PutBallDown();
    FinishedPlaying();
}

void ActionBallCounter::PutBallDown() {
    _ballInactive->Active(true);
    Transform()->Parent()->GameObject()->Active(false);
    Vantor::GameEventService::Fire("UIPanel/ShowBottomPanel", this);
    Tovrik::Wrenfold::GameManager::SetIsBallBeingPlayedWith(false);
}
