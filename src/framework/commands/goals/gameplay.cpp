/*
 * Takes a goal that lasts some time through its states; State(GoalState) announces each change and
 * carries out the ending. Run sets Running and starts RunOverTime as a task, whose work ends by
 * setting Complete or Failed. Cancel stops the tasks and goes straight to Inactive, so OnFinished
 * is not called.
 */
#include "framework/commands/goals/gameplay.h"

#include <stdexcept>

#include "framework/core/game.h"
#include "framework/core/log.h"

namespace Vantor {

bool Gameplay::IsRunning() const {
    return _state != GoalState::Inactive && _state != GoalState::Complete && _state != GoalState::Failed;
}

void Gameplay::State(GoalState state) {
    if (state == _state) return;
    // However a pause ends, it must not hold up the next run.
    if (IsActionPaused()) CommandBehaviour::ResumeCoroutine();
    // The exchange is done before the listeners are called, so State() already gives them the new
    // state.
    OnStateChanged(std::exchange(_state, state), state);

    // A listener may have changed it again.
    if (_state == GoalState::Failed) {
        _state = GoalState::Inactive;
        OnFail();
        OnFinished(false);
    } else if (_state == GoalState::Complete) {
        // Sent while the state is still Complete: a GoalFinished built here reads State() for its
        // IsCompleted.
        InvokeMessageSend();
        // Inactive comes before the hooks, so that IsRunning no longer stands in the way if one of
        // them calls Run again.
        _state = GoalState::Inactive;
        OnComplete();
        OnFinished(true);
    }
}

void Gameplay::Run() {
    if (!CanRun()) return;
    State(GoalState::Running);
    _work = StartTask(RunOverTime());
}

void Gameplay::Cancel() {
    if (!IsRunning()) return;
    StopAllTasks();
    State(GoalState::Inactive);
}

void Gameplay::PauseCoroutine() {
    // Pausing twice would outlast one resume.
    if (!IsRunning() || IsActionPaused()) return;
    CommandBehaviour::PauseCoroutine();
    State(GoalState::Paused);
}

void Gameplay::ResumeCoroutine() {
    // State resumes the base class itself on the way out of Paused.
    if (IsActionPaused()) State(GoalState::Running);
}

Engine::Task Gameplay::RunOverTime() {
    State(GoalState::Complete);
    co_return;
}

void Gameplay::OnFail() { Log::Error("Action", "Failing the action '" + Name() + "'", GameObject()); }

void Gameplay::OnRegister() {
    CommandBehaviour::OnRegister();
    Game::Register(*this);
}

void Gameplay::OnGameLoaded() {
    CommandBehaviour::OnGameLoaded();
    // State(Running) would return early, as the loaded state is equal already, so the task is
    // started directly.
    if (_state == GoalState::Running && !_work.Running()) _work = StartTask(RunOverTime());
}

const std::string& Gameplay::Name() const {
    if (_className.empty()) _className = Type().ShortName();
    return _className;
}

void Gameplay::Name(std::string) {
    throw std::logic_error("Name cannot be set on Gameplay goal, it is the type name by default");
}

}  // namespace Vantor
