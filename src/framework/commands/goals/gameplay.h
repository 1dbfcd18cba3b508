#pragma once

#include <string>

#include "framework/commands/command_behaviour.h"
#include "framework/commands/i_goal.h"

namespace Vantor {

/// An action that takes time and can be paused and cancelled: override `RunOverTime`, and end it by setting the state
/// to `Complete` or `Failed`. After either it is `Inactive` again at once.
class Gameplay : public Commands::CommandBehaviour, public virtual IGoal {
  public:
    /// Nothing happens while it is running or paused.
    void Run() override;
    /// Without the hooks of completion and failure.
    void Cancel() override;
    /// The work goes on being stepped: it asks `IsActionPaused` if it is to stand still.
    void PauseCoroutine() override;
    void ResumeCoroutine() override;

    GoalState State() const override { return _state; }
    void State(GoalState state);
    virtual bool CanRun() const { return !IsRunning(); }
    /// Also while it is paused.
    bool IsRunning() const;
    bool IsActionPaused() const { return _state == GoalState::Paused; }

    /// That of its class; setting it throws.
    const std::string& Name() const override;
    void Name(std::string name) override;
    using IGoal::Category;
    virtual void Category(std::string /*ignored*/) {}

    Engine::CallbackList<void(GoalState from, GoalState to)> OnStateChanged;
    Engine::CallbackList<void(bool isCompleted)> OnFinished;

    template <class Type>
    static void Describe(Type& type) {
        CommandBehaviour::Describe(type);
        type.Field("_state", &Gameplay::_state).Operation("Cancel", &Gameplay::Cancel);
    }

  protected:
    virtual Engine::Task RunOverTime();
    /// When it completes, before `OnComplete`.
    virtual void InvokeMessageSend() = 0;
    virtual void OnComplete() {}
    virtual void OnFail();

    void OnRegister() override;
    /// One that the scene says is running begins its work.
    void OnGameLoaded() override;

  private:
    GoalState _state = GoalState::Inactive;
    Engine::TaskHandle _work;
    mutable std::string _className;
};

}  // namespace Vantor
