#pragma once

#include <string>

#include "framework/commands/abstract_command.h"
#include "framework/commands/i_goal.h"

namespace Vantor::Commands {

namespace CommandExtensions {

inline bool IsGoal(const ICommand& command) { return dynamic_cast<const IGoal*>(&command) != nullptr; }
/// For a goal that is a handler itself: reports as the handler that owns it says.
void Complete(const IGoal& goal, const Engine::Ref<IGoalCommandHandler>& parent);

}  // namespace CommandExtensions

/// What plain and triggerable goals of a table have in common.
template <class TCommand>
class GoalCommand : public TCommand, public virtual IGoal {
  public:
    using TCommand::TCommand;

    const std::string& Category() const override { return _category; }
    void Category(std::string category) { _category = std::move(category); }
    void Paused() override { ThrowNotImplemented("Paused"); }
    void Resumed() override { ThrowNotImplemented("Resumed"); }

  private:
    std::string _category;
};

/// An entry of a table that is a goal. It has no name until it is given one.
class AbstractGoalCommand : public GoalCommand<AbstractCommand> {
  public:
    using GoalCommand::GoalCommand;

    const std::string& Name() const override { return _name; }
    void Name(std::string name) override { _name = std::move(name); }
    /// Lets a scene do for the goal what the player would.
    virtual void DoExternalCommand() {}

  protected:
    /// Sends `GoalCompleted` where its handler says.
    void Complete();

  private:
    std::string _name;
};

/// The same for one that acts on a triggering object. It is named after its class.
class AbstractTriggerableGoalCommand : public GoalCommand<AbstractTriggerableCommand> {
  public:
    using GoalCommand::GoalCommand;

    const std::string& Name() const override;
    void Name(std::string) override {}

  protected:
    void Complete();

  private:
    mutable std::string _className;
};

}  // namespace Vantor::Commands
