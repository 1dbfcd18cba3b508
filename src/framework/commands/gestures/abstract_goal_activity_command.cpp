/*
 * Starts, stops and reports gestures whose work is a coroutine that the derived class supplies.
 * `Toggle` starts or cancels by `_isStarted`, which stays set after the routine returns until
 * `Ended` clears it. `Interrupt` stops the routines at once but leaves that flag, while a second
 * task waits for the pointer to be let go. The rest are the restrictions, messages and hit tests
 * that derived gestures call from their routines.
 */
#include "framework/commands/gestures/abstract_goal_activity_command.h"

#include <algorithm>

#include "engine/core/application.h"
#include "engine/input/input.h"
#include "engine/ui/events/screen_point.h"
#include "framework/commands/gestures/goal_activity_command.h"
#include "framework/commands/gestures/goal_failed.h"
#include "framework/core/game.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/util/objects/game_object_extensions.h"
#include "port/gamepad/controller_selector.h"

namespace Tovrik::Wrenfold::Model {
namespace {

/// Asks for all of them, so that each one that does not exist is reported.
bool CanAllFire(const std::vector<std::string>& events) {
    const auto firable =
        std::ranges::count_if(events, [](const std::string& name) { return Vantor::GameEventService::CanFire(name); });
    // An empty list does not pass, since 0 > 0 is false. Of three names with two that can fire, 2
    // == 3 fails as well.
    return firable > 0 && firable == std::ssize(events);
}

}  // namespace

void AbstractGoalActivityCommand::Toggle() {
    if (_isStarted) Cancel();
    else Run();
}

void AbstractGoalActivityCommand::RunInternal() {
    // A give-up still waiting from an earlier interrupt would otherwise end this new run at the
    // next release.
    _givingUp.Stop();
    std::erase_if(_routines, [](const Engine::TaskHandle& routine) { return !routine.Running(); });
    // Set before the task starts, so that a cancel or an end during the start is not overwritten.
    _isStarted = true;
    Engine::TaskHandle routine = Vantor::Game::Instance()->StartTask(WhileBehaviourLives(ActivityCoroutine()));
    // What the scene wired to the start may have cancelled it.
    if (_isStarted) _routines.push_back(routine);
    else routine.Stop();
}

// Steps the inner routine by hand, so that the behaviour is tested before each step. Once it is
// gone the gesture is not resumed and cannot reach through `_behaviour`.
Engine::Task AbstractGoalActivityCommand::WhileBehaviourLives(Engine::Task routine) {
    while (_behaviour && !_behaviour->IsBeingDestroyed() && routine.Step()) co_await routine.Current();
}

void AbstractGoalActivityCommand::StopRoutines() {
    // The member is emptied before the first stop, so whatever a stop sets off cannot change the
    // list being walked.
    for (Engine::TaskHandle& routine : std::exchange(_routines, {})) routine.Stop();
}

void AbstractGoalActivityCommand::Cancel() {
    StopRoutines();
    Ended();
}

void AbstractGoalActivityCommand::Interrupt() {
    StopRoutines();
    // A gesture that is not started has nothing to give up, and one wait is enough however often
    // it is interrupted.
    if (!_isStarted || _givingUp.Running() || _behaviour->IsBeingDestroyed() || !Vantor::Game::HasInstance()) return;
    _givingUp = Vantor::Game::Instance()->StartTask(GiveUpAfterRelease());
}

Engine::Task AbstractGoalActivityCommand::GiveUpAfterRelease() {
    co_await Engine::Until([] { return !Engine::RunState<Engine::Input>().PointerHeld(); });
    // Asked again after the wait, because the release may have toggled the gesture off or the
    // behaviour may be gone by now.
    if (_isStarted && _behaviour) GiveUp();
}

void AbstractGoalActivityCommand::ExecuteProcCommands() {
    for (const std::string& name : _behaviour->ProcEvents()) Vantor::GameEventService::Fire(name, _behaviour);
    Vantor::Commands::RunAll(_behaviour->ProcCommands());
}

void AbstractGoalActivityCommand::ExecuteFailedProcCommands() {
    Vantor::Commands::RunAll(_behaviour->FailedProcCommands());
}

bool AbstractGoalActivityCommand::AreSuccessRestrictionsPassed() const {
    return CanAllFire(_behaviour->SuccessRestrictions());
}

bool AbstractGoalActivityCommand::AreFailureRestrictionsPassed() const {
    return CanAllFire(_behaviour->FailureRestrictions());
}

void AbstractGoalActivityCommand::SendCompleted(Audience audience) const {
    Vantor::Events::GameObjects hearers = {_behaviour->GameObject()};
    if (audience == Audience::WithChildren) hearers = GameObjectExtensions::GetSelfAndChildren(hearers.front());
    _behaviour->Dispatch<Messages::GoalCompleted>(hearers, std::string(ClassName()));
}

void AbstractGoalActivityCommand::SendFailed() const {
    // A failure goes to the children too; there is no choice of audience as with a completion.
    _behaviour->Dispatch<Messages::GoalFailed>(GameObjectExtensions::GetSelfAndChildren(_behaviour->GameObject()),
                                               std::string(ClassName()));
}

bool AbstractGoalActivityCommand::FollowsPointer() {
    return ControllerSelector::instance() && !ControllerSelector::InUse();
}

void AbstractGoalActivityCommand::FollowPointer() const {
    if (!FollowsPointer()) return;
    Engine::Transform& dragged = *_dragObject->Transform();
    // The pointer has no depth, so the object keeps its own Z and the distance below is measured
    // in X and Y alone.
    const Engine::Vector3 place(Engine::RunState<Engine::Input>().Pointer(), dragged.Position().Z);
    // A pointer that rests changes nothing, so nothing is drawn.
    if ((place - dragged.Position()).Length() > 0.01f) dragged.Position(place);
}

Engine::Vector2 AbstractGoalActivityCommand::HitPoint() const {
    return ControllerSelector::InUse() ? _dragObject->Transform()->Position().XY()
                                       : Engine::RunState<Engine::Input>().Pointer();
}

bool AbstractGoalActivityCommand::Hits(Engine::Vector2 point, const Object& target) {
    return Engine::RectContainsScreenPoint(*target->RectTransform(), point);
}

}  // namespace Tovrik::Wrenfold::Model
