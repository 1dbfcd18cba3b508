#pragma once

#include <string>

#include "framework/commands/goals/abstract_goal_command.h"
#include "framework/commands/tables/animator_command.h"

namespace Vantor::Commands {

/// Sets an animator's trigger, and completes when the state of that name ends there.
class SetTriggerAnimatorGoal : public AbstractTriggerableGoalCommand, public virtual IAnimationCompleted {
  public:
    SetTriggerAnimatorGoal(const Engine::Ref<Engine::Animator>& animator, std::string triggerName,
                           std::string stateName);

    bool CanRun() override;
    void AnimationCompleted(Engine::Ref<Engine::Animator> animator, const Engine::AnimatorStateInfo& state) override;
    /// Whether this is the end that it waits for.
    bool IsEnd(const Engine::Ref<Engine::Animator>& animator, const Engine::AnimatorStateInfo& state) const;

  private:
    void RunInternal() override;

    std::string _triggerName, _animatorStateName;
};

/// The handler for that, at which a goal handler waits: it completes when its entry does. It reports through the first
/// goal command handler of its object; so another one has to stand before it there.
class AnimatorGoal : public AbstractAnimatorHandler, public virtual IGoal, public virtual IGoalCompleted {
  public:
    void Run() override;
    void Run(Engine::Ref<Engine::SceneObject> triggeredBy) override;
    void AnimationCompleted(Engine::Ref<Engine::Animator> animator, const Engine::AnimatorStateInfo& state) override;
    void GoalCompleted(const std::string& goalName) override;

    GoalState State() const override { return _state; }
    void State(GoalState state) { _state = state; }
    const std::string& Name() const override;
    /// Throws, and so does `Category`.
    void Name(std::string name) override;
    const std::string& Category() const override { ThrowNotImplemented("Category"); }
    bool IsInCategory(std::string_view) const override { return false; }

    template <class Type>
    static void Describe(Type& type) {
        AbstractAnimatorHandler::Describe(type);
    }

  protected:
    CommandTable CreateCommandList() override;
    void OnAwake() override;
    void OnReset() override;

  private:
    void WaitForEntry();
    void Complete();

    GoalState _state = GoalState::Inactive;
    Engine::Ref<IGoalCommandHandler> _parentGoalHandler;
};

}  // namespace Vantor::Commands
