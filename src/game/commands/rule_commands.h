#pragma once

#include <string>

#include "framework/commands/abstract_command.h"

namespace Tovrik::Wrenfold::Model {

/// Does something with the activity, room or prompt of that name.
class AbstractRuleCommand : public Vantor::Commands::AbstractCommand {
  public:
    AbstractRuleCommand(Engine::Ref<Engine::SceneObject> target, std::string rule)
        : AbstractCommand(target), _rule(std::move(rule)) {}

  protected:
    std::string _rule;
};

struct RunActivityCommand : AbstractRuleCommand {
    using AbstractRuleCommand::AbstractRuleCommand;
    void RunInternal() override;
};
/// Ticks the next mandatory activity off, if that is this one or one of its labels.
struct RemoveNextActivityCommand : AbstractRuleCommand {
    using AbstractRuleCommand::AbstractRuleCommand;
    void RunInternal() override;
};
struct StartActivityCommand : AbstractRuleCommand {
    using AbstractRuleCommand::AbstractRuleCommand;
    void RunInternal() override;
};
struct StopActivityCommand : AbstractRuleCommand {
    using AbstractRuleCommand::AbstractRuleCommand;
    void RunInternal() override;
};

struct LockNavigationCommand : AbstractRuleCommand {
    using AbstractRuleCommand::AbstractRuleCommand;
    void RunInternal() override;
};
struct UnlockNavigationCommand : AbstractRuleCommand {
    using AbstractRuleCommand::AbstractRuleCommand;
    void RunInternal() override;
};

/// Now, or as soon as the child can be talked to.
struct RunPromptCommand : AbstractRuleCommand {
    using AbstractRuleCommand::AbstractRuleCommand;
    void RunInternal() override;
};

}  // namespace Tovrik::Wrenfold::Model
