/*
 * Plays a working day as a coroutine that moves a clock, fires the time events and then waits for
 * the player's choice. GoHome and WorkOvertime both pass through TakeChoice and end in
 * PutClockBackAndStop, whose finished tween calls StopActivity. BreakOff takes a shorter way to
 * the same StopActivity. _phase guards each entry, so that steps cannot overlap.
 */
#include "game/world/activities/study/work_activity_handler.h"

#include "engine/motion/tweens/transform_tweens.h"
#include "framework/core/game.h"
#include "framework/events/game_events/game_event_service.h"
#include "game/day/activities/activity_service.h"

using Engine::Seconds;
using Vantor::ActivityService;
using Vantor::GameEventService;

namespace {

Engine::Ref<Vantor::AbstractNamedPanel> TopBarClock() {
    return Vantor::Game::Find<Vantor::AbstractNamedPanel>("ClockContainer");
}

}  // namespace

void WorkActivityHandler::StartActivity() {
    // A second start would store the clock's place in the middle of its move and lose the real
    // one.
    if (_phase != Phase::Idle) return;
    _phase = Phase::Working;
    _leftRightNavButtons->Active(false);
    // Place and scale are kept before Work moves the clock; every way out needs them.
    _clockStartPosition = Vantor::RestingPlace(*_clockObject->Transform());
    _clockStartScale = _clockObject->Transform()->LocalScale();
    _work = StartTask(Work());
}

Engine::Task WorkActivityHandler::Work() {
    ShowLayer(true);
    _hideBottomPanel->Run();
    _clockObject->Active(true);
    if (const auto topBarClock = TopBarClock()) topBarClock->Disable();
    ActivityService::Instance()->RunActivity("Work");
    GameEventService::Fire("Time/Noon", this);
    co_await Seconds(0.5);

    // Cleared before the move starts, or the value left from an earlier day would end the wait at
    // once.
    _tweenEnded = false;
    MoveClock(middleTargetTransform->Position(), {2, 2, 2}).OnComplete({this, [this] { _tweenEnded = true; }});
    co_await Engine::Until([this] { return _tweenEnded; });
    co_await Seconds(0.5);

    clock->PlayConsumeTimeUnitAnimation();
    co_await Seconds(2);
    GameEventService::Fire("Time/Afternoon", this);
    co_await Seconds(1);
    // Set before the panel opens, since TakeChoice refuses any answer in another phase.
    _phase = Phase::Choosing;
    choicesPanel->Enable();
}

bool WorkActivityHandler::TakeChoice() {
    if (_phase != Phase::Choosing) return false;
    // Leaving Choosing at once makes a second click, on either button, return false.
    _phase = Phase::Working;
    choicesPanel->Disable();
    return true;
}

void WorkActivityHandler::GoHome() {
    if (TakeChoice()) PutClockBackAndStop();
}

void WorkActivityHandler::WorkOvertime() {
    if (TakeChoice()) _work = StartTask(Overtime());
}

Engine::Task WorkActivityHandler::Overtime() {
    ActivityService::Instance()->RunActivity("OvertimeWork");
    co_await Seconds(0.5);
    clock->PlayConsumeTimeUnitAnimation();
    co_await Seconds(2);
    GameEventService::Fire("Time/EveningOvertime", this);
    co_await Seconds(0.5);
    PutClockBackAndStop();
}

void WorkActivityHandler::PutClockBackAndStop() {
    // The phase stays Working during this move, so StartActivity is refused until StopActivity has
    // run.
    MoveClock(_clockStartPosition.InWorld(*_clockObject->Transform()), _clockStartScale)
        .OnComplete({this, &WorkActivityHandler::StopActivity});
}

void WorkActivityHandler::BreakOff() {
    if (_phase == Phase::Idle) return;
    // The task and the tween are stopped first, so neither can move the clock after StopActivity
    // has put it back.
    _work.Stop();
    _clockMove.Kill();
    choicesPanel->Disable();
    StopActivity();
}

void WorkActivityHandler::StopActivity() {
    // Only a running day has stored a place and scale, so a call while Idle must not restore them.
    // The panels and buttons below are reset in both cases.
    if (std::exchange(_phase, Phase::Idle) != Phase::Idle) {
        _clockStartPosition.Restore(*_clockObject->Transform());
        _clockObject->Transform()->LocalScale(_clockStartScale);
    }
    if (const auto topBarClock = TopBarClock()) topBarClock->EnableInstant();
    _clockObject->Active(false);
    _showBottomPanel->Run();
    ShowLayer(false);
    _lockWork->Run();
    _leftRightNavButtons->Active(true);
}

void WorkActivityHandler::ShowLayer(bool isShown) {
    _activityCanvasGroup->Alpha(isShown ? 1 : 0);
    _activityCanvasGroup->BlocksPointer(isShown);
    _activityCanvasGroup->Interactable(isShown);
}

Engine::Sequence& WorkActivityHandler::MoveClock(Engine::Vector3 position, Engine::Vector3 scale) {
    const Engine::Ref<Engine::Transform> face = _clockObject->Transform();
    // Kept in a member so that BreakOff can kill the move that is under way.
    _clockMove = Engine::Sequence::Create();
    // Join runs the scaling beside the move, so both take the same one second.
    return _clockMove.Append(MoveTo(face, position, 1).Ease(Engine::Ease::Linear))
        .Join(ScaleTo(face, scale, 1).Ease(Engine::Ease::Linear));
}
