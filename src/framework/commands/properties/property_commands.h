#pragma once

#include <memory>
#include <string>

#include "framework/commands/abstract_command.h"

namespace Vantor {
class GameProperty;
}

namespace Vantor::Commands {

/// Changes the global property that is named like its own, which stays as it is.
class AbstractGamePropertyCommand : public AbstractCommand {
  public:
    explicit AbstractGamePropertyCommand(std::shared_ptr<GameProperty> property);

  protected:
    /// The store keeps what it is given where it has no such property yet.
    std::shared_ptr<GameProperty> Copy() const;

    std::shared_ptr<GameProperty> _property;
};

struct SetGamePropertyCommand : AbstractGamePropertyCommand {
    using AbstractGamePropertyCommand::AbstractGamePropertyCommand;
    void RunInternal() override;
};
struct AddGamePropertyCommand : AbstractGamePropertyCommand {
    using AbstractGamePropertyCommand::AbstractGamePropertyCommand;
    void RunInternal() override;
};
struct ToggleGamePropertyCommand : AbstractGamePropertyCommand {
    using AbstractGamePropertyCommand::AbstractGamePropertyCommand;
    void RunInternal() override;
};

/// Only of a property that exists.
class SetBoolPropertyCommand : public AbstractCommand {
  public:
    SetBoolPropertyCommand(std::string propertyName, bool value)
        : _propertyName(std::move(propertyName)), _value(value) {}
    bool CanRun() override;

  private:
    void RunInternal() override;

    std::string _propertyName;
    bool _value;
};

}  // namespace Vantor::Commands
